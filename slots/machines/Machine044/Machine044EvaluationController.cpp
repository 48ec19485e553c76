/*
 * Decides the spins of the machine: counts them, picks the stops, and on a wheel win draws a wedge
 * and pays it. One spin number has fixed stops, so the count has to carry on between visits for
 * that spin to come only once.
 */
#include "slots/machines/Machine044/Machine044EvaluationController.h"

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine044 {

void Machine044EvaluationController::activateCheat(std::string_view factor) {
    const std::vector<double>& factors = MathConfig.WHEEL_VALUES.Values;
    // A factor that no wedge pays ends like "rnd" at -1, which leaves the wedge to chance.
    const auto found = factor == "rnd" ? factors.end() : std::ranges::find(factors, realNumber(factor));
    _fixedWedge = found == factors.end() ? -1 : static_cast<int>(found - factors.begin());
}

void Machine044EvaluationController::preEvaluate(WheelEvaluationData& data) {
    StandardEvaluationController::preEvaluate(data);
    SpinCount++;
}

int Machine044EvaluationController::determineReelStop(const SlotReel& reel) {
    constexpr std::int32_t introduction = 12;
    constexpr std::array<int, 3> wheelOnLine{7, 7, 2};
    // Tested for equality, so from spin 13 on the base class picks the stops again.
    if (SpinCount == introduction) return wheelOnLine.at(static_cast<std::size_t>(reel.Index));
    return StandardEvaluationController::determineReelStop(reel);
}

void Machine044EvaluationController::postEvaluate(WheelEvaluationData& data) {
    const auto& reels = data.ReelsData();
    reels[2]->Anticipation = reels[0]->getCurrentSymbol()->IsBonus && reels[1]->getCurrentSymbol()->IsBonus;
    // The wheel pays before the base class finishes the result, and the teasing comes last.
    if (data.hasRules(Machine044MathConfig::BONUS_RULE_SET_ID)) spinWheel(data);
    StandardEvaluationController::postEvaluate(data);
    MathConfig.TeaserStops.tease(data, Randomizer);
}

void Machine044EvaluationController::spinWheel(WheelEvaluationData& data) {
    // Drawn even when a wedge is fixed, so a cheat uses up the same draw as chance does.
    const int drawn = getWeightedIndex(MathConfig.WHEEL_VALUES.Weights);
    const int wedge = _fixedWedge < 0 ? drawn : _fixedWedge;
    data.spinWheel(wedge, MathConfig.WHEEL_VALUES.Values[static_cast<std::size_t>(wedge)]);
    data.payWheel();
    data.BonusGameName = "wheel_bonus";
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine044EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine044
