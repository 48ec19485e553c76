/*
 * Declares the system dialogs: each widget holds references that its builder fills, and its
 * controller reads the arguments and reacts to presses. The alert's controller sends its result
 * through answer(); the other one closes by retry(), after a press or on ConnectionRestoredSignal.
 */
#pragma once
#include "core/signals/FrameworkSignals.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/UISubsystem.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Image.h"
#include "game/ui/Guards.h"
#include "game/ui/Question.h"

namespace pyxa {

// A message with one or two buttons.
class AlertWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    // The controller's onCreated() relies on all of these, so a builder has to set each one.
    Ref<Label> TitleText, MessageText;
    Ref<Image> Symbol;
    Ref<ButtonWidget> PositiveButton, NegativeButton, ShroudButton;
};

class AlertWidgetController : public QuestionController<AlertWidget, ShowAlertArgs, AlertActionType> {
    void onCreated() override;
    void accept() { answer(AlertActionType::Positive); }
    void refuse() { answer(AlertActionType::Negative); }
    void onShroudClicked();
    AlertActionType silence() const override;  // that of its last button
};

// The server can't be reached. Machines don't go on by themselves meanwhile.
class NoConnectionWidget : public BasicCanvasWidget, public ISystemDialog {
public:
    Ref<ButtonWidget> ReconnectButton, ShroudButton;
};

class NoConnectionWidgetController : public WidgetController<NoConnectionWidget, ShowNoConnectionArgs> {
    void onCreated() override;
    void onReconnectClicked();
    void onShroudClicked();
    void retry();

    Inject<ConnectionRestoredSignal> _connectionRestoredSignal{this};
    Inject<Guards> _guards{this};
    // Holds auto spin back from onCreated() on, so it has to outlast that method.
    Guard _machine;
};

void registerSystemDialogs(WidgetPrefabs& widgets);

}  // namespace pyxa
