#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/engine/evaluation/TeaserReelStops.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The evaluation of machines that dress some of their losing spins as near misses: the TeaserStops of their
// mathematics.
template <class TMathConfig>
class TeaserEvaluationControllerV2 : public StandardEvaluationControllerV2<SlotEvaluationDataV2, TMathConfig> {
protected:
    void postEvaluate(SlotEvaluationDataV2& data) override {
        this->finalizeEvaluation(data);
        this->MathConfig.TeaserStops.tease(data, this->Randomizer);
    }
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
