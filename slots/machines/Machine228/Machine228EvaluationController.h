#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/WheelEvaluationData.h"
#include "slots/machines/Machine228/Machine228MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

class Machine228EvaluationData : public WheelEvaluationData {
public:
    std::vector<int> WheelIndexes;  // of the wedge that wins, for each wheel that turns

    void members(engine::Members& m) override {
        WheelEvaluationData::members(m);
        m("WheelIndexes", WheelIndexes);
    }
};

// Turns one wheel after the other until one pays.
class Machine228EvaluationController
    : public StandardEvaluationController<Machine228EvaluationData, Machine228MathConfig> {
public:
    // Testers fix what the wheels pay, "75", and with it how many of them turn. With "rnd" chance has it again.
    void activateCheat(std::string_view factor) override;

protected:
    void postEvaluate(Machine228EvaluationData& data) override;

private:
    void spinWheels(Machine228EvaluationData& data);

    std::optional<double> _fixedFactor;
};

}  // namespace Kelvra::Pyxa::Slots::Machine228
