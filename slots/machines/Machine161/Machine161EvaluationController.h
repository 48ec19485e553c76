#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine161/Machine161MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine161 {

class Machine161EvaluationData : public SlotEvaluationData {
public:
    int MultiplierIndex = 0;  // of the next spin

    void members(engine::Members& m) override { m("MultiplierIndex", MultiplierIndex); }
};

// Climbs a ladder of multipliers with each spin that wins, and falls from it with one that doesn't.
class Machine161EvaluationController
    : public StandardEvaluationController<Machine161EvaluationData, Machine161MathConfig> {
public:
    // The step of the ladder that the next spin is played on. Players have one for each bet and find it as they left
    // it.
    int MultiplierIndex() const { return _multiplierIndex; }
    void SetMultiplierIndex(std::int64_t index);
    void activateCheat(std::string_view multiplier) override;

protected:
    void postEvaluate(Machine161EvaluationData& data) override;

private:
    int _multiplierIndex = 0;
};

}  // namespace Kelvra::Pyxa::Slots::Machine161
