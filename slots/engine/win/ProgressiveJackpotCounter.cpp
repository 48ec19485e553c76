/*
 * Keeps the value on the labels apart from the one it is heading for, so a count that is
 * interrupted goes on from what the player sees. Both ways of changing the value stop a running
 * count first, or it would write over the new one.
 */
#include "slots/engine/win/ProgressiveJackpotCounter.h"

#include <stdexcept>

#include "core/presentation/RollingMeter.h"
#include "core/utility/StringUtil.h"

namespace pyxa {

void ProgressiveJackpotCounter::show(std::int64_t value) {
    _currentValue = value;
    for (const auto& label : valueTexts) label->setText(StringUtil::getAmount(value, Digits));
}

void ProgressiveJackpotCounter::trigger(const std::string& name) {
    if (AnimationMachine* animator = object().get<AnimationMachine>()) animator->trigger(name);
}

void ProgressiveJackpotCounter::setValue(std::int64_t value) {
    _rollup.stop();
    _targetValue = value;
    show(value);
    trigger("Update");
}

void ProgressiveJackpotCounter::rollupTo(std::int64_t targetValue) {
    // Asking for the same target again leaves a running count alone instead of stretching it by
    // another full duration.
    if (targetValue == _targetValue) return;
    // With 500 on the labels on the way to 1000, a target of 400 is set at once, while 800 starts
    // a new count from 500.
    if (targetValue <= _currentValue || !isActive()) return setValue(targetValue);
    _rollup.stop();
    _targetValue = targetValue;
    // The roller gets no labels; show writes them, which keeps _currentValue in step.
    _rollup = start(RollingMeter::doRoll(std::vector<Ref<Label>>())
                        .fromValue(_currentValue)
                        .toValue(targetValue)
                        .withTime(rollupDuration)
                        .withValueChangedCallback([this](std::int64_t value) { show(value); })
                        .toCoroutine());
    trigger("Update");
}

ProgressiveJackpotCounter& meterOf(const SceneObject& machine, std::string_view jackpot) {
    for (auto* meter : machine.getAllBelow<ProgressiveJackpotCounter>(true)) {
        if (meter->Jackpot == jackpot) return *meter;
    }
    throw std::invalid_argument("There is no meter for the jackpot " + std::string(jackpot));
}

}  // namespace pyxa
