#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine143/Machine143MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143 {

// Holds the reels that stop on their wilds for the next game, as long as each game adds another one.
class Machine143EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine143MathConfig> {
public:
    // In the next game, which has to be played at the same bet.
    bool isHeld(int reel) const { return LockedReelsData.contains(reel); }

protected:
    void evaluate(SlotEvaluationDataV2& data) override;

private:
    void anticipateLastReel(const SlotEvaluationDataV2::Reels& reels);
    void holdReels(const SlotEvaluationDataV2::Reels& reels);
    bool isWild(const ReelEvaluationDataV2& reel) const { return reel.getCurrentSymbol() == MathConfig.WILD; }
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine143
