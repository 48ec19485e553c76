#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/engine/evaluation/TeaserReelStops.h"

namespace Kelvra::Pyxa::Slots {

// The evaluation of machines that dress some of their losing spins as near misses: the TeaserStops of their
// mathematics.
template <class TMathConfig>
class TeaserEvaluationController : public StandardEvaluationController<SlotEvaluationData, TMathConfig> {
protected:
    void postEvaluate(SlotEvaluationData& data) override {
        this->finalizeEvaluation(data);
        this->MathConfig.TeaserStops.tease(data, this->Randomizer);
    }
};

}  // namespace Kelvra::Pyxa::Slots
