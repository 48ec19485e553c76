/*
 * Declares two system dialogs, each as a widget that holds references to its controls and a
 * controller that acts on them. Both controllers get their arguments from the request that opened
 * the dialog.
 */
#pragma once
#include "app/ui/DialogsSignals.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/IUIManager.h"
#include "core/ui/WidgetPrefabs.h"

namespace Kelvra::Pyxa {

class ISlotServiceCommon;

// A message with one or two buttons.
class AlertWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<Label> TitleText, MessageText;
    Ref<ButtonWidget> PositiveButton, NegativeButton, ShroudButton;
};

// Both buttons end in answer() and differ just in the action type they pass, so what has to happen
// for either choice belongs there.
class AlertWidgetController : public WidgetController<AlertWidget, ShowAlertArgs> {
    void onCreated() override;
    void accept() { answer(AlertActionType::Positive); }
    void refuse() { answer(AlertActionType::Negative); }
    void onShroudClicked();
    void answer(AlertActionType action);
};

// The server can't be reached. Machines don't go on by themselves meanwhile.
class NoConnectionWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<ButtonWidget> ReconnectButton;
};

class NoConnectionWidgetController : public WidgetController<NoConnectionWidget, ShowNoConnectionArgs> {
    void onCreated() override;
    void onWidgetDismissed(Widget& widget) override;
    void onReconnectClicked();
    void retry();

    Inject<ConnectionRestoredSignal> _connectionRestoredSignal{this};
    // Optional, as the dialog can also appear where no slot service is bound. Check it before use.
    Inject<ISlotServiceCommon> _slotServiceCommon{this, InjectionObligationType::Optional};
};

void registerSystemDialogs(WidgetPrefabs& widgets);

}  // namespace Kelvra::Pyxa
