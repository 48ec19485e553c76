#pragma once
#include "slots/v2/machines/Machine173/Machine173MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine173 {

// Draws the medal of each free spin.
class Machine173EvaluationController : public FreeSpinsEvaluationControllerV2<Machine173MathConfig> {
public:
    // Testers fix the medal of all free spins by its place in the list; -1 has it drawn again.
    void SetNextReelSetIndex(int index) { _nextReelSetIndex = index; }

protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _nextReelSetIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine173
