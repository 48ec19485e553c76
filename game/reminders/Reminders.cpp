/*
 * Tells players on their desktop that the daily bonus is ready while the game is out of focus, and
 * asks them beforehand whether they want that. Losing focus starts remind() and the next change of
 * focus stops it. A collected daily bonus starts invite(), which waits for its turn and goes on to
 * offer(); askNow() goes there directly. offer() stores the outcome under WANTED, where
 * areWanted() finds it at the next loss of focus.
 */
#include "game/reminders/Reminders.h"

#include "app/api/IAnalyticsProvider.h"
#include "engine/scene/World.h"
#include "game/bonuses/DailyBonus.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/ui/Guards.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Question.h"
#include "platform/device/DesktopMessages.h"
#include "platform/device/Global.h"
#include "platform/store/LocalDataService.h"

namespace pyxa {
namespace {

constexpr const char* game = "Pyxa Slots";
constexpr const char* WANTED = "kUserSubscribedForNotifications";
// The version is part of this key, so the count starts again with each version, while WANTED is
// shared by them all.
const std::string ASKED = std::string("kUserRequestedForNotifications_") + AppInfo::Version;
constexpr std::int32_t mostOften = 2;

}  // namespace

void Reminders::construct() {
    world().input.add<&Reminders::onInput>(*this);
    _triggeredSignal->addListener<&Reminders::onTriggered>(*this);
}

bool Reminders::areWanted() const {
    return DesktopMessages::arePossible() && _localData->get(WANTED, false);
}

// Most who turn to something else leave the game open behind it, and few minimise it.
void Reminders::onInput(const InputEvent& event) {
    if (event.kind != InputEvent::Kind::Focus) return;
    // Stopping first means that at most one reminder waits, and each loss of focus works out its
    // time anew from secondsLeft().
    _reminder.stop();
    const std::int32_t left = _dailyBonus->secondsLeft();
    // With 7200 seconds left at 14:00 the reminder is due at 16:00. A bonus that is ready already
    // gets none.
    if (!event.on && left > 0 && areWanted()) _reminder = start(remind(Clock::utcNow() + std::chrono::seconds(left)));
}

// The computer may sleep meanwhile.
Routine Reminders::remind(UtcTime due) {
    // Waits for a point in time, not for a span: if it passes during sleep, the first check
    // afterwards finds it reached.
    co_await until([due] { return Clock::utcNow() >= due; });
    co_await DesktopMessages::show(game, "Your Daily Bonus is Ready to Collect! Tap & Play Now!");
}

void Reminders::onTriggered(const DynamicPopupTriggeringArgs& moment) {
    const bool isWheelOver = moment.Trigger == TriggerType::daily_bonus_collect;
    if (!isWheelOver || _asking.isRunning() || !DesktopMessages::arePossible() || areWanted()) return;
    // Counts of 0 and 1 pass. The count is raised in offer(), so an invitation that never gets its
    // turn isn't counted.
    if (_localData->get(ASKED, std::int32_t{0}) < mostOften) _asking = start(invite());
}

// Whoever has gone on to a machine isn't kept from it.
Routine Reminders::invite() {
    const auto suits = [this] {
        return !_firstSteps->areLeft() && _navigation->place().Destination != NavigationState::Slot;
    };
    const auto turn = _guards->waitToInterrupt({"reminders", suits});
    co_await turn;
    co_await offer();
}

// Whoever says yes sees at once what it will look like, or learns that their desktop keeps it from them.
Routine Reminders::offer() {
    using enum AlertDialogType;
    // Counted before the question appears, so it counts whatever the answer is, and also when
    // askNow() led here.
    _localData->set(ASKED, _localData->get(ASKED, std::int32_t{0}) + 1);
    const auto answer = ask(*_uiManager, {.Message = "Shall we tell you when your next daily bonus is ready?",
                                          .Type = PositiveNegative,
                                          .PositiveButtonText = "REMIND ME",
                                          .NegativeButtonText = "NO, THANKS",
                                          .Title = "NEVER MISS A WHEEL"});
    co_await answer;
    // A question that ends in an error is treated like a no.
    const bool isWanted = !answer->isError() && answer->result() == AlertActionType::Positive;
    report("Remind me", isWanted);
    if (!isWanted) co_return;
    const auto message = DesktopMessages::show(game, "This is how we'll tell you about your daily bonus.");
    co_await message;
    // The sample message doubles as a test: if it can't be shown, WANTED becomes false and no
    // reminders are started.
    _localData->set(WANTED, !message->isError());
    _localData->save();
    if (!message->isError()) co_return;
    co_await ask(*_uiManager, {.Message = "Notifications are off. Allow them in your system's settings.",
                               .PositiveButtonText = "GOT IT"});
    report("GOT IT", true);
}

void Reminders::report(const std::string& button, bool isPressed) {
    if (!_analytics) return;
    // 0 is the index of the one button listed, and -1 stands for a popup left without pressing it.
    _analytics->postPopUpEvent({.popup_id = "retrigger_permission_popup",
                                .popup_source = "retrigger_permission",
                                .trigger_id = "auto",
                                .buttons = {button},
                                .pressed = isPressed ? 0 : -1});
}

}  // namespace pyxa
