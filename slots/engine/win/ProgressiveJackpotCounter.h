#pragma once
#include "core/operations/Namespaces.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Label.h"

namespace Kelvra::Pyxa::Slots {

// Shows what a jackpot is worth. It counts up to a higher value and never back: a lower one stands there at once.
class ProgressiveJackpotCounter : public Component {
public:
    std::vector<Ref<Label>> valueTexts;  // all show the same
    Ref<AnimationMachine> jackpotAnimator;
    float rollupDuration = 3;
    std::string winAnimationTrigger = "Win", updateAnimationTrigger = "Update";
    Event<> OnTargetValueChanged;

    void SetValue(std::int64_t value);
    void RollupTo(std::int64_t targetValue);
    virtual void TriggerUpdateAnimation() { trigger(updateAnimationTrigger); }
    virtual void TriggerWinAnimation() { trigger(winAnimationTrigger); }

    void members(Members& m) override;

protected:
    virtual std::string GetTextValue(std::int64_t value) const;

private:
    void show(std::int64_t value);
    void trigger(const std::string& name);

    std::int64_t _currentValue = 0;
    std::int64_t _targetValue = 0;
    RoutineHandle _rollup;
};

}  // namespace Kelvra::Pyxa::Slots
