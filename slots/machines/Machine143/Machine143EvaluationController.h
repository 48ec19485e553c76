#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine143/Machine143MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine143 {

// Holds the reels that stop on their wilds for the next game, as long as each game adds another one.
class Machine143EvaluationController
    : public StandardEvaluationController<SlotEvaluationData, Machine143MathConfig> {
public:
    // In the next game, which has to be played at the same bet.
    bool isHeld(int reel) const { return LockedReelsData.contains(reel); }

protected:
    void evaluate(SlotEvaluationData& data) override;

private:
    void anticipateLastReel(const SlotEvaluationData::Reels& reels);
    void holdReels(const SlotEvaluationData::Reels& reels);
    bool isWild(const ReelEvaluationData& reel) const { return reel.getCurrentSymbol() == MathConfig.WILD; }
};

}  // namespace Kelvra::Pyxa::Slots::Machine143
