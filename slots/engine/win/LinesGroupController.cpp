/*
 * Passes calls on to the pay lines, found by name. A name without a view costs a warning and
 * yields a finished operation, so showLines returns one operation for each line asked for, in the
 * same order.
 */
#include "slots/engine/win/LinesGroupController.h"

#include "core/logging/LogMan.h"

namespace pyxa {

OperationPtr LinesGroupController::showLine(const SlotLine& line) {
    if (const auto* view = Lines.find(line.Name)) return (*view)->show();
    LogMan::getClassLogger<LinesGroupController>().w("There is no line {0} to be shown", {line.Name});
    return Operation<>::getFinalizedOperation();
}

std::vector<OperationPtr> LinesGroupController::showLines(const std::vector<const SlotLine*>& lines) {
    std::vector<OperationPtr> operations;
    for (const SlotLine* line : lines) operations.push_back(showLine(*line));
    return operations;
}

std::vector<OperationPtr> LinesGroupController::hideAll() {
    std::vector<OperationPtr> operations;
    for (const auto& [name, view] : Lines) {
        // Calling hide on a hidden line would log a warning for each of them.
        if (view->shown()) operations.push_back(view->hide());
    }
    return operations;
}

void LinesGroupController::reset() {
    for (const auto& [name, view] : Lines) view->reset();
}

}  // namespace pyxa
