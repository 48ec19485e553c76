/*
 * Makes the evaluation for callers that need no scene. Its class is Machine159's under another
 * name.
 */
#include "slots/machines/Machine172/Machine172EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine172 {

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine172EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine172
