#pragma once
#include "slots/machines/Machine137/Machine137MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine137 {

// Draws the wild of the middle reel.
class Machine137EvaluationController
    : public StandardEvaluationController<SlotEvaluationData, Machine137MathConfig> {
public:
    // Testers fix the wild of all spins by its name. Any other has it drawn again.
    void activateCheat(std::string_view wild) override;

protected:
    void preEvaluate(SlotEvaluationData& data) override;

private:
    int _nextWildSymbolIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine137
