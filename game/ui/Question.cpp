/*
 * Shows an alert and ends with the player's choice, or with the dialog's error if it couldn't be
 * shown.
 */
#include "game/ui/Question.h"

#include "game/ui/IPyxaUIManager.h"

namespace Kelvra::Pyxa {

std::shared_ptr<Operation<AlertActionType>> ask(IPyxaUIManager& uiManager, ShowAlertArgs alert) {
    // Shared by the callback and the waiting routine, so it lasts as long as either.
    const auto answer = std::make_shared<std::optional<AlertActionType>>();
    alert.Callback = [answer](AlertActionType given) { *answer = given; };
    const auto dialog = uiManager.Present(WidgetName::DialogAlert, alert.DisplayOptions, alert);
    co_await until([=] { return answer->has_value() || (dialog->IsDone() && dialog->IsError()); });
    if (!*answer) co_return Failure{dialog->Error()};
    co_return **answer;
}

}  // namespace Kelvra::Pyxa
