/*
 * Puts a drawn wild in the place of W on the reels before a spin is evaluated, with one table of
 * weights for the base game and another for free spins.
 */
#include "slots/machines/Machine101/Machine101EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine101 {

void Machine101EvaluationController::activateCheat(std::string_view wild) {
    _nextWildSymbolIndex = findByName(MathConfig.BASE_WILDS, wild);
}

void Machine101EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    FreeSpinsEvaluationController::preEvaluate(data);
    const bool isFree = CurrentGameState == GameEvaluationState::BONUS_GAME;
    const auto& wilds = isFree ? MathConfig.BONUS_WILDS : MathConfig.BASE_WILDS;
    for (const auto& reel : data.ReelsData()) {
        // Both tables list the wilds in the same order, so a fixed index means the same wild in
        // either: 8 is W50. At -1 the weights decide.
        revealMysterySymbols(*reel, MathConfig.W, [&] { return getWeightedValue(wilds, _nextWildSymbolIndex); });
    }
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine101EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine101
