/*
 * Turns the mystery symbols of each reel into wilds drawn by weight, from one list in the bonus
 * game and another outside it. A cheat can choose the wild.
 */
#include "slots/v2/machines/Machine101/Machine101EvaluationController.h"

#include "slots/v2/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine101 {

void Machine101EvaluationController::activateCheat(std::string_view wild) {
    // The index comes from BASE_WILDS but is used with BONUS_WILDS too, so it depends on their
    // order.
    _nextWildSymbolIndex = findByName(MathConfig.BASE_WILDS, wild);
}

void Machine101EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    FreeSpinsEvaluationControllerV2::preEvaluate(data);
    const bool isFree = CurrentGameState == GameEvaluationState::BONUS_GAME;
    const auto& wilds = isFree ? MathConfig.BONUS_WILDS : MathConfig.BASE_WILDS;
    for (const auto& reel : data.ReelsData()) {
        revealMysterySymbols(*reel, MathConfig.W, [&] { return getWeightedValue(wilds, _nextWildSymbolIndex); });
    }
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine101EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine101
