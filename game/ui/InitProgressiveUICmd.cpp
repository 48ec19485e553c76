/*
 * Presents two widgets one after the other and turns a failure into the command's error status.
 */
#include "game/ui/InitProgressiveUICmd.h"

#include "core/commands/CmdErrorCodes.h"

namespace Kelvra::Pyxa {

Routine InitProgressiveUICmd::ExecAsync() {
    using enum WidgetDisplayOptions;
    co_await present(WidgetName::ViewProgressivesMeters, Additive);
    // Skipped when the first one failed, so that its error remains the command's result.
    if (!Status().IsError()) co_await present(WidgetName::ProgressiveInGame, Additive | StartDeactivated);
}

Routine InitProgressiveUICmd::present(WidgetName name, WidgetDisplayOptions options) {
    // The operation is kept, because its error is read after the wait.
    const auto widget = _uiManager->Present(name, options);
    co_await widget;
    if (widget->IsError()) setErrorStatus(CmdErrorCodes::PRESENT_WIDGET_ERROR, widget->Error());
}

}  // namespace Kelvra::Pyxa
