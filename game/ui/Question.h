#pragma once
#include "core/operations/Operation.h"
#include "core/ui/WidgetController.h"
#include "game/ui/DialogsSignals.h"

namespace Kelvra::Pyxa {

class IPyxaUIManager;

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
        if (!this->widget().IsDismissed() && !this->object().isDoomed()) this->widget().dismiss();
        if (this->widgetData().Callback) this->widgetData().Callback(given);
    }
    virtual TAnswer silence() const = 0;
    void onWidgetDismissed(Widget& widget) override { answer(silence()); }

private:
    bool _isAnswered = false;
};

// Shows an alert and ends with the player's answer, or with an error where it can't be shown:
//
//   const auto answer = ask(*_uiManager, {.Message = "Leave your free spins?", .Type = PositiveNegative});
//   co_await answer;
//   if (answer->Result() == AlertActionType::Positive) leave();
std::shared_ptr<Operation<AlertActionType>> ask(IPyxaUIManager& uiManager, ShowAlertArgs alert);

}  // namespace Kelvra::Pyxa
