#pragma once
#include "slots/engine/evaluation/FreeSpinsEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine140 {

// One line of sevens, bars and cherries. Each wild triples its win. Three FG win free spins on shorter reels.
class Machine140MathConfig : public StandardMathConfig {
public:
    Machine140MathConfig();

    enum ContextId { BASE_GAME_CONTEXT_ID, BONUS_GAME_CONTEXT_ID };
    enum RuleSetId { LINE_RULE_SET_ID, FIELD_RULE_SET_ID };
    static constexpr FreeSpins::Rules FREE_SPINS{.Count = 5, .FreeContext = BONUS_GAME_CONTEXT_ID};

    const Symbol FG = symbol("FG");
};

// Holds back the last reel when the first two show an FG.
class Machine140EvaluationController : public FreeSpinsEvaluationController<Machine140MathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override {
        data.anticipate(2, MathConfig.FG);
        FreeSpinsEvaluationController::postEvaluate(data);
    }
};

}  // namespace Kelvra::Pyxa::Slots::Machine140
