/*
 * Decides what the wilds and pictures of a free spin become and how much gold it adds. Before the
 * evaluation, the gold of earlier spins sets how many pictures turn into P1. Afterwards the gold
 * in sight is added, so it takes effect from the next spin on. Both halves share _goldCount and
 * _changedGoldSymbols, which last until no free spins are left.
 */
#include "slots/machines/Machine110/Machine110EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine110 {

void Machine110EvaluationController::activateCheat(std::string_view gold) {
    _goldPerCollect = std::max(_goldPerCollect + (gold.ends_with('+') ? 1 : -1), 1);
}

void Machine110EvaluationController::preEvaluate(Machine110EvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    if (CurrentGameState == GameEvaluationState::BASE_GAME) return;
    const std::size_t upgrades = MathConfig.upgradesFor(_goldCount);
    const auto best = [this] { return MathConfig.P1; };
    for (const auto& reel : data.ReelsData()) {
        revealMysterySymbols(*reel, MathConfig.W, [this] { return getWeightedValue(MathConfig.MULT_WILDS); });
        // Two gold make one upgrade, so with _goldCount 5 the pictures P2 and P3 turn into P1.
        for (std::size_t i = 0; i < upgrades; i++) revealMysterySymbols(*reel, MathConfig.UPGRADES[i], best);
        // With all four upgraded, gold itself turns into P1 and no more is collected.
        if (upgrades == MathConfig.UPGRADES.size()) revealMysterySymbols(*reel, MathConfig.P1G, best);
    }
    for (const auto& [reel, stop] : _changedGoldSymbols) data.ReelsData()[reel]->replaceSymbol(stop, MathConfig.P1);
}

void Machine110EvaluationController::postEvaluate(Machine110EvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        CollectGold(data);
        data.multiplyWinsByWilds(Machine110MathConfig::WAYS_FS_RULE_SET_ID);
    }
    // Awarded before FreeSpinsLeft is read, so that spins won by the last free spin keep the gold.
    _freeSpins.award(data, GetFreeSpinsCount(data));
    if (data.FreeSpinsLeft == 0) {
        _goldCount = 0;
        _changedGoldSymbols.clear();
    }
    StandardEvaluationController::postEvaluate(data);
}

void Machine110EvaluationController::CollectGold(Machine110EvaluationData& data) {
    for (std::size_t reel = 0; reel < data.ReelsData().size(); reel++) {
        const ReelEvaluationData& shown = *data.ReelsData()[reel];
        for (std::size_t row = 0; row < shown.VisibleStops().size(); row++) {
            if (shown.VisibleStops()[row] != MathConfig.P1G) continue;
            _changedGoldSymbols.emplace_back(reel, shown.VisibleStopsIndexes()[row]);
            // Set only when gold is in sight, to the running total; zero tells the presentation
            // that none landed.
            data.GoldCount = _goldCount += _goldPerCollect;
        }
    }
}

int Machine110EvaluationController::GetFreeSpinsCount(Machine110EvaluationData& data) const {
    if (data.hasRule("SCATTER x3") || data.hasRule("SCATTER x3 FS")) return Machine110MathConfig::FREE_SPINS.Count;
    return data.hasRule("SCATTER x2 FS") ? Machine110MathConfig::FREE_SPINS_FOR_TWO : 0;
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine110EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine110
