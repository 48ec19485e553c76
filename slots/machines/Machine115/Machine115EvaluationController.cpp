/*
 * Evaluates spins in three steps: chilis get their prizes before the rules are matched, the prizes
 * are added up after that, and the free spins advance last.
 */
#include "slots/machines/Machine115/Machine115EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine115 {

void Machine115EvaluationController::activateCheat(std::string_view prize) {
    // "4" finds CH4. "rnd" makes CHrnd, which no weighted symbol is called, so no prize is fixed.
    _nextScattersSymbolIndex = findByName(MathConfig.SCAT_SYMBOLS, "CH" + std::string(prize));
}

void Machine115EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    if (CurrentGameState == GameEvaluationState::BASE_GAME) return;
    for (const auto& reel : data.ReelsData()) {
        // Has to come before the rules are matched, since FG_CH looks for the prized symbols and
        // not for CH.
        revealMysterySymbols(*reel, MathConfig.CH,
                             [this] { return getWeightedValue(MathConfig.SCAT_SYMBOLS, _nextScattersSymbolIndex); });
    }
}

void Machine115EvaluationController::evaluate(FreeSpinsEvaluationData& data) {
    StandardEvaluationController::evaluate(data);
    if (data.hasRule("FG_CH")) AddWinningBonusFactors(data);
}

void Machine115EvaluationController::AddWinningBonusFactors(FreeSpinsEvaluationData& data) {
    // A copy, so the matched combo keeps its own factor. The rule pays 0, so chilis of 2 and 4
    // bring the copy to 6.
    Combo chilis = *data.getCombo("FG_CH");
    chilis.RuleSetId = -1;
    for (const auto& reel : data.ReelsData()) {
        for (Symbol symbol : reel->VisibleStops()) {
            if (symbol->IsBonus) chilis.Factor += symbol->Factor();
        }
    }
    data.addFeatureCombo(chilis);
}

void Machine115EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    const auto showsChili = [&](std::size_t reel) {
        return std::ranges::any_of(data.ReelsData()[reel]->VisibleStops(), &SlotSymbol::IsBonus);
    };
    // The third reel is held in suspense only when both reels before it show a chili.
    data.ReelsData()[2]->Anticipation = showsChili(0) && showsChili(1);
    _freeSpins.advance(data, data.hasRule("FG_TRIGGER"));
    StandardEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine115EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine115
