#pragma once
#include "slots/engine/evaluation/SlotEvaluationData.h"
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots {

// Tries the rules on the window that a spin shows, and adds what wins to the spin's result: rule set by rule set, line
// by line, in the order of the rules.
void evaluateRules(const std::vector<const RuleSet*>& ruleSets, Evaluator evaluator, GameEvaluationState state,
                   SlotEvaluationData& data);

}  // namespace Kelvra::Pyxa::Slots
