/*
 * Reveals prizes on the reels of free spins, adds up those that landed into one extra combo, and
 * moves the free spins on. The prize index set by the cheat is shared with the draw in
 * preEvaluate. The pay step relies on the FG_CH rule having been found by the base evaluate.
 */
#include "slots/v2/machines/Machine115/Machine115EvaluationController.h"

#include "slots/v2/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine115 {

void Machine115EvaluationController::activateCheat(std::string_view prize) {
    // The prize is given without its prefix: "4" looks for "CH4".
    _nextScattersSymbolIndex = findByName(MathConfig.SCAT_SYMBOLS, "CH" + std::string(prize));
}

void Machine115EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    StandardEvaluationControllerV2::preEvaluate(data);
    // The base game leaves its CH symbols unrevealed.
    if (CurrentGameState == GameEvaluationState::BASE_GAME) return;
    for (const auto& reel : data.ReelsData()) {
        revealMysterySymbols(*reel, MathConfig.CH,
                             [this] { return getWeightedValue(MathConfig.SCAT_SYMBOLS, _nextScattersSymbolIndex); });
    }
}

void Machine115EvaluationController::evaluate(FreeSpinsEvaluationData& data) {
    StandardEvaluationControllerV2::evaluate(data);
    // AddWinningBonusFactors dereferences the FG_CH combo unchecked, so this test has to come
    // first.
    if (data.hasRule("FG_CH")) AddWinningBonusFactors(data);
}

void Machine115EvaluationController::AddWinningBonusFactors(FreeSpinsEvaluationData& data) {
    // Works on a copy, so the FG_CH combo found by the rules keeps its own rule set and factor.
    ComboV2 chilis = *data.getCombo("FG_CH");
    chilis.RuleSetId = -1;
    for (const auto& reel : data.ReelsData()) {
        for (Symbol symbol : reel->VisibleStops()) {
            // Adds to the factor the combo already has: from 0, symbols of 2 and 4 give 6.
            if (symbol->IsBonus) chilis.Factor += symbol->Factor();
        }
    }
    data.addFeatureCombo(chilis);
}

void Machine115EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    const auto showsChili = [&](std::size_t reel) {
        return std::ranges::any_of(data.ReelsData()[reel]->VisibleStops(), &SlotSymbolV2::IsBonus);
    };
    // Set in every spin, so it is also cleared when either of the first two reels lacks a bonus
    // symbol.
    data.ReelsData()[2]->Anticipation = showsChili(0) && showsChili(1);
    _freeSpins.advance(data, data.hasRule("FG_TRIGGER"));
    StandardEvaluationControllerV2::postEvaluate(data);
}

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine115EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine115
