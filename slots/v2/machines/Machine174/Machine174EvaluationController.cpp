/*
 * Makes this machine's pick-bonus evaluation controller, which the caller then owns.
 */
#include "slots/v2/machines/Machine174/Machine174EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine174 {

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine174EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine174
