/*
 * Finds pay line views by name and shows or hides them. Showing and hiding hand back operations to
 * wait for, from hideAll only for lines that were shown, while reset goes to all views and gives
 * nothing to wait for.
 */
#include "slots/v2/engine/win/LinesGroupControllerV2.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

OperationPtr missing(std::string_view use, const SlotLineV2& line) {
    static ILog& log = LogMan::getClassLogger<LinesGroupControllerV2>();
    log.w("Incorrect line to {0} name: {1}!", {use, line.Name});
    // Already finished, so a caller that waits for this line goes on instead of hanging.
    return Operation<>::GetFinalizedOperation();
}

}  // namespace

OperationPtr LinesGroupControllerV2::showLine(const SlotLineV2& line) {
    const auto* view = Lines.find(line.Name);
    return view ? (*view)->show() : missing("show", line);
}

OperationPtr LinesGroupControllerV2::hideLine(const SlotLineV2& line) {
    const auto* view = Lines.find(line.Name);
    return view ? (*view)->hide() : missing("hide", line);
}

std::vector<OperationPtr> LinesGroupControllerV2::showLines(const std::vector<const SlotLineV2*>& lines) {
    std::vector<OperationPtr> operations;
    // Gives one operation for each entry, in the same order, unknown lines included; the pointers
    // must not be null.
    for (const SlotLineV2* line : lines) operations.push_back(showLine(*line));
    return operations;
}

std::vector<OperationPtr> LinesGroupControllerV2::hideAll() {
    std::vector<OperationPtr> operations;
    for (const auto& [name, view] : Lines) {
        if (view->Shown()) operations.push_back(view->hide());
    }
    return operations;
}

void LinesGroupControllerV2::reset() {
    for (const auto& [name, view] : Lines) view->reset();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
