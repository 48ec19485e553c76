/*
 * Evaluates a spin by the mathematics of its bet, multiplies line wins by their wilds and draws
 * the tower's offers. Outside simulations a spin leaves postEvaluate with its first offer, and the
 * game calls TriggerTower again for each one refused. In SimulationMode the loop answers in the
 * player's place by IsBestOption.
 */
#include "slots/machines/Machine195/Machine195EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

bool Machine195EvaluationData::IsBestOption() const {
    // With no offer left the bound is 0, so the last one is taken and the loop in postEvaluate
    // comes to its end. Totals are multiples of 5, so 37 lets 40 through but not 35.
    constexpr int worthTaking[] = {0, 24, 37, 46};  // by the offers left
    return TowerTotalFactors >= worthTaking[OffersLeft];
}

void Machine195EvaluationController::preEvaluate(Machine195EvaluationData& data) {
    MathConfig.ActivateContextOf(data.Wager);
    StandardEvaluationController::preEvaluate(data);
}

void Machine195EvaluationController::postEvaluate(Machine195EvaluationData& data) {
    CheckWildMultiplicative(data);
    StandardEvaluationController::postEvaluate(data);
    if (data.ReelsData().back()->getCurrentSymbol() != MathConfig.BONUS) return;
    data.BonusGameName = "bonus_tower";
    data.OffersLeft = data.ContextId == Machine195MathConfig::BASE_GAME_BIG_CONTEXT_ID ? 4 : 3;
    // This has to come before TriggerTower, which writes its factor into the first feature combo.
    data.addFeatureCombo({.RuleName = "BONUS_TOWER", .Type = ComboType::BONUS_GAME});
    do {
        TriggerTower(data);
    } while (SimulationMode && !data.IsBestOption());
}

// Wilds alone are paid as they are.
void Machine195EvaluationController::CheckWildMultiplicative(Machine195EvaluationData& data) const {
    for (Combo& win : data.ReelsCombos()) {
        // Two wilds in a win of 50 give 50 × (1 << 2) = 200.
        if (win.RuleName != "WILDS") win.Factor *= 1 << data.countInWin(MathConfig.WILD2X, win);
    }
}

// Nothing else wins in such a spin: no line does with a BONUS on it.
void Machine195EvaluationController::TriggerTower(Machine195EvaluationData& data) {
    data.OffersLeft--;
    // OffersLeft has just been lowered, so 0 means that the present draw is the last one.
    const SlotReelsSet& tower = data.OffersLeft > 0 ? *MathConfig.TOWER_REELS_SET : *MathConfig.LAST_TOWER_REELS_SET;
    data.TowerIndexes.clear();
    double factor = 0;
    for (const SlotReel& drum : tower.Reels) {
        const int face = getWeightedIndex(drum.Weights);
        data.TowerIndexes.push_back(face);
        const double value = drum.Strip()[static_cast<std::size_t>(face)]->Factor();
        // The topmost drum is the last reel and multiplies the sum: 5, 0, 10, 50 and 0 with a 2 on
        // top make 65 × 2 = 130.
        factor = &drum == &tower.Reels.back() ? factor * value : factor + value;
    }
    data.TowerTotalFactors = static_cast<int>(factor);
    // The new offer is assigned and not added, so a refused one leaves nothing behind in the
    // total.
    data.FeaturesCombos().front().Factor = data.TotalFactor = factor;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine195EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine195
