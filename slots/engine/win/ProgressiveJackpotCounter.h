#pragma once
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// Shows what a jackpot is worth. It counts up to a higher value and never back: a lower one stands there at once.
class ProgressiveJackpotCounter : public Component {
public:
    std::string Jackpot;                 // its name
    std::vector<Ref<Label>> valueTexts;  // all show the same
    std::size_t Digits = 9;              // that can be read there; what is more is told in millions, or billions
    float rollupDuration = 3;

    void setValue(std::int64_t value);
    void rollupTo(std::int64_t targetValue);
    void celebrate() { trigger("Win"); }
    const std::string& text() const { return valueTexts.front()->text(); }

private:
    void show(std::int64_t value);
    void trigger(const std::string& name);

    std::int64_t _currentValue = 0;
    std::int64_t _targetValue = 0;
    RoutineHandle _rollup;
};

// That of a machine's jackpot.
ProgressiveJackpotCounter& meterOf(const SceneObject& machine, std::string_view jackpot);

}  // namespace pyxa
