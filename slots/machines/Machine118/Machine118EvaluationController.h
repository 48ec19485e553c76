#pragma once
#include <array>

#include "slots/engine/evaluation/StandardEvaluationController.h"
#include "slots/machines/Machine118/Machine118MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine118 {

// Runs the free spins, pays the prizes of their reels and raises them.
class Machine118EvaluationController
    : public StandardEvaluationController<FreeSpinsEvaluationData, Machine118MathConfig> {
public:
    // What each reel pays from the next free spin on, in bets.
    const std::array<std::int64_t, 3>& ReelsFactors() const { return _reelsFactors; }

protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override;

private:
    void CalculateFactors(FreeSpinsEvaluationData& data) const;
    void CalculatePrizes(const FreeSpinsEvaluationData& data);

    FreeSpins _freeSpins{*this, Machine118MathConfig::FREE_SPINS};
    std::array<std::int64_t, 3> _reelsFactors{};
};

}  // namespace Kelvra::Pyxa::Slots::Machine118
