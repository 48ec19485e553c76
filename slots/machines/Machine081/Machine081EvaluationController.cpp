/*
 * Keeps a bank of scatter values between spins and pays it out through a wheel. Mystery scatters
 * get their values before wins are counted; afterwards the visible ones go into _collected, and a
 * full count draws the wheel's result and starts a new bank. _collected outlives the spin, whose
 * data holds a copy.
 */
#include "slots/machines/Machine081/Machine081EvaluationController.h"

#include "slots/engine/evaluation/MysterySymbols.h"

namespace Kelvra::Pyxa::Slots::Machine081 {

// The threshold is settled before the count, which is clamped to it. One that is not in the table
// is replaced by a weighted draw.
void Machine081EvaluationController::SetCollected(const ScatterBank& stored) {
    constexpr double MOST_COINS = 1e15;  // times the wheel they still are a number of coins
    const auto& [thresholds, weights] = MathConfig.SCAT_THRESHOLDS;
    const bool isThreshold = std::ranges::find(thresholds, stored.ScatCountMax) != thresholds.end();
    _collected.Bank = std::clamp(stored.Bank, 0.0, MOST_COINS);
    _collected.ScatCountMax =
        isThreshold ? stored.ScatCountMax : static_cast<int>(getWeightedValue(MathConfig.SCAT_THRESHOLDS));
    _collected.ScatCount = std::clamp(stored.ScatCount, 0, _collected.ScatCountMax);
}

void Machine081EvaluationController::preEvaluate(Machine081EvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    for (const auto& reel : data.ReelsData()) {
        revealMysterySymbols(*reel, MathConfig.SCAT_1, [this] { return getWeightedValue(MathConfig.SCATTERS); });
    }
}

void Machine081EvaluationController::postEvaluate(Machine081EvaluationData& data) {
    CollectScatters(data);
    if (_collected.ScatCount == _collected.ScatCountMax) TriggerWheel(data);
    StandardEvaluationController::postEvaluate(data);
}

void Machine081EvaluationController::CollectScatters(Machine081EvaluationData& data) {
    for (const auto& reel : data.ReelsData()) {
        for (Symbol symbol : reel->VisibleStops()) {
            if (!symbol->IsBonus) continue;
            // The count stops at the threshold while the bank still grows: at 49 of 50 with three
            // landing, the count becomes 50 and all three pay. postEvaluate can therefore test for
            // equality.
            _collected.ScatCount = std::min(_collected.ScatCount + 1, _collected.ScatCountMax);
            data.BankAddition += symbol->Factor() * static_cast<double>(data.Wager);
        }
    }
    _collected.Bank += data.BankAddition;
    data.Collected = _collected;
}

void Machine081EvaluationController::TriggerWheel(Machine081EvaluationData& data) {
    data.WheelIsTriggered = true;
    data.WheelIndex = getWeightedIndex(MathConfig.WHEEL.Weights);
    data.WheelFactor = static_cast<int>(MathConfig.WHEEL.Values[static_cast<std::size_t>(data.WheelIndex)]);
    // The bank loses its fraction before the factor applies: 150.7 at factor 3 wins 450. This has
    // to come before SetCollected, which empties the bank.
    data.WheelTotalWin = data.WheelFactor * static_cast<std::int64_t>(_collected.Bank);
    SetCollected({});
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine081EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine081
