/*
 * Runs the sign of a bonus that comes back after a wait. The first move to a place makes sync()
 * ask the server, and waitFor() turns the answer into a countdown or into COLLECT. A click then
 * goes through claim() to book(), whose reply starts the next countdown. Changes of benefits, VIP
 * tier, player or clock ask the server again.
 */
#include "game/bonuses/ClaimBonus.h"

#include "app/api/records/Bonuses.h"
#include "app/session/PlayerSignals.h"
#include "app/session/TimersManager.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/bonuses/Bubble.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/topbar/SignRow.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {
namespace {

constexpr double patience = 8, betweenTries = 3;  // seconds until the player is told; until the server is asked again
constexpr const char* slow = "The casino takes longer than usual. Your coins come as soon as it answers.";

}  // namespace

void ClaimBonus::construct() {
    build();
    _benefitReceivedSignal->addListener<&ClaimBonus::onBenefit>(*this);
    _navigationMoveFinishedSignal->addListener<&ClaimBonus::onMoved>(*this);
    _playerReplacedSignal->addListener<&ClaimBonus::onChanged>(*this);
    _timersManager->OnSetBack.add<&ClaimBonus::onChanged>(*this);
    _vipTierChangedSignal->addListener<&ClaimBonus::onTier>(*this);
}

void ClaimBonus::build() {
    SceneObject& root = world().addRoot(_title);
    root.add<Canvas>(200);
    root.place.size = {190, 96};
    _object = root;
    SignRow::in(world()).add(root, _sign);
    // With 1 the medal stands at x = -55 and the words at 41; with -1 the two sides are swapped.
    const float side = _sign == Sign::Hourly ? 1 : -1;  // the medal stands in the corner
    _medal = Skin::addObject(root, "Medal", {-55 * side, -1}, {114, 118});
    _medal->place.scale = {0.72F, 0.72F, 1};
    paint(*_medal);
    Skin::addText(root, _title, {41 * side, 23}, {112, 22}, Skin::golden(15.5F)).takesPointer = true;
    _button = Skin::addObject(root, "Button", {41 * side, -11}, {112, 42}).add<Image>();
    _text = Skin::addText(_button->object(), "", {0, 2}, {92, 30}, Skin::golden(16.5F));
    root.add<Button>().clicked.add<&ClaimBonus::onClicked>(*this);
    root.setActive(false);
    show("");
    start(beckon(_medal, [this] { return _isReady; }));
}

std::int32_t ClaimBonus::secondsLeft() const {
    return _timer ? _timer->remainingSeconds() : 0;
}

void ClaimBonus::sync() {
    // An older question must not go on beside the new one, or its late answer could overwrite the
    // sign.
    _update.stop();
    _update = start(update());
}

Routine ClaimBonus::update() {
    for (;;) {
        const auto state = ask();
        co_await state;
        // The answer may date from before the booking, so claim() sets the sign itself.
        if (_isClaiming) co_return;  // which will tell
        if (!state->isError()) {
            const State& now = state->result();
            // Both times are the server's, so the wait doesn't depend on the device's clock:
            // 5,000,000 less 1,400,000 is 3,600,000 ms, an hour.
            co_return waitFor(now.IsReady ? 0 : now.ReadyAt - now.Now, now.ReadyAt);
        }
        co_await seconds(betweenTries);
    }
}

std::shared_ptr<Operation<>> ClaimBonus::claim() {
    // _isClaiming is only touched if the bonus is ready, and a second claim ends here while the
    // first is under way.
    if (!_isReady || std::exchange(_isClaiming, true)) co_return Failure{"The bonus isn't ready"};
    show("...");
    const auto claimed = book();
    // Running out of patience only tells the player; the claim itself is still awaited below.
    if (!co_await within(patience, claimed)) _showAlertSignal->dispatch({.Message = slow, .Title = "ONE MOMENT"});
    co_await claimed;
    // Has to come before sync(), because update() gives up while a claim is under way.
    _isClaiming = false;
    if (claimed->isError()) {
        _faults->report(_title, claimed->error());
        sync();
        co_return Failure{claimed->error()};
    }
    const TimerData& next = claimed->result();
    waitFor(next.EndTime - next.StartTime, next.EndTime);
    co_return Success{};
}

void ClaimBonus::waitFor(std::int64_t milliseconds, std::int64_t readyAt) {
    if (_timer) {
        // Without its listeners the old timer can't change the sign any more, whoever else may
        // still hold it.
        _timer->OnTimerElapsed.clear();
        _timer->OnTimerFinished.clear();
        _timer = nullptr;
    }
    // A time of 0 stands for a bonus that was never collected, which isNew() reports.
    _isFirst = readyAt == 0;
    if (milliseconds <= 0) return onFinished();
    _timer = _timersManager->createNewTimer(milliseconds, readyAt, TimeCheatType::None);
    _timer->OnTimerElapsed.add<&ClaimBonus::onElapsed>(*this);
    _timer->OnTimerFinished.add<&ClaimBonus::onFinished>(*this);
    // Shows the time now, without waiting for the first tick.
    onElapsed(_timer->remainingSeconds());
}

void ClaimBonus::show(std::string_view text, bool isReady) {
    // The picture is drawn anew only when readiness changes or there is none yet. Texts without
    // isReady also take readiness away, which locks claim().
    if (std::exchange(_isReady, isReady) != isReady || !_button->picture)
        _button->setPicture(drawPicture("button", {112, 42}, {{"main", isReady ? Skin::GREEN : "#4a2a90"}}));
    _text->setText(text);
}

void ClaimBonus::onElapsed(std::int32_t seconds) {
    char text[16];
    // 3725 seconds become 01:02:05.
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600 % 100, seconds / 60 % 60, seconds % 60);
    show(text);
}

void ClaimBonus::onFinished() {
    _timer = nullptr;
    show("COLLECT", true);
}

void ClaimBonus::onClicked(Button&) {
    if (_isReady) {
        claim();
    } else if (const std::string text = describe(); !_isClaiming && !text.empty()) {
        showBubble(*_object, {0, 100}, text);
    }
}

void ClaimBonus::onMoved(const WorldNavigationMoveArgs& place) {
    _object->setActive(place.Destination != NavigationState::Slot);
    _bonusTriggerID = place.Destination == NavigationState::Map ? "map" : "world";
    // Until this first move, onChanged() asks nothing.
    if (!std::exchange(_isKnown, true)) sync();
}

void ClaimBonus::onChanged() {
    if (_isKnown) sync();
}

}  // namespace pyxa
