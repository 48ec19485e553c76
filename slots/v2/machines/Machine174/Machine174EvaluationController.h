#pragma once
#include "slots/v2/engine/evaluation/PickBonusEvaluationControllerV2.h"
#include "slots/v2/machines/Machine174/Machine174MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine174 {

using Machine174EvaluationController = PickBonusEvaluationControllerV2<Machine174MathConfig>;

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine174
