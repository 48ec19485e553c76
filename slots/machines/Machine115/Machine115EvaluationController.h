#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine115/Machine115MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine115 {

// Runs the free spins, gives their chilis prizes and pays those that land.
class Machine115EvaluationController
    : public StandardEvaluationController<FreeSpinsEvaluationData, Machine115MathConfig> {
public:
    // Testers fix the prize of all chilis, such as "4"; "rnd" has them drawn again.
    void activateCheat(std::string_view prize) override;

protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
    void evaluate(FreeSpinsEvaluationData& data) override;
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    void AddWinningBonusFactors(FreeSpinsEvaluationData& data);

    FreeSpins _freeSpins{*this, Machine115MathConfig::FREE_SPINS};
    int _nextScattersSymbolIndex = -1;
};

}  // namespace Kelvra::Pyxa::Slots::Machine115
