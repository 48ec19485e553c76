#pragma once
#include "slots/engine/evaluation/PickBonus.h"
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots {

// The evaluation of machines on which a rule opens a board of hidden prizes. The mathematics name the set of that rule,
// BONUS_RULE_SET_ID, the number of PICKS and the BONUS_PRIZES.
template <class TMathConfig>
class PickBonusEvaluationController : public StandardEvaluationController<PickBonusEvaluationData, TMathConfig> {
public:
    void activateCheat(std::string_view pickAndPrize) override { _bonus.fix(pickAndPrize); }

protected:
    void postEvaluate(PickBonusEvaluationData& data) override {
        if (data.hasRules(TMathConfig::BONUS_RULE_SET_ID)) _bonus.trigger(data, this->Randomizer);
        StandardEvaluationController<PickBonusEvaluationData, TMathConfig>::postEvaluate(data);
    }

private:
    PickBonus _bonus{this->MathConfig.BONUS_PRIZES, TMathConfig::PICKS};
};

}  // namespace Kelvra::Pyxa::Slots
