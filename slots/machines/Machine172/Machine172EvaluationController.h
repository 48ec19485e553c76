#pragma once
#include "slots/machines/Machine159/Machine159EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine172 {

// The game of Machine159 with another look.
using Machine172MathConfig = Machine159::Machine159MathConfig;
using Machine172EvaluationController = Machine159::Machine159EvaluationController;

}  // namespace Kelvra::Pyxa::Slots::Machine172
