#pragma once
#include "slots/engine/math/RuleMatcher.h"
#include "slots/engine/math/StandardMathConfig.h"
#include "slots/engine/rules/Spin.h"

namespace pyxa {

// Tries the rules on a window and adds what wins to the spin's result: rule set by rule set, line by line, in the order
// of the rules. Symbols that count wherever they lie may still be found beneath what lines see.
void evaluateRules(const EvaluationContext& context, const Window& window, RuleMatcher::Matches& matches, Spin& spin,
                   const Window* beneath = nullptr);

}  // namespace pyxa
