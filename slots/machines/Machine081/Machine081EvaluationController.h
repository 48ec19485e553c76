#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine081/Machine081MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine081 {

// What the player has collected since the last wheel, at whatever bets.
struct ScatterBank {
    double Bank = 0;  // in coins
    int ScatCount = 0;
    int ScatCountMax = 0;  // as many turn the wheel
};

class Machine081EvaluationData : public SlotEvaluationData {
public:
    double BankAddition = 0;  // that this spin's scatters carried
    ScatterBank Collected;    // with them, before the wheel empties it
    bool WheelIsTriggered = false;
    int WheelIndex = 0;
    int WheelFactor = 0;
    std::int64_t WheelTotalWin = 0;

    std::int64_t TotalWin() const override { return SlotEvaluationData::TotalWin() + WheelTotalWin; }

    void members(engine::Members& m) override {
        m("BankAddition", BankAddition)("Bank", Collected.Bank)("ScatCount", Collected.ScatCount);
        m("ScatCountMax", Collected.ScatCountMax)("WheelIsTriggered", WheelIsTriggered)("WheelIndex", WheelIndex);
        m("WheelFactor", WheelFactor)("WheelTotalWin", WheelTotalWin);
    }
};

// Gives the scatters their values, collects those that land, and turns the wheel.
class Machine081EvaluationController
    : public StandardEvaluationController<Machine081EvaluationData, Machine081MathConfig> {
public:
    Machine081EvaluationController() { SetCollected({}); }

    // Players find what they have collected when they come back. Without a threshold, one is drawn.
    const ScatterBank& Collected() const { return _collected; }
    void SetCollected(const ScatterBank& stored);

protected:
    void preEvaluate(Machine081EvaluationData& data) override;
    void postEvaluate(Machine081EvaluationData& data) override;

private:
    void CollectScatters(Machine081EvaluationData& data);
    void TriggerWheel(Machine081EvaluationData& data);

    ScatterBank _collected;
};

}  // namespace Kelvra::Pyxa::Slots::Machine081
