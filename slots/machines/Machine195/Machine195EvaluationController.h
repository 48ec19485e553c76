#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine195/Machine195MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

class Machine195EvaluationData : public SlotEvaluationData {
public:
    // The tower's present offer, which the spin pays unless another one follows.
    std::vector<int> TowerIndexes;  // what each drum shows, from the lowest up; empty: the tower doesn't turn
    int TowerTotalFactors = 0;      // that it pays
    int OffersLeft = 0;             // that may follow

    bool IsTowerTriggered() const { return !TowerIndexes.empty(); }
    bool IsBestOption() const;  // hardly anything better will follow

    void members(engine::Members& m) override {
        m("TowerIndexes", TowerIndexes)("TowerTotalFactors", TowerTotalFactors)("OffersLeft", OffersLeft);
    }
};

// Plays small and big bets by their own mathematics and draws the offers of the tower.
class Machine195EvaluationController
    : public StandardEvaluationController<Machine195EvaluationData, Machine195MathConfig> {
public:
    void TriggerTower(Machine195EvaluationData& data);  // another offer takes the place of the present one

protected:
    void preEvaluate(Machine195EvaluationData& data) override;
    void postEvaluate(Machine195EvaluationData& data) override;

private:
    void CheckWildMultiplicative(Machine195EvaluationData& data) const;
};

}  // namespace Kelvra::Pyxa::Slots::Machine195
