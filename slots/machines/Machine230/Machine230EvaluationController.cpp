/*
 * Turns the wheel after a bonus hit, lets the base class finish, and only then offers the result
 * for a near miss.
 */
#include "slots/machines/Machine230/Machine230EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

void Machine230EvaluationController::postEvaluate(WheelEvaluationData& data) {
    if (data.hasRules(Machine230MathConfig::BONUS_RULE_SET_ID)) spinWheel(data);
    StandardEvaluationController::postEvaluate(data);
    MathConfig.TeaserStops.tease(data, Randomizer);
}

void Machine230EvaluationController::spinWheel(WheelEvaluationData& data) {
    const SlotReel& wheel = MathConfig.BONUS_REELS_SET->Reels.front();
    const int drawn = getWeightedIndex(wheel.Weights);
    // A tester's stop is used up by this turn. The draw above happens anyway, and wrap brings the
    // stop into the strip's range.
    const int stop = wheel.wrap(std::exchange(_gaffingStopBonus, std::nullopt).value_or(drawn));
    data.spinWheel(stop, wheel.Strip()[static_cast<std::size_t>(stop)]->Factor());
    data.payWheel();
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine230EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine230
