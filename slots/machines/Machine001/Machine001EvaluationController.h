#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine001/Machine001MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

using Machine001EvaluationData = FreeSpinsEvaluationData;

// Spreads the wilds over their reels while the pays are found, and runs the free spins.
class Machine001EvaluationController
    : public StandardEvaluationController<Machine001EvaluationData, Machine001MathConfig> {
protected:
    void evaluate(Machine001EvaluationData& data) override;
    void postEvaluate(Machine001EvaluationData& data) override;

private:
    void ExpandWildsOnReel(ReelEvaluationData& reelData);

    FreeSpins _freeSpins{*this, Machine001MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots::Machine001
