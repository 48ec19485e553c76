/*
 * Adds the reel prizes of the free spins to the evaluation of a spin. Each reel has a factor in
 * bets that lasts from spin to spin: a spin first pays the factors of reels with an upgrade, then
 * doubles them, and winning free spins sets all of them back to the start.
 */
#include "slots/machines/Machine118/Machine118EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine118 {

void Machine118EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        // Has to come before CalculatePrizes, which overwrites the factors that are paid here.
        CalculateFactors(data);
        CalculatePrizes(data);
    }
    _freeSpins.advance(data, data.hasRule("BONUSx3"));
    if (data.IsFreeSpinsTriggered) _reelsFactors.fill(Machine118MathConfig::BONUS_WIN_FACTOR);
    StandardEvaluationController::postEvaluate(data);
}

// A reel pays what it was worth before this spin.
void Machine118EvaluationController::CalculateFactors(FreeSpinsEvaluationData& data) const {
    for (std::size_t reel = 0; reel < _reelsFactors.size(); reel++) {
        const ReelEvaluationData& shown = *data.ReelsData()[reel];
        if (!shown.shows(MathConfig.UPGRADE) && !shown.shows(MathConfig.DUPGRADE)) continue;
        data.addFeatureCombo({"FG_Pay", static_cast<double>(_reelsFactors[reel]), ComboType::BONUS_GAME});
    }
}

void Machine118EvaluationController::CalculatePrizes(const FreeSpinsEvaluationData& data) {
    for (std::size_t reel = 0; reel < _reelsFactors.size(); reel++) {
        const ReelEvaluationData& shown = *data.ReelsData()[reel];
        if (shown.shows(MathConfig.UPGRADE)) _reelsFactors[reel] *= Machine118MathConfig::UPGRADES_WIN_FACTOR;
        if (!shown.shows(MathConfig.DUPGRADE)) continue;
        // From 5 5 5, an UPGRADE on the first reel and a DUPGRADE on the third lead to 20 10 10.
        for (std::int64_t& factor : _reelsFactors) factor *= Machine118MathConfig::UPGRADES_WIN_FACTOR;
    }
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine118EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine118
