/*
 * Keeps the player's current mini challenge in step with the server and shows its dialog. A
 * fetched challenge goes through take, which sets the timer and has the server start what was only
 * issued; the end of the time fetches the next one. In between, track events raise the local
 * progress and claimed wagers correct it, and both ask for the inbox once the goal is reached. The
 * reward comes back as an inbox item, which opens the dialog, and claiming it loads the following
 * challenge.
 */
#include "game/challenges/MCSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPIv2.h"
#include "app/api/records/Progression.h"
#include "app/session/TimersManager.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "engine/ui/Stage.h"
#include "game/challenges/MCDialog.h"
#include "game/challenges/MCUtility.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/navigation/Navigation.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/FirstSteps.h"
#include "game/ui/IPyxaUIManager.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"

namespace Kelvra::Pyxa {
namespace {

using enum WidgetDisplayOptions;

constexpr const char *STATUS_ISSUED = "issued", *STATUS_STARTED = "started";
constexpr float betweenTries = 10, afterTheEnd = 0.5F;  // seconds
constexpr double patience = 10;

ILog& log() {
    static ILog& log = LogMan::getClassLogger<MCSubsystem>();
    return log;
}

}  // namespace

void MCSubsystem::Construct() {
    _benefitReceivedSignal->addListener<&MCSubsystem::onBenefit>(*this);
    _navigationMoveFinishedSignal->addListener<&MCSubsystem::onMoved>(*this);
    _trackSignal->addListener<&MCSubsystem::onTrack>(*this);
    _wagerClaimedSignal->addListener<&MCSubsystem::onWagerClaimed>(*this);
    // A reward that arrives in the inbox opens the dialog by itself, with the item as its data.
    _notifications->tellBy(InboxItemType::MiniChallenge, [this](const InboxItem& reward) { start(show({reward})); });
}

std::string MCSubsystem::MCType() const {
    return IsMiniChallengeActive() && countsHere() ? _challenge.Type : "";
}

float MCSubsystem::Progress() const {
    return Goal() == 0 ? 0 : static_cast<float>(_challenge.Progress) / static_cast<float>(Goal());
}

// A machine that isn't open to the player binds nobody.
std::string MCSubsystem::SlotId() const {
    const auto& machines = _challenge.ActiveForSlots;
    // Only the first machine of the list is looked at. An empty result means that the task counts
    // everywhere.
    return !machines.empty() && _worldMap->isAvailable(machines[0]) ? machines[0] : "";
}

bool MCSubsystem::countsHere() const {
    const std::string machine = SlotId();
    return machine.empty() || machine == _slotService->getCurrentSlotID();
}

std::int32_t MCSubsystem::SecondsLeft() const {
    return _timer ? _timer->RemainingSeconds() : 0;
}

std::int64_t MCSubsystem::takeSeenProgress() {
    // Notes the present state as seen and returns the one noted before. Seen at 3 and now at 7, it
    // gives 3, and 7 the next time; another challenge starts at 0. The smaller value is taken
    // because a correction may have lowered the progress since.
    const auto [id, progress] = std::exchange(_seen, {_challenge.ID, _challenge.Progress});
    return id == _challenge.ID ? std::min(progress, _challenge.Progress) : 0;
}

// A server that doesn't answer is asked again.
std::shared_ptr<Operation<>> MCSubsystem::Load() {
    const auto challenge = fetch();
    co_await challenge;
    if (!challenge->IsError()) co_return Success{};
    // The caller learns of the failure at once, while the retries go on in the background, never
    // more than one series at a time.
    if (!_loading.isRunning()) _loading = start(loadLater(betweenTries));
    co_return Failure{challenge->Error()};
}

Routine MCSubsystem::loadLater(float wait) {
    // Only the first wait is the caller's, such as half a second after the end of a challenge; the
    // later ones last 10 seconds.
    for (;; wait = betweenTries) {
        co_await seconds(wait);
        const auto challenge = fetch();
        co_await challenge;
        if (!challenge->IsError()) co_return;
    }
}

// The server has to know all games before it is asked, and no other comes in between.
std::shared_ptr<Operation<>> MCSubsystem::fetch() {
    // Without the benefit nothing is asked and the challenge stays as it is, yet this counts as a
    // success, so no retries begin.
    if (!_benefits->Challenges) co_return Success{};
    co_await until([this] { return !_wagers->HasPendingOrActiveRequests(); });
    // Taken right after the wait, with no suspension in between in which a new wager could slip
    // in. It lasts until this routine ends, on failure as well.
    const auto hold = _wagers->holdBack();
    const auto reply = _api->GetMiniChallenge();
    co_await reply;
    if (const std::string failure = failureOf(*reply); !failure.empty()) {
        log().w("The mini challenge can't be fetched: {0}", {failure});
        co_return Failure{failure};
    }
    // An answer without data replaces the old challenge with an empty one.
    take(reply->Result().Data.value_or(MiniChallengeResponseData()));
    co_return Success{};
}

void MCSubsystem::take(MiniChallengeResponseData challenge) {
    _challenge = std::move(challenge);
    _type = MCUtility::StringToChallengeType(_challenge.Type);
    // The timer of the former challenge must not report its end any more, or it would set off
    // another fetch.
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (IsMiniChallengeActive()) {
        // Measured by the server's own clock: an end at 1000 and a current time of 940 leave 60
        // seconds, and an end in the past leaves 0.
        const std::int64_t left = std::max<std::int64_t>(0, _challenge.EndTime - _challenge.CurrentTime);
        _timer = _timers->CreateNewTimer(left, _challenge.EndTime, TimeCheatType::MiniChallenge);
        _timer->OnTimerFinished.add<&MCSubsystem::onTimeOver>(*this);
        // A beginning that still runs takes care of the new challenge itself, as its loop looks at
        // the status again.
        if (_challenge.Status == STATUS_ISSUED && !_beginning.isRunning()) _beginning = start(begin());
    }
    setProgress(_challenge.Progress);
}

void MCSubsystem::setProgress(std::int64_t progress) {
    // The last step may overshoot: 17 of 15 becomes 15. The signal goes out even if the number is
    // the same, which onTimeOver relies on to tell listeners that the time is up.
    _challenge.Progress = std::min(progress, Goal());
    _progressChangedSignal->dispatch();
}

// Nothing counts before the server knows that the player has begun. What it refuses to begin is over.
Routine MCSubsystem::begin() {
    while (_challenge.Status == STATUS_ISSUED) {
        // Copied, because a fetch may put another challenge in place while the reply is awaited.
        // That reply then says nothing about the new one, and the loop starts over.
        const std::string id = _challenge.ID;
        const auto reply = _api->StartMiniChallenge(id);
        co_await reply;
        if (id != _challenge.ID) continue;
        if (failureOf(*reply).empty()) {
            _challenge.Status = STATUS_STARTED;
            if (_analytics) _analytics->postMissionEvent({.Mission = id, .Start = true});
            if (!std::exchange(_isIntroduced, true)) start(introduce());
        } else {
            co_await seconds(betweenTries);
            // With no proper reply the same challenge is tried again after the pause; with a
            // refusal a new one is fetched.
            if (!reply->IsError()) co_await Load();
        }
    }
}

// The first new one of each visit is shown when the player comes to the lobby and knows their way.
Routine MCSubsystem::introduce() {
    const auto turn = _guards->waitToInterrupt(Interruption::Challenge, [this] {
        return _isInLobby && _firstSteps->MayMoreFollow() && IsMiniChallengeActive() && !_showing.isRunning();
    });
    // The turn is held until this routine ends, and thus until the dialog has been dismissed.
    co_await turn;
    co_await present({.IsIntroduction = true});
}

void MCSubsystem::onBenefit(const ReceivedBenefitArgs& benefit) {
    if (benefit.ReceivedBenefit == BenefitType::Challenges) Load();
}

void MCSubsystem::onMoved(const WFNavigationMoveArgs& place) {
    _isInLobby = place.Destination != NavigationState::Slot;
}

void MCSubsystem::onTimeOver() {
    setProgress(_challenge.Progress);
    // Retries that are still running are replaced, so that two series don't ask side by side.
    _loading.stop();
    _loading = start(loadLater(afterTheEnd));
}

void MCSubsystem::onTrack(const MCTrackData& event) {
    const bool counts = event.Type == _type && _challenge.Status == STATUS_STARTED && SecondsLeft() > 0 && countsHere();
    // Steps after the goal are dropped, so this way the inbox is asked once per challenge.
    if (!counts || isReached()) return;
    setProgress(MCUtility::progressAfter(event, _challenge.Progress, _challenge.Target));
    if (isReached()) _notifications->FetchInbox();
}

// While no game is played, its count is the right one. Once it has seen the last step, the reward is in the inbox.
void MCSubsystem::onWagerClaimed(const WagerClaimedArgs& args) {
    if (!IsMiniChallengeActive() || !args.WagerResponse.Data) return;
    const std::int64_t counted = args.WagerResponse.Data->MCProgress;
    // During a game the local count stays, even if the server's differs.
    if (!_slotService->IsInPlay() && counted != _challenge.Progress) setProgress(counted);
    if (counted >= Goal()) _notifications->FetchInbox();
}

void MCSubsystem::ShowCurrentInfoPopUp() {
    if (!_showing.isRunning()) _showing = start(show(MCDialogData()));
}

Routine MCSubsystem::show(MCDialogData data) {
    const auto turn = _guards->waitForTurn("Challenges");
    co_await turn;
    // A reward may arrive when no challenge is active. The next one then gets 10 seconds to load,
    // after which the reward is shown regardless; without a reward and a challenge nothing opens.
    if (!IsMiniChallengeActive() && data.Reward) co_await within(patience, Load());
    if (IsMiniChallengeActive() || data.Reward) co_await present(std::move(data));
}

Routine MCSubsystem::present(MCDialogData data) {
    const auto dialog = _uiManager->Present(WidgetName::MCDialogCurrentInfo, Queue | Animated, data);
    co_await dialog;
    // If the dialog can't open, nobody can press its button, so the reward is claimed here, from
    // the middle of the stage.
    if (dialog->IsError() && data.Reward) ClaimReward(*data.Reward, Stage::current().size * 0.5F);
    co_await WaitForWidgetDismissed(dialog->Result());
}

// A claim that has failed may be booked all the same: the next challenge tells.
std::shared_ptr<Operation<>> MCSubsystem::ClaimReward(InboxItem reward, Vec2 from) {
    // Both are noted before the claim, since Load puts the next challenge in their place.
    const std::string mission = _challenge.ID;
    const std::int64_t score = Goal();
    const auto claim = _notifications->ClaimInboxMessage(std::move(reward), from);
    co_await claim;
    const auto next = Load();
    co_await next;
    if (!claim->IsError() && _analytics)
        _analytics->postMissionEvent({.Mission = mission, .Completed = true, .Score = score});
    // A booked claim still counts as failed if the next challenge couldn't be loaded.
    if (claim->IsError() || next->IsError()) co_return Failure{claim->Error() + next->Error()};
    co_return Success{};
}

void MCSubsystem::GoToSpecificSlot() {
    const std::string machine = SlotId();
    if (!machine.empty() && machine != _slotService->getCurrentSlotID()) {
        if (_analytics) _analytics->postClickTrackEvent("mini_challenge_redirected_" + machine);
        _navigation->goTo(NavigationState::Slot, machine);
    }
}

}  // namespace Kelvra::Pyxa
