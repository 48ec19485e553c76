#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine146/Machine146MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146 {

// Decides which reels each spin is played on. All reels full of wilds turn longer.
class Machine146EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine146MathConfig> {
public:
    // Testers have every spin played on the "wild reels", until they choose another name.
    void activateCheat(std::string_view name) override { _isDebugWildReels = name == "wild reels"; }
    bool IsWild() const { return MathConfig.CurrentContextId() == Machine146MathConfig::WILD_CONTEXT_ID; }

protected:
    void preEvaluate(SlotEvaluationDataV2& data) override;

private:
    bool _isDebugWildReels = false;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine146
