#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine001/Machine001MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001 {

using Machine001EvaluationData = FreeSpinsEvaluationData;

// Spreads the wilds over their reels while the pays are found, and runs the free spins.
class Machine001EvaluationController
    : public StandardEvaluationControllerV2<Machine001EvaluationData, Machine001MathConfig> {
protected:
    void evaluate(Machine001EvaluationData& data) override;
    void postEvaluate(Machine001EvaluationData& data) override;

private:
    void ExpandWildsOnReel(ReelEvaluationDataV2& reelData);

    FreeSpins _freeSpins{*this, Machine001MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine001
