/*
 * Puts a button with the number of letters on the map and opens the inbox, either when it is
 * pressed or when a signal asks for it. Two signals feed the button, one with the letters and one
 * with the place the player has moved to, and both end in show, which decides whether it is seen.
 * An inbox asked for by signal first fetches the letters and then waits for its turn.
 */
#include "game/inbox/Inbox.h"

#include "app/session/ContextLayer.h"
#include "app/session/ShellSignals.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/inbox/InboxDialog.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/topbar/SignRow.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;

// The longest that an inbox asked for by signal waits for fresh letters.
constexpr double patience = 10;  // seconds

// An envelope over the map for as long as there are letters.
class InboxButton : public Service {
    void construct() override {
        SceneObject& button = world().addRoot("InboxButton");
        SignRow::in(world()).add(button, Sign::Mail);
        button.place.size = {80, 96};
        button.add<Canvas>(200);
        Skin::addImage(button, "world/medal", {0, 10}, {68, 71}, {{"main", Skin::BLUE}});
        Skin::addImage(button, "icon", {0, 12}, {36, 36}, {{"role", "mail"}});
        SceneObject& pill = Skin::addImage(button, "world/pill", {0, -32}, {74, 27}, {{"main", Skin::RED}}).object();
        _count = Skin::addText(pill, "", {0, 1}, {62, 20}, Skin::plain(14));
        button.add<Button>().clicked.add<&InboxButton::open>(*this);
        // Hidden until a move to the map has finished and there are letters.
        button.setActive(false);
        // Set before the listeners are added, because their handlers use it.
        _button = button;
        _inboxModelUpdateSignal->addListener<&InboxButton::onUpdated>(*this);
        _showInboxSignal->addListener<&InboxButton::onAsked>(*this);
        _navigationMoveFinishedSignal->addListener<&InboxButton::onMoved>(*this);
    }

    void onUpdated(const std::vector<InboxItem>& messages) {
        // Three letters read "3 NEW"; "0 NEW" is never seen, as show hides the button then.
        _count->setText(std::to_string(messages.size()) + " NEW");
        show();
    }
    void onMoved(const WorldNavigationMoveArgs& place) {
        // Arriving anywhere else turns this off and hides the button.
        _isOnMap = place.Destination == NavigationState::Map;
        show();
    }
    void show() { _button->setActive(_isOnMap && !_inbox->items().empty()); }
    void open(Button&) { _uiManager->present(WidgetName::DialogInbox, Stack | Animated); }
    void onAsked() { start(openUnasked()); }

    Routine openUnasked() {
        // How the fetch ended isn't looked at: the condition below goes by what the inbox holds.
        co_await within(patience, _notifications->fetchInbox());
        // Needs both the map and a letter, so an empty inbox isn't opened unasked. The turn is a
        // local and lasts until the routine ends.
        const auto turn =
            _guards->waitToInterrupt({"letters", [this] { return _isOnMap && !_inbox->items().empty(); }});
        co_await turn;
        const auto inbox = _uiManager->present(WidgetName::DialogInbox, Queue | Animated);
        co_await inbox;
        // Keeps the routine, and the turn with it, alive until the player has closed the letters.
        co_await waitForWidgetDismissed(inbox->result());
    }

    Inject<InboxModel> _inbox{this};
    Inject<InboxModelUpdateSignal> _inboxModelUpdateSignal{this};
    Inject<Guards> _guards{this};
    Inject<PyxaUISubsystem> _uiManager{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<PlayerNotificationSubsystem> _notifications{this};
    Inject<ShowInboxSignal> _showInboxSignal{this};

    Ref<SceneObject> _button;
    Ref<Label> _count;
    bool _isOnMap = false;
};

}  // namespace

void addInbox(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<PlayerNotificationSubsystem>();
    layer.add<InboxButton>();
    registerInboxDialog(widgets);
}

}  // namespace pyxa
