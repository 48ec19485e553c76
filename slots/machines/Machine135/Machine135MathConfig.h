#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine135 {

// 25 lines of fruits over five reels. Three stars win free spins, in each of which one whole reel is wild.
class Machine135MathConfig : public StandardMathConfig {
public:
    Machine135MathConfig();

    enum ContextId { BASE_CONTEXT_ID, BONUS_1_CONTEXT_ID };  // four more follow, one for each wild reel
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 10, .FreeContext = BONUS_1_CONTEXT_ID};
    const WeightedValues<double> WILD_REELS = weightedNumbers("1:25 2:30 3:30 4:10 5:5");

    const Symbol Z = symbol("Z");
    const Symbol S = symbol("S");
};

// Draws the wild reel of each free spin.
class Machine135EvaluationController : public FreeSpinsEvaluationController<Machine135MathConfig> {
protected:
    void preEvaluate(FreeSpinsEvaluationData& data) override;
    void postEvaluate(FreeSpinsEvaluationData& data) override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine135
