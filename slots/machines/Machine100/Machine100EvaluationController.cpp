/*
 * Chooses the colour of a spin before it is evaluated, and settles the wheel and the free spins
 * afterwards. preEvaluate activates the context of the drawn colour, and postEvaluate turns the
 * rules that were met into a number of free spins for _freeSpins. _isGoldFreeGame outlives the
 * spin: SpinWheel sets it when free spins are won, and GetContextId reads it in the spins that
 * follow.
 */
#include "slots/machines/Machine100/Machine100EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine100 {

void Machine100EvaluationController::activateCheat(std::string_view name) {
    constexpr std::string_view colors[] = {"BLUE", "RED", "GOLD"};
    const auto color = std::ranges::find(colors, name);
    const bool isColor = color != std::end(colors);
    const int wedge = findByName(MathConfig.WHEEL, name);
    // RED sets the colour to 1 and keeps the wedge, FREE_12 sets the wedge to 2 and keeps the
    // colour, so both can be fixed at once. RANDOM is in neither list and puts both back to -1.
    if (isColor || wedge < 0) _fixedColor = isColor ? static_cast<int>(color - colors) : -1;
    if (!isColor) _fixedWedge = wedge;
}

int Machine100EvaluationController::GetContextId() {
    const bool isBaseGame = CurrentGameState == GameEvaluationState::BASE_GAME;
    const auto& freeColors = _isGoldFreeGame ? MathConfig.GOLD_FREE_COLORS : MathConfig.FREE_COLORS;
    // The value drawn is itself a ContextId. In the base game blue, red and gold weigh 4, 3 and 1,
    // so gold comes once in 8 spins on average.
    return static_cast<int>(getWeightedValue(isBaseGame ? MathConfig.BASE_COLORS : freeColors, _fixedColor));
}

void Machine100EvaluationController::preEvaluate(Machine100EvaluationData& data) {
    MathConfig.ActivateContext(GetContextId());
    StandardEvaluationController::preEvaluate(data);
    data.GameState = CurrentGameState;
    data.IsGoldFreeGame = _isGoldFreeGame;
    // IsFreeSpin reads the GameState set above, so that has to be copied first.
    if (!data.IsFreeSpin()) return;
    for (const auto& reel : data.ReelsData())
        revealMysterySymbols(*reel, MathConfig.WILD, [this] { return MathConfig.WILD3X; });
}

void Machine100EvaluationController::postEvaluate(Machine100EvaluationData& data) {
    int freeSpins = 0;
    if (data.IsFreeSpin()) {
        for (const Combo& combo : data.ReelsCombos()) {
            // The lines add up: one with three SPINs and one with two give 8 + 2 = 10.
            if (combo.RuleSetId == Machine100MathConfig::RESPIN_RULE_SET_ID)
                freeSpins += combo.RuleName == "3_SPIN" ? 8 : 2;
        }
    } else {
        data.ReelsData()[2]->Anticipation = IsNeedAnticipation(data);
        if (data.hasRules(Machine100MathConfig::BONUS_RULE_SET_ID)) freeSpins = SpinWheel(data);
    }
    _freeSpins.award(data, freeSpins);
    StandardEvaluationController::postEvaluate(data);
}

// Whether a line shows SPINs on its first two reels.
bool Machine100EvaluationController::IsNeedAnticipation(const Machine100EvaluationData& data) const {
    const auto showsSpin = [&](Cell cell) {
        return data.ReelsData()[cell.Reel]->VisibleStops()[cell.Row] == MathConfig.SPIN;
    };
    // The first rule set holds the sevens, which are played on the same lines as the bonus.
    return std::ranges::any_of(MathConfig.context().Rules.front()->Lines, [&](const Line& line) {
        return showsSpin(line->Cells[0]) && showsSpin(line->Cells[1]);
    });
}

// Returns the free spins that it wins.
int Machine100EvaluationController::SpinWheel(Machine100EvaluationData& data) {
    const int drawn = getWeightedIndex(MathConfig.WHEEL.Weights);
    const int wedge = _fixedWedge < 0 ? drawn : _fixedWedge;
    const Symbol prize = MathConfig.WHEEL.Values[static_cast<std::size_t>(wedge)];
    data.spinWheel(wedge, prize->Factor());
    if (!prize->IsBonus) {
        data.payWheel();
        return 0;
    }
    // FREE_10 and GOLD_10 share the factor 10, so the symbol itself has to decide. A credit prize
    // has returned by now and leaves the flag alone.
    data.IsGoldFreeGame = _isGoldFreeGame = prize == MathConfig.GOLD_FREE_GAMES;
    return data.WheelFactor;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine100EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine100
