/*
 * Makes this machine's evaluation controller and hands its ownership to the caller.
 */
#include "slots/v2/machines/Machine172/Machine172EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine172 {

std::unique_ptr<EvaluationControllerV2> createEvaluation() {
    return std::make_unique<Machine172EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine172
