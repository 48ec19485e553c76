#pragma once
#include "core/operations/Operation.h"
#include "core/ui/WidgetController.h"
#include "game/ui/DialogsSignals.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {

// The controller of a dialog that wants an answer. Whoever asked hears exactly one through the Callback of the dialog's
// data: the first that the player gives, or that of somebody who leaves without a word.
//
//   class GiftController : public QuestionController<GiftWidget, GiftData, bool> {
//       void onCreated() override { widget().Collect->OnClick.add<&GiftController::collect>(*this); }
//       void collect() { answer(true); }
//       bool silence() const override { return false; }
//   };
template <class TWidget, class TData, class TAnswer>
class QuestionController : public WidgetController<TWidget, TData> {
protected:
    void answer(TAnswer given) {
        if (std::exchange(_isAnswered, true)) return;
        if (!this->widget().isDismissed() && !this->object().isDoomed()) this->widget().dismiss();
        if (this->widgetData().Callback) this->widgetData().Callback(given);
    }
    virtual TAnswer silence() const = 0;
    void onWidgetDismissed(Widget& widget) override { answer(silence()); }

private:
    bool _isAnswered = false;
};

// Shows such a dialog and ends with its answer, or with an error where it can't be shown.
template <class TAnswer, class TData>
std::shared_ptr<Operation<TAnswer>> ask(PyxaUISubsystem& uiManager, WidgetName name, WidgetDisplayOptions options,
                                        TData data) {
    const auto answer = std::make_shared<std::optional<TAnswer>>();
    data.Callback = [answer](TAnswer given) { *answer = given; };
    const auto dialog = uiManager.present(name, options, std::move(data));
    co_await until([=] { return answer->has_value() || (dialog->isDone() && dialog->isError()); });
    if (!*answer) co_return Failure{dialog->error()};
    co_return **answer;
}

// The same with an alert:
//
//   const auto answer = ask(*_uiManager, {.Message = "Leave your free spins?", .Type = PositiveNegative});
//   co_await answer;
//   if (answer->result() == AlertActionType::Positive) leave();
inline std::shared_ptr<Operation<AlertActionType>> ask(PyxaUISubsystem& uiManager, ShowAlertArgs alert) {
    const WidgetDisplayOptions options = alert.DisplayOptions;
    return ask<AlertActionType>(uiManager, WidgetName::DialogAlert, options, std::move(alert));
}

}  // namespace pyxa
