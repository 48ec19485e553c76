#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine146/Machine146MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine146 {

// Decides which reels each spin is played on. All reels full of wilds turn longer.
class Machine146EvaluationController
    : public StandardEvaluationController<SlotEvaluationData, Machine146MathConfig> {
public:
    // Testers have every spin played on the "wild reels", until they choose another name.
    void activateCheat(std::string_view name) override { _isDebugWildReels = name == "wild reels"; }
    bool IsWild() const { return MathConfig.CurrentContextId() == Machine146MathConfig::WILD_CONTEXT_ID; }

protected:
    void preEvaluate(SlotEvaluationData& data) override;

private:
    bool _isDebugWildReels = false;
};

}  // namespace Kelvra::Pyxa::Slots::Machine146
