/*
 * Asks a player who has wagered often enough for an email address, once they have left a slot
 * machine. Leaving a machine starts a routine, which waits for a fitting moment, presents the
 * shared input dialog and passes a confirmed address to a signal. A stat remembers across sessions
 * that they were asked, while the routine's handle covers the time until that stat is posted.
 */
#include "game/account/EmailPrompt.h"

#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "game/account/InputDialog.h"
#include "game/account/PlayerProfile.h"
#include "game/navigation/Navigation.h"
#include "game/ui/Guards.h"
#include "game/ui/PyxaUISubsystem.h"

namespace pyxa {
namespace {

constexpr std::int64_t enoughGames = 100;

}  // namespace

void EmailPrompt::construct() {
    _slotGameExitSignal->addListener<&EmailPrompt::onMachineLeft>(*this);
}

void EmailPrompt::onMachineLeft(const SlotGameExitArgs&) {
    // The routine may wait long before it posts the stat. Without the look at the handle, leaving
    // a second machine meanwhile would start a second prompt.
    const bool wasAsked = _asking.isRunning() || _stats->getStat(StatsKeys::EMAIL_PROMPT_STATUS) > 0;
    if (!wasAsked && _stats->getStat(StatsKeys::WAGER_COUNT) >= enoughGames) _asking = start(ask());
}

// In the lobby, and not at the next machine. Who has seen it was asked, whatever they answer; who has left an address
// in the settings needn't be.
Routine EmailPrompt::ask() {
    // Handed over as a function, because place and address can change while the prompt waits for
    // its turn.
    const auto suits = [this] {
        return _navigation->place().Destination != NavigationState::Slot && _profile->email().empty();
    };
    const auto turn = _guards->waitToInterrupt({"email", suits});
    co_await turn;
    using enum WidgetDisplayOptions;
    // Takes the signal itself and not the service, as the dialog keeps this function for later.
    const auto post = [signal = _postEmailSignal.get()](const std::string& email) { signal->dispatch({email}); };
    const auto dialog =
        _uiManager->present(WidgetName::InputDialog, Queue | Animated,
                            InputWidgetData{.Title = "STAY IN TOUCH",
                                            .Label = "Your email address, if the casino may write to you",
                                            .IsValid = PlayerProfile::isEmail,
                                            .Refusal = "Please enter a valid email address",
                                            .Confirmed = post});
    co_await dialog;
    // The stat stays unset, so leaving a machine later can try again.
    if (dialog->isError()) co_return;
    _stats->postStat(StatsKeys::EMAIL_PROMPT_STATUS, POSTStatOperation::set, 1);
    // Keeps the handle running until the dialog is closed.
    co_await waitForWidgetDismissed(dialog->result());
}

}  // namespace pyxa
