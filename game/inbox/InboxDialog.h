/*
 * Holds the parts of the inbox dialog: a component per letter, the widget with the references that
 * the controller needs, and the controller that fills them from the InboxModel. A letter passes
 * its press on with itself as the argument, so one handler serves them all.
 */
#pragma once
#include "app/session/InboxModel.h"
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetController.h"
#include "core/ui/WidgetPrefabs.h"

namespace pyxa {

// A letter: what the house writes, what lies in it, and the button that takes it out.
class MessageView : public Component {
public:
    InboxItem Item;
    Ref<ButtonWidget> Collect;
    Event<MessageView&> OnCollectButtonClicked;

    static MessageView& build(SceneObject& letters, const InboxItem& item);

private:
    void onClicked() { OnCollectButtonClicked(*this); }
};

class InboxWidget : public BasicCanvasWidget {
public:
    Ref<Label> Count;
    Ref<SceneObject> Letters;
    Ref<ButtonWidget> Close;
};

class InboxWidgetController : public WidgetController<InboxWidget> {
    void onCreated() override;
    void onInboxModelUpdated(const std::vector<InboxItem>& messages);
    void arrange(float time);
    void onCollect(MessageView& letter);
    Routine collect(Ref<MessageView> letter);

    Inject<InboxModel> _inbox{this};
    Inject<InboxModelUpdateSignal> _inboxModelUpdateSignal{this};
    Inject<class PlayerNotificationSubsystem> _notifications{this};
    Inject<class ClaimFaults> _faults{this};
    // Includes letters whose claim is under way, even when the model has dropped them already.
    std::vector<Ref<MessageView>> _letters;  // from the top
};

void registerInboxDialog(WidgetPrefabs& widgets);

}  // namespace pyxa
