#pragma once
#include "slots/machines/Machine077/Machine077MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine077 {

// Draws the wilds of free spins, multiplies the ways by them, and counts the spins that scatters win.
class Machine077EvaluationController
    : public StandardEvaluationController<FreeSpinsEvaluationData, Machine077MathConfig> {
public:
    // Testers fix the wilds of all free spins by their name. Any other has them drawn again.
    void activateCheat(std::string_view wild) override;

protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    int getFreeSpinsCount(FreeSpinsEvaluationData& data) const;

    int _nextWildSymbolIndex = -1;
    FreeSpins _freeSpins{*this, Machine077MathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots::Machine077
