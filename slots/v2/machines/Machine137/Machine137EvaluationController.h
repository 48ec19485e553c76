#pragma once
#include "slots/v2/machines/Machine137/Machine137MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137 {

// Draws the wild of the middle reel.
class Machine137EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine137MathConfig> {
public:
    // Testers fix the wild of all spins by its place in the list; -1 has it drawn again.
    void SetNextWildSymbolIndex(int index) { _nextWildSymbolIndex = index; }

protected:
    void preEvaluate(SlotEvaluationDataV2& data) override;

private:
    int _nextWildSymbolIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137
