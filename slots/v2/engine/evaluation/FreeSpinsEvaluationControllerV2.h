#pragma once
#include "slots/v2/engine/evaluation/FreeSpins.h"
#include "slots/v2/engine/evaluation/StandardEvaluationControllerV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The evaluation of machines on which a rule for the whole window wins free spins. The mathematics name both: the set
// of that rule is FIELD_RULE_SET_ID, and FREE_SPINS tells how the free spins are played.
template <class TMathConfig>
class FreeSpinsEvaluationControllerV2 : public StandardEvaluationControllerV2<FreeSpinsEvaluationData, TMathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override {
        _freeSpins.advance(data, data.hasRules(TMathConfig::FIELD_RULE_SET_ID));
        StandardEvaluationControllerV2<FreeSpinsEvaluationData, TMathConfig>::postEvaluate(data);
    }

private:
    FreeSpins _freeSpins{*this, TMathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
