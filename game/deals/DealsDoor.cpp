/*
 * Keeps a button on the top bar in step with the running deals and opens their dialog, either when
 * it is pressed or once by itself. The update shows the button and its time, and starts the
 * greeting when it first finds deals running. A press before the greeting's turn makes the
 * greeting needless.
 */
#include "game/deals/DealsDoor.h"

#include "core/ui/Skin.h"
#include "core/utility/TimeUtil.h"
#include "engine/ui/Pictures.h"
#include "game/deals/UpliftingDealsDialog.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/topbar/TopBar.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {

using enum WidgetDisplayOptions;

void DealsDoor::construct() {
    _button = _topBar->addPlace("DEAL", TopBar::AtDeal, {94, 48});
    addPicture(*_button, "button", {{"main", "#e02a18"}});
    Skin::addText(*_button, "DEAL", {0, 9}, {74, 20}, Skin::plain(16.5F));
    _time = Skin::addText(*_button, "", {0, -6}, {74, 16}, Skin::plain(12, 0xffefb0));
    _button->add<Button>().clicked.add<&DealsDoor::onClicked>(*this);
    _button->setActive(false);
}

void DealsDoor::onUpdate() {
    _button->setActive(_deals->isRunning());
    if (!_deals->isRunning()) return;
    _time->setText(TimeUtil::toTimerFormat(std::chrono::seconds(_deals->remainingSeconds())));
    // The exchange gives the old value and sets the flag, so a later chain starts no second
    // greeting.
    if (!std::exchange(_isKnown, true)) start(greet());
}

void DealsDoor::onClicked(Button&) {
    _hasLooked = true;
    _uiManager->present(WidgetName::UpliftingDeals, Stack | Animated, UpliftingDealsWidgetData{.IsManual = true});
}

// Whoever is at a machine has found something better.
Routine DealsDoor::greet() {
    // Handed over as a condition, since all of this may change while the greeting waits for its
    // turn.
    const auto suits = [this] {
        return !_hasLooked && _firstSteps->mayMoreFollow() &&
               _navigation->place().Destination != NavigationState::Slot && _deals->isRunning();
    };
    const auto turn = _guards->waitToInterrupt({"deals", suits, Interruption::Offer});
    co_await turn;
    const auto dialog =
        _uiManager->present(WidgetName::UpliftingDeals, Queue | Animated, UpliftingDealsWidgetData{.IsManual = false});
    co_await dialog;
    // The turn stays in scope until the dialog has gone.
    co_await waitForWidgetDismissed(dialog->result());
}

}  // namespace pyxa
