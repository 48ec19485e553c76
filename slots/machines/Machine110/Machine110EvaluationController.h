#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine110/Machine110MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine110 {

class Machine110EvaluationData : public FreeSpinsEvaluationData {
public:
    int GoldCount = 0;  // collected in these free spins so far, if this one shows any

    void members(engine::Members& m) override {
        FreeSpinsEvaluationData::members(m);
        m("GoldCount", GoldCount);
    }
};

// Draws the wilds of free spins, collects their gold and turns pictures into the best one.
class Machine110EvaluationController
    : public StandardEvaluationController<Machine110EvaluationData, Machine110MathConfig> {
public:
    // Testers have each gold picture count for one more ("gold +") or less ("gold -").
    void activateCheat(std::string_view gold) override;

protected:
    void preEvaluate(Machine110EvaluationData& data) override;
    void postEvaluate(Machine110EvaluationData& data) override;

private:
    void CollectGold(Machine110EvaluationData& data);
    int GetFreeSpinsCount(Machine110EvaluationData& data) const;

    FreeSpins _freeSpins{*this, Machine110MathConfig::FREE_SPINS};
    int _goldPerCollect = 1;
    int _goldCount = 0;
    std::vector<std::pair<std::size_t, int>> _changedGoldSymbols;  // reel and stop of the gold that is collected
};

}  // namespace Kelvra::Pyxa::Slots::Machine110
