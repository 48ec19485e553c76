#pragma once
#include "slots/engine/evaluation/FreeSpins.h"
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots {

// The evaluation of machines on which a rule for the whole window wins free spins. The mathematics name both: the set
// of that rule is FIELD_RULE_SET_ID, and FREE_SPINS tells how the free spins are played.
template <class TMathConfig>
class FreeSpinsEvaluationController : public StandardEvaluationController<FreeSpinsEvaluationData, TMathConfig> {
protected:
    void postEvaluate(FreeSpinsEvaluationData& data) override {
        _freeSpins.advance(data, data.hasRules(TMathConfig::FIELD_RULE_SET_ID));
        StandardEvaluationController<FreeSpinsEvaluationData, TMathConfig>::postEvaluate(data);
    }

private:
    FreeSpins _freeSpins{*this, TMathConfig::FREE_SPINS};
};

}  // namespace Kelvra::Pyxa::Slots
