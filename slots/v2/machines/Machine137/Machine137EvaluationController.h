#pragma once
#include "slots/v2/machines/Machine137/Machine137MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137 {

// Draws the wild of the middle reel.
class Machine137EvaluationController
    : public StandardEvaluationControllerV2<SlotEvaluationDataV2, Machine137MathConfig> {
public:
    // Testers fix the wild of all spins by its name. Any other has it drawn again.
    void activateCheat(std::string_view wild) override;

protected:
    void preEvaluate(SlotEvaluationDataV2& data) override;

private:
    int _nextWildSymbolIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine137
