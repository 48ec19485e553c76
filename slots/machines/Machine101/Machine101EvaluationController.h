#pragma once
#include "slots/machines/Machine101/Machine101MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine101 {

// Draws how often each wild pays.
class Machine101EvaluationController : public FreeSpinsEvaluationController<Machine101MathConfig> {
public:
    // Testers fix the wild of all spins by its name. Any other has it drawn again.
    void activateCheat(std::string_view wild) override;

protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _nextWildSymbolIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine101
