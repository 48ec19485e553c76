#include "slots/engine/win/LinesGroupController.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa::Slots {
namespace {

OperationPtr missing(std::string_view use, const SlotLine& line) {
    static ILog& log = LogMan::getClassLogger<LinesGroupController>();
    log.w("Incorrect line to {0} name: {1}!", {use, line.Name});
    return Operation<>::GetFinalizedOperation();
}

}  // namespace

OperationPtr LinesGroupController::showLine(const SlotLine& line) {
    const auto* view = Lines.find(line.Name);
    return view ? (*view)->show() : missing("show", line);
}

OperationPtr LinesGroupController::hideLine(const SlotLine& line) {
    const auto* view = Lines.find(line.Name);
    return view ? (*view)->hide() : missing("hide", line);
}

std::vector<OperationPtr> LinesGroupController::showLines(const std::vector<const SlotLine*>& lines) {
    std::vector<OperationPtr> operations;
    for (const SlotLine* line : lines) operations.push_back(showLine(*line));
    return operations;
}

std::vector<OperationPtr> LinesGroupController::hideAll() {
    std::vector<OperationPtr> operations;
    for (const auto& [name, view] : Lines) {
        if (view->Shown()) operations.push_back(view->hide());
    }
    return operations;
}

void LinesGroupController::reset() {
    for (const auto& [name, view] : Lines) view->reset();
}

}  // namespace Kelvra::Pyxa::Slots
