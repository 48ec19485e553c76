#pragma once
#include "slots/v2/engine/evaluation/SlotEvaluationDataV2.h"
#include "slots/v2/engine/math/StandardMathConfigV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Tries the rules on the window that a spin shows, and adds what wins to the spin's result: rule set by rule set, line
// by line, in the order of the rules.
void evaluateRules(const std::vector<const RuleSetV2*>& ruleSets, Evaluator evaluator, GameEvaluationState state,
                   SlotEvaluationDataV2& data);

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
