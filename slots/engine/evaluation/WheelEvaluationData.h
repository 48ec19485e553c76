#pragma once
#include "slots/engine/evaluation/FreeSpins.h"

namespace Kelvra::Pyxa::Slots {

// The result of a spin on a machine with a wheel of fortune, which pays multiples of the bet.
class WheelEvaluationData : public FreeSpinsEvaluationData {
public:
    bool WheelIsTriggered = false;
    int WheelIndex = 0;              // of the wedge that wins
    int WheelFactor = 0;             // that it carries
    std::int64_t WheelTotalWin = 0;  // in coins

    void spinWheel(int wedge, double factor) {
        WheelIsTriggered = true;
        WheelIndex = wedge;
        WheelFactor = static_cast<int>(factor);
    }
    // The factor of the wedge is paid. Other wedges win free spins.
    void payWheel() {
        WheelTotalWin = Wager * WheelFactor;
        const auto factor = static_cast<double>(WheelFactor);
        addFeatureCombo({.RuleName = "WHEEL_PAY", .Factor = factor, .Type = ComboType::BONUS_GAME});
    }

    void members(engine::Members& m) override {
        FreeSpinsEvaluationData::members(m);
        m("WheelIsTriggered", WheelIsTriggered)("WheelIndex", WheelIndex)("WheelFactor", WheelFactor);
        m("WheelTotalWin", WheelTotalWin);
    }
};

}  // namespace Kelvra::Pyxa::Slots
