/*
 * Draws the multiplying wilds for spins outside the base game before wins are counted, then scales
 * the ways and awards new spins afterwards. CurrentGameState decides which steps apply. The base
 * class runs first in preEvaluate and last in postEvaluate, so it closes the spin with the
 * multiplied wins and awarded spins in place.
 */
#include "slots/machines/Machine077/Machine077EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine077 {

void Machine077EvaluationController::activateCheat(std::string_view wild) {
    _nextWildSymbolIndex = findByName(MathConfig.MULT_WILDS, wild);
}

void Machine077EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    if (CurrentGameState == GameEvaluationState::BASE_GAME) return;
    for (const auto& reel : data.ReelsData()) {
        for (Symbol wild : MathConfig.MULT_WILDS.Values) {
            revealMysterySymbols(*reel, wild,
                                 [this] { return getWeightedValue(MathConfig.MULT_WILDS, _nextWildSymbolIndex); });
        }
    }
}

void Machine077EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME)
        data.multiplyWinsByWilds(Machine077MathConfig::WAYS_RULE_SET_ID);
    _freeSpins.award(data, getFreeSpinsCount(data));
    StandardEvaluationController::postEvaluate(data);
}

// Three scatters are tested first and give 8 spins in either game; two give 3 only within free
// spins. The rule names must match those in Machine077MathConfig letter for letter.
int Machine077EvaluationController::getFreeSpinsCount(FreeSpinsEvaluationData& data) const {
    if (data.hasRule("SCATTER x3 FS")) return Machine077MathConfig::FREE_SPINS.Count;
    const bool isFree = CurrentGameState == GameEvaluationState::BONUS_GAME;
    return isFree && data.hasRule("SCATTER x2 FS") ? Machine077MathConfig::FREE_SPINS_FOR_TWO : 0;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine077EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine077
