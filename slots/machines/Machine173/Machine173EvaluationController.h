#pragma once
#include "slots/machines/Machine173/Machine173MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine173 {

// Draws the medal of each free spin.
class Machine173EvaluationController : public FreeSpinsEvaluationController<Machine173MathConfig> {
public:
    // Testers fix the medal of all free spins; "rnd" has it drawn again.
    void activateCheat(std::string_view medal) override;

protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int _nextReelSetIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine173
