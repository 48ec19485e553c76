#pragma once
#include "slots/v2/engine/evaluation/PickBonus.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The evaluation of machines on which a rule opens a board of hidden prizes. The mathematics name the set of that rule,
// BONUS_RULE_SET_ID, the number of PICKS and the BONUS_PRIZES.
template <class TMathConfig>
class PickBonusEvaluationControllerV2 : public StandardEvaluationControllerV2<PickBonusEvaluationData, TMathConfig> {
public:
    void activateCheat(std::string_view pickAndPrize) override { _bonus.fix(pickAndPrize); }

protected:
    void postEvaluate(PickBonusEvaluationData& data) override {
        if (data.hasRules(TMathConfig::BONUS_RULE_SET_ID)) _bonus.trigger(data, this->Randomizer);
        StandardEvaluationControllerV2<PickBonusEvaluationData, TMathConfig>::postEvaluate(data);
    }

private:
    PickBonus _bonus{this->MathConfig.BONUS_PRIZES, TMathConfig::PICKS};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
