#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine146/Machine146MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146 {

// Decides which reels each spin is played on. All reels full of wilds turn longer.
class Machine146EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine146MathConfig> {
public:
    bool IsDebugWildReels = false;  // testers have every spin played on them
    bool IsWild() const { return MathConfig.CurrentContextId() == Machine146MathConfig::WILD_CONTEXT_ID; }

protected:
    void preEvaluate(SlotEvaluationDataV2& data) override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146
