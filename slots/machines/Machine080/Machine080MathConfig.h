#pragma once
#include "slots/engine/evaluation/StandardEvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine080 {

// Five lines of sevens and bars. Wilds stand in for them and pay on their own; one on the middle reel pays five times.
class Machine080MathConfig : public StandardMathConfig {
public:
    Machine080MathConfig() : Machine080MathConfig("WILD5X=5", "WILD5X") {}

protected:
    // A machine may have other wilds that multiply: their symbols, and their names alone.
    Machine080MathConfig(const std::string& multipliers, const std::string& names);
};

using Machine080EvaluationController = StandardEvaluationController<SlotEvaluationData, Machine080MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine080
