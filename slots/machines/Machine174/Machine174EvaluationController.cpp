/*
 * Makes the evaluation for callers that need no scene, with lines and picks together.
 */
#include "slots/machines/Machine174/Machine174EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine174 {

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine174EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine174
