#pragma once
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"
#include "slots/v2/machines/Machine115/Machine115MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine115 {

// Runs the free spins, gives their chilis prizes and pays those that land.
class Machine115EvaluationController
    : public StandardEvaluationControllerV2<FreeSpinsEvaluationData, Machine115MathConfig> {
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

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine115
