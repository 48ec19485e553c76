/*
 * Keeps asking the server about the tournament while the player is at a machine, and holds the
 * last useful reply, the state and a countdown for others to read. Entering a machine, or
 * receiving the tournament benefit while at one, starts the loop; leaving stops it and clears the
 * state. Each reply sets the state and the timer before listeners are told, so they find both up
 * to date.
 */
#include "game/tournament/TournamentSubsystem.h"

#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/IUnbookedGames.h"
#include "app/session/TimersManager.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

constexpr std::pair<std::string_view, TournamentState> STATES[] = {{"active", TournamentState::Active},
                                                                   {"expired", TournamentState::Expired},
                                                                   {"finished", TournamentState::Finished},
                                                                   {"disabled", TournamentState::Disabled}};

constexpr std::int64_t unknownEnd = 27'000;  // milliseconds
constexpr double longestBooking = 10;        // seconds

ILog& log() {
    static ILog& log = LogMan::getClassLogger<TournamentSubsystem>();
    return log;
}

}  // namespace

void TournamentSubsystem::construct() {
    _benefitReceivedSignal->addListener<&TournamentSubsystem::onBenefit>(*this);
    _slotGameEnteredSignal->addListener<&TournamentSubsystem::onEntered>(*this);
    _slotGameExitSignal->addListener<&TournamentSubsystem::onLeft>(*this);
}

bool TournamentSubsystem::counts() const {
    using enum TournamentState;
    // While the winners are found, take() keeps the data from the active time. Data that itself
    // says "expired" means the player came too late to have been followed.
    return _state == Active || (_state == Expired && _data.State != "expired");
}

// A game counts if it begins in time.
std::string TournamentSubsystem::tournamentId() const {
    // The state may still be Active for a moment after the time is up, until the next reply, so
    // the clock is asked as well.
    return _state == TournamentState::Active && secondsLeft() > 0 ? _data.TournamentID : "";
}

std::int32_t TournamentSubsystem::secondsLeft() const {
    return _timer ? _timer->remainingSeconds() : 0;
}

void TournamentSubsystem::onBenefit(const ReceivedBenefitArgs& benefit) {
    if (benefit.ReceivedBenefit == BenefitType::Tournaments && _slotService->currentSlotGame()) begin();
}

// Machines that are only tried out take no part.
void TournamentSubsystem::begin() {
    if (!_benefits->Tournaments || !_worldMap->isAvailable(_slotService->getCurrentSlotID())) return;
    // Entering and a benefit can both lead here; stopping the earlier loop keeps two from asking
    // side by side.
    _following.stop();
    _following = start(follow());
}

void TournamentSubsystem::onLeft(const SlotGameExitArgs&) {
    _following.stop();
    _state = TournamentState::None;
    OnChanged();
}

// While the reels turn nothing moves beside them. The server has to know the last game before it finds the winners.
Routine TournamentSubsystem::follow() {
    for (;;) {
        co_await until([this] { return !_slotService->isInPlay(); });
        // A booking that hangs holds the question up for ten seconds at most.
        co_await WaitUntilWithTimeout([this] { return !_games->hasPendingOrActiveRequests(); }, longestBooking);
        const auto reply = _api->ask(calls::getTournament);
        co_await reply;
        if (reply->isError()) log().e("The tournament can't be fetched: {0}", {reply->error()});
        take(reply->result().Data.value_or(TournamentResponseData()));
        co_await seconds(untilNextLook());
        // Once the result is known there is nothing to ask until the next tournament begins.
        if (_state == TournamentState::Finished) co_await until([this] { return secondsLeft() == 0; });
    }
}

float TournamentSubsystem::untilNextLook() const {
    return _state == TournamentState::Active ? 3 : _state == TournamentState::Disabled ? 30 : 1;
}

void TournamentSubsystem::take(TournamentResponseData data) {
    const auto* state = std::ranges::find(STATES, data.State, &std::pair<std::string_view, TournamentState>::first);
    // counts() reads _state and _data, so it has to be asked before either changes.
    const bool wasFinished = _state == TournamentState::Finished, hasCounted = counts();
    _state = state == std::end(STATES) ? TournamentState::Disabled : state->second;
    if (_state == TournamentState::Active) countDown(data.CurrentTime, data.EndAt);
    if (_state == TournamentState::Finished) {
        countDown(data.CurrentTime, data.NextAt);
        // Further replies with the same result don't fetch the inbox again.
        if (!wasFinished) _notifications->fetchInbox();  // the prize is there
    }
    const bool isBeingCounted = hasCounted && _state == TournamentState::Expired;  // it tells no places any more
    // The old data keeps the places on show, and counts() recognises the time of counting by its
    // state.
    if (!isBeingCounted) _data = std::move(data);
    OnChanged();
}

void TournamentSubsystem::countDown(std::int64_t from, std::int64_t to) {
    // An end that isn't after the start is taken as unknown: from 1,000,000 the countdown then
    // runs to 1,027,000.
    if (to <= from) to = from + unknownEnd;
    // Replies that name the same end keep the running timer.
    if (std::exchange(_timerEnd, to) != to) _timer = _timers->createNewTimer(to - from, to, TimeCheatType::None);
}

}  // namespace pyxa
