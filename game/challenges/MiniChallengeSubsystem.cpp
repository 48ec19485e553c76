#include "game/challenges/MiniChallengeSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/TimersManager.h"
#include "app/session/WagerClaimedSignal.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "engine/ui/Stage.h"
#include "game/challenges/MiniChallengeDialog.h"
#include "game/challenges/MiniChallengeUtility.h"
#include "game/inbox/PlayerNotificationSubsystem.h"
#include "game/navigation/Navigation.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/progress/FirstSteps.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/IWagerRequestsSender.h"

namespace pyxa {
namespace {

using enum WidgetDisplayOptions;

constexpr const char *STATUS_ISSUED = "issued", *STATUS_STARTED = "started";
constexpr const char* introduction = "challenge";
constexpr float betweenTries = 10, afterTheEnd = 0.5F;  // seconds
constexpr double patience = 10;

ILog& log() {
    static ILog& log = LogMan::getClassLogger<MiniChallengeSubsystem>();
    return log;
}

}  // namespace

void MiniChallengeSubsystem::construct() {
    _benefitReceivedSignal->addListener<&MiniChallengeSubsystem::onBenefit>(*this);
    _trackSignal->addListener<&MiniChallengeSubsystem::onTrack>(*this);
    _wagerClaimedSignal->addListener<&MiniChallengeSubsystem::onWagerClaimed>(*this);
    _notifications->tellBy(InboxItemType::MiniChallenge,
                           [this](const InboxItem& reward) { start(show({reward, "AUTO"})); });
}

std::string MiniChallengeSubsystem::miniChallengeType() const {
    return isMiniChallengeActive() && countsHere() ? _challenge.Type : "";
}

// Smaller ones don't count, or take far more games to reach an amount.
std::int64_t MiniChallengeSubsystem::askedBet() const {
    if (slotId() != _slotService->getCurrentSlotID() || _type == ChallengeType::Spin_count || isReached()) return 0;
    const bool isNamed = _type == ChallengeType::Spin_above_count && _challenge.Target.size() > 1;
    return isNamed ? _challenge.Target[1] : _challenge.Variables.average_daily_bet;
}

float MiniChallengeSubsystem::progress() const {
    return goal() == 0 ? 0 : static_cast<float>(_challenge.Progress) / static_cast<float>(goal());
}

// A machine that isn't open to the player binds nobody.
std::string MiniChallengeSubsystem::slotId() const {
    const auto& machines = _challenge.ActiveForSlots;
    return !machines.empty() && _worldMap->isAvailable(machines[0]) ? machines[0] : "";
}

bool MiniChallengeSubsystem::countsHere() const {
    const std::string machine = slotId();
    return machine.empty() || machine == _slotService->getCurrentSlotID();
}

std::int32_t MiniChallengeSubsystem::secondsLeft() const {
    return _timer ? _timer->remainingSeconds() : 0;
}

std::int64_t MiniChallengeSubsystem::takeSeenProgress() {
    const auto [id, progress] = std::exchange(_seen, {_challenge.ID, _challenge.Progress});
    return id == _challenge.ID ? std::min(progress, _challenge.Progress) : 0;
}

// A server that doesn't answer is asked again.
std::shared_ptr<Operation<>> MiniChallengeSubsystem::load() {
    const auto challenge = fetch();
    co_await challenge;
    if (!challenge->isError()) co_return Success{};
    if (!_loading.isRunning()) _loading = start(loadLater(betweenTries));
    co_return Failure{challenge->error()};
}

Routine MiniChallengeSubsystem::loadLater(float wait) {
    for (;; wait = betweenTries) {
        co_await seconds(wait);
        co_await until([this] { return !_slotService->isInPlay(); });  // the game may still count for the last one
        const auto challenge = fetch();
        co_await challenge;
        if (!challenge->isError()) co_return;
    }
}

// The server has to know all games before it is asked, and no other comes in between.
std::shared_ptr<Operation<>> MiniChallengeSubsystem::fetch() {
    if (!_benefits->Challenges) co_return Success{};
    co_await until([this] { return !_wagers->hasPendingOrActiveRequests(); });
    const auto hold = _wagers->holdBack();
    const auto reply = _api->ask(calls::getMiniChallenge);
    co_await reply;
    if (reply->isError()) {
        log().w("The mini challenge can't be fetched: {0}", {reply->error()});
        co_return Failure{reply->error()};
    }
    take(reply->result().Data.value_or(MiniChallengeResponseData()));
    co_return Success{};
}

void MiniChallengeSubsystem::take(MiniChallengeResponseData challenge) {
    _challenge = std::move(challenge);
    _type = MiniChallengeUtility::stringToChallengeType(_challenge.Type);
    if (_timer) _timer->OnTimerFinished.clear();
    _timer = nullptr;
    if (isMiniChallengeActive()) {
        const std::int64_t left = std::max<std::int64_t>(0, _challenge.EndTime - _challenge.CurrentTime);
        _timer = _timers->createNewTimer(left, _challenge.EndTime, TimeCheatType::MiniChallenge);
        _timer->OnTimerFinished.add<&MiniChallengeSubsystem::onTimeOver>(*this);
        if (_challenge.Status == STATUS_ISSUED && !_beginning.isRunning()) _beginning = start(begin());
        if (_challenge.Status == STATUS_STARTED && !_guards->hasCome(introduction)) introduceOne();
    }
    setProgress(_challenge.Progress);
}

void MiniChallengeSubsystem::setProgress(std::int64_t progress) {
    _challenge.Progress = std::min(progress, goal());
    _progressChangedSignal->dispatch();
}

// Nothing counts before the server knows that the player has begun. What it refuses to begin is over.
Routine MiniChallengeSubsystem::begin() {
    while (_challenge.Status == STATUS_ISSUED) {
        const std::string id = _challenge.ID;
        const auto reply = _api->ask(calls::postStartMiniChallenge, id);
        co_await reply;
        if (id != _challenge.ID) continue;
        if (!reply->isError()) {
            _challenge.Status = STATUS_STARTED;
            if (_analytics) _analytics->postMissionEvent({.Mission = id, .Start = true});
            introduceOne();
        } else {
            co_await seconds(betweenTries);
            if (!isLost(*reply)) co_await load();
        }
    }
}

// The first new one of each visit. Whoever was told something else when they got their very first one sees it at
// another visit.
void MiniChallengeSubsystem::introduceOne() {
    if (!std::exchange(_isIntroduced, true)) start(introduce());
}

// When the player comes to the lobby and knows their way.
Routine MiniChallengeSubsystem::introduce() {
    const auto suits = [this] {
        return _guards->isInLobby() && _firstSteps->mayMoreFollow() && isMiniChallengeActive() && !_showing.isRunning();
    };
    const auto turn = _guards->waitToInterrupt({introduction, suits});
    co_await turn;
    co_await present({.Trigger = "AUTO"});
}

void MiniChallengeSubsystem::onBenefit(const ReceivedBenefitArgs& benefit) {
    if (benefit.ReceivedBenefit != BenefitType::Challenges) return;
    _areNew = _navigation->current() != nullptr;
    load();
}

void MiniChallengeSubsystem::onTimeOver() {
    setProgress(_challenge.Progress);
    _loading.stop();
    _loading = start(loadLater(afterTheEnd));
}

void MiniChallengeSubsystem::onTrack(const MiniChallengeTrackData& event) {
    const bool counts = event.Type == _type && _challenge.Status == STATUS_STARTED && secondsLeft() > 0 && countsHere();
    if (!counts || isReached()) return;
    setProgress(MiniChallengeUtility::progressAfter(event, _challenge.Progress, _challenge.Target));
    if (isReached()) start(fetchReward());
}

// It is there once the server knows the game that was the last step. A new level that came with that game goes first.
Routine MiniChallengeSubsystem::fetchReward() {
    co_await until([this] { return !_wagers->hasPendingOrActiveRequests(); });
    co_await _notifications->fetchInbox();
}

// While no game is played, its count is the right one. Once it has seen the last step, the reward is in the inbox.
void MiniChallengeSubsystem::onWagerClaimed(const WagerClaimedArgs& args) {
    if (!isMiniChallengeActive() || !args.WagerResponse.Data) return;
    const std::int64_t counted = args.WagerResponse.Data->MCProgress;
    if (!_slotService->isInPlay() && counted != _challenge.Progress) setProgress(counted);
    if (counted >= goal()) _notifications->fetchInbox();
}

void MiniChallengeSubsystem::showCurrentInfoPopUp(std::string trigger) {
    if (!_showing.isRunning()) _showing = start(show({.Trigger = std::move(trigger)}));
}

// One that is done is shown with its reward, which comes by itself: its sign cheers as soon as the last game has begun.
Routine MiniChallengeSubsystem::show(MiniChallengeDialogData data) {
    const auto turn = _guards->waitForTurn("Challenges");
    co_await turn;
    if (!isMiniChallengeActive() && data.Reward) co_await within(patience, load());
    if ((isMiniChallengeActive() && !isReached()) || data.Reward) co_await present(std::move(data));
}

Routine MiniChallengeSubsystem::present(MiniChallengeDialogData data) {
    const auto dialog = _uiManager->present(WidgetName::MCDialogCurrentInfo, Queue | Animated, data);
    co_await dialog;
    if (dialog->isError() && data.Reward) claimReward(*data.Reward, Stage::current().size * 0.5F);
    co_await waitForWidgetDismissed(dialog->result());
}

// A claim that has failed may be booked all the same: the next challenge tells.
std::shared_ptr<Operation<>> MiniChallengeSubsystem::claimReward(InboxItem reward, Vec2 from) {
    const std::string mission = _challenge.ID;
    const std::int64_t score = goal();
    const auto claim = _notifications->claimInboxMessage(std::move(reward), from);
    co_await claim;
    const auto next = load();
    co_await next;
    if (!claim->isError() && _analytics)
        _analytics->postMissionEvent({.Mission = mission, .Completed = true, .Score = score});
    if (claim->isError() || next->isError()) co_return Failure{claim->error() + next->error()};
    co_return Success{};
}

void MiniChallengeSubsystem::goToSpecificSlot() {
    const std::string machine = slotId();
    if (!machine.empty() && machine != _slotService->getCurrentSlotID()) {
        if (_analytics) _analytics->postClickTrackEvent("mini_challenge_redirected_" + machine);
        _navigation->visit(_worldMap->getSlotWorld(machine)->ID, machine, NavigationTrigger::MiniChallenge);
    }
}

}  // namespace pyxa
