#pragma once
#include "engine/animation/AnimationMachine.h"
#include "engine/base/Event.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// Shows what a jackpot is worth. It counts up to a higher value and never back: a lower one stands there at once.
class ProgressiveJackpotCounter : public Component {
public:
    std::vector<Ref<Label>> valueTexts;  // all show the same
    Ref<AnimationMachine> jackpotAnimator;
    float rollupDuration = 3;
    std::string winAnimationTrigger = "Win", updateAnimationTrigger = "Update";
    Event<> OnTargetValueChanged;

    void setValue(std::int64_t value);
    void rollupTo(std::int64_t targetValue);
    virtual void triggerUpdateAnimation() { trigger(updateAnimationTrigger); }
    virtual void triggerWinAnimation() { trigger(winAnimationTrigger); }

    void members(Members& m) override;

protected:
    virtual std::string getTextValue(std::int64_t value) const;

private:
    void show(std::int64_t value);
    void trigger(const std::string& name);

    std::int64_t _currentValue = 0;
    std::int64_t _targetValue = 0;
    RoutineHandle _rollup;
};

}  // namespace pyxa
