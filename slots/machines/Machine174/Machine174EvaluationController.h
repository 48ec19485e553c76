#pragma once
#include "slots/engine/evaluation/PickBonusEvaluationController.h"
#include "slots/machines/Machine174/Machine174MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine174 {

using Machine174EvaluationController = PickBonusEvaluationController<Machine174MathConfig>;

}  // namespace Kelvra::Pyxa::Slots::Machine174
