/*
 * Logs one error line with the widget's name and its error from the argument, then ends at once.
 */
#include "core/commands/BaseGameWidgetErrorHandlerCommand.h"

#include "core/logging/LogMan.h"

namespace pyxa {

void BaseGameWidgetErrorHandlerCommand::startExecution() {
    LogMan::getClassLogger<BaseGameWidgetErrorHandlerCommand>().e(
        "Widget Error in the BaseGameUI. Widget: '{0}', Error: '{1}'", {_args->WidgetName, _args->Error});
}

}  // namespace pyxa
