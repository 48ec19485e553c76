#include "slots/engine/win/ProgressiveJackpotCounter.h"

#include "core/presentation/RollingMeter.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/RefField.h"

namespace pyxa {

void ProgressiveJackpotCounter::members(Members& m) {
    m("valueTexts", valueTexts)("jackpotAnimator", jackpotAnimator)("rollupDuration", rollupDuration);
    m("winAnimationTrigger", winAnimationTrigger)("updateAnimationTrigger", updateAnimationTrigger);
}

std::string ProgressiveJackpotCounter::getTextValue(std::int64_t value) const {
    return StringUtil::getPriceFormat(value);
}

void ProgressiveJackpotCounter::show(std::int64_t value) {
    _currentValue = value;
    for (const auto& label : valueTexts) label->setText(getTextValue(value));
}

void ProgressiveJackpotCounter::trigger(const std::string& name) {
    if (jackpotAnimator) jackpotAnimator->trigger(name);
}

void ProgressiveJackpotCounter::setValue(std::int64_t value) {
    _rollup.stop();
    _targetValue = value;
    show(value);
    triggerUpdateAnimation();
    OnTargetValueChanged();
}

void ProgressiveJackpotCounter::rollupTo(std::int64_t targetValue) {
    if (targetValue == _targetValue) return;
    if (targetValue <= _currentValue || !isActive()) return setValue(targetValue);
    _rollup.stop();
    _targetValue = targetValue;
    _rollup = start(RollingMeter::doRoll(std::vector<Ref<Label>>())
                        .fromValue(_currentValue)
                        .toValue(targetValue)
                        .withTime(rollupDuration)
                        .withValueChangedCallback([this](std::int64_t value) { show(value); })
                        .toCoroutine());
    triggerUpdateAnimation();
    OnTargetValueChanged();
}

}  // namespace pyxa
