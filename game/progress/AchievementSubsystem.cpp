/*
 * Counts the player's progress towards the goals of the next world between two answers of the
 * server. sync replaces the goals with the server's, while tracked progress is queued by onTrack
 * and applied by onUpdate once goals are there and no game is in play. apply changes one goal and
 * raises the signals for a reached goal, for the overall count and for completion. The queue, the
 * goals and _isConfigured are the state that these steps share.
 */
#include "game/progress/AchievementSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"
#include "slots/services/ISlotServiceCommon.h"

namespace pyxa {
namespace {

ILog& logger() {
    static ILog& log = LogMan::getClassLogger<AchievementSubsystem>();
    return log;
}

// What can't be half done.
bool isDiscrete(AchievementID id) {
    using enum AchievementID;
    return id == level || id == vip_level || id == fb_connect;
}

}  // namespace

float WorldAchievementModel::reached() const {
    // This comes first also because a goal with target 0 and nothing counted is complete, and must
    // not reach the division below. Otherwise 30 of 120 gives 25.
    if (isComplete()) return 100;
    if (isDiscrete(ID)) return 0;
    return static_cast<float>(CurrentValue) * 100 / static_cast<float>(TargetValue);
}

// The next game may end a run of wins.
float WorldAchievementModel::progress() const {
    // With 3 of 5 wins in a row this is 0, though reached gives 60; the fifth win makes it 100.
    return ID == AchievementID::consecutive_wins && !isComplete() ? 0 : reached();
}

std::string WorldAchievementModel::getAchievementText() const {
    static constexpr std::array TIERS = {"Sapphire", "Ruby", "Emerald", "Diamond", "Black Diamond"};
    const std::string number = std::to_string(TargetValue), amount = StringUtil::getFormattedCredits(TargetValue);
    // A target of 1 gives "1 Spin", a target of 3 "3 Spins". The ending is passed in because some
    // words take more than an s.
    const auto count = [&](const std::string& one, const char* many) {
        return amount + " " + (TargetValue == 1 ? one : one + many);
    };
    switch (ID) {
        case AchievementID::level:
            return "Reach Level " + number;
        case AchievementID::vip_level:
            // The target is an index into TIERS, and clamping keeps it inside: 7 gives the last
            // tier, a negative number the first.
            return std::string("Reach ") + TIERS[std::clamp<std::int64_t>(TargetValue, 0, 4)] + " VIP Level ";
        case AchievementID::total_bets:
            return "Bet Total of " + amount + " Credits";
        case AchievementID::spins:
            return "Complete " + count("Spin", "s");
        case AchievementID::win_amount:
            return "Win " + amount + " Credits";
        case AchievementID::tournament_wins:
            return "Win " + count("Tournament", "s");
        case AchievementID::challenges:
            return "Complete " + count("Challenge", "s");
        case AchievementID::hourly_bonus:
            return "Claim " + count("Hourly Bonus", "es");
        case AchievementID::daily_bonus:
            return "Claim " + count("Daily Bonus", "es");
        case AchievementID::consecutive_wins:
            return "Win " + count("Time", "s in a Row");
        case AchievementID::fb_connect:
            return "Log in to an Account";
        case AchievementID::total_purchases:
            return "Make " + count("Purchase", "s");
        case AchievementID::playing_slots:
            return "Play " + count("Different Slot", "s");
        case AchievementID::progressive_jackpots:
            return "Win " + count("Progressive Jackpot", "s");
        case AchievementID::None:
            break;
    }
    return "";
}

void AchievementSubsystem::construct() {
    _trackSignal->addListener<&AchievementSubsystem::onTrack>(*this);
}

std::shared_ptr<Operation<>> AchievementSubsystem::sync() {
    _waiting.clear();  // the server knows of it already
    const auto reply = _api->ask(calls::getAchievements);
    co_await reply;
    if (!reply->isError()) {
        // A successful reply without data counts as an empty list of goals, which never raises the
        // completion signal.
        setCurrentAchievements(reply->result().Data.value_or(AchievementsResponseData()));
        co_return Success{};
    }
    // After a failure the goals and played slots stay as they were, and the caller gets the error.
    logger().e("The goals of the next world can't be fetched: {0}", {reply->error()});
    // This service is injected as optional, so it may be absent.
    if (_analytics) {
        _analytics->postErrorEvent({.ErrorType = EventErrorType::GameError,
                                    .ErrorCode = CmdErrorCodes::GET_ACHIEVEMENTS_ERROR,
                                    .ErrorTitle = "Sync achievements FAILED error: " + reply->error()});
    }
    co_return Failure{reply->error()};
}

void AchievementSubsystem::setCurrentAchievements(const AchievementsResponseData& achievements) {
    // Until the first list arrives, onUpdate leaves progress in the queue, because apply would
    // drop it for want of a goal.
    _isConfigured = true;
    _goals.clear();
    for (const AchievementData& data : achievements.Items) {
        const auto id = engine::enumValue<AchievementID>(data.Type);
        if (!id || *id == AchievementID::None) {
            // An unknown goal is left out entirely, so it doesn't count in the total either.
            logger().e("There is no goal \"{0}\"", {data.Type});
        } else {
            _goals.push_back({*id, data.Target, data.Value});
        }
    }
    _playedSlots = {achievements.PlayedSlots.begin(), achievements.PlayedSlots.end()};
    // The server may send goals that are all reached already, so completion is checked here as
    // well as in apply.
    checkAllAchievementsComplete();
}

// What a game has brought counts when the game is over, in the order in which it came.
void AchievementSubsystem::onUpdate() {
    while (!_waiting.empty() && _isConfigured && !_slotService->isInPlay()) {
        // Copied, because pop_front destroys the element. It leaves the queue before apply raises
        // signals, and the condition is read anew each round, so progress added by a listener is
        // taken in the same update.
        const AchievementTrackData progress = _waiting.front();
        _waiting.pop_front();
        apply(progress);
    }
}

// A goal once reached stays reached.
void AchievementSubsystem::apply(const AchievementTrackData& progress) {
    const auto goal = std::ranges::find(_goals, progress.ID, &WorldAchievementModel::ID);
    // Progress for a goal that isn't in the list is dropped.
    if (goal == _goals.end() || goal->isComplete()) return;
    const bool isRelative = progress.ChangeType == AchievementTrackData::ValueChangeType::Relative;
    // Relative progress is added, other progress replaces the value, and neither passes the
    // target. At 45 of 50, a relative 10 gives 50, while an absolute 30 gives 30.
    goal->CurrentValue = std::min(progress.Value + (isRelative ? goal->CurrentValue : 0), goal->TargetValue);
    // Reached goals return above, so each is announced only when it crosses its target.
    if (goal->isComplete()) _stateChangedSignal->dispatch(WorldAchievementModel(*goal));
    checkAllAchievementsComplete();
}

void AchievementSubsystem::checkAllAchievementsComplete() {
    const auto total = static_cast<std::int32_t>(_goals.size()), complete = completedAchievements();
    // A fraction of whole goals: 2 reached out of 4 give 0.5, however far the other two are. It is
    // sent after each applied change, even if the count stays the same.
    _progressUpdateSignal->dispatch(
        {total, complete, total == 0 ? 0 : static_cast<float>(complete) / static_cast<float>(total)});
    // An empty list has 0 of 0 reached and would otherwise pass for complete.
    if (total > 0 && complete == total) _completeSignal->dispatch();
}

std::int32_t AchievementSubsystem::completedAchievements() const {
    return static_cast<std::int32_t>(std::ranges::count_if(_goals, &WorldAchievementModel::isComplete));
}

float AchievementSubsystem::currentAchievementsProgress() const {
    float sum = 0;
    for (const WorldAchievementModel& goal : _goals) sum += goal.progress();
    // The mean of the goals' percentages, so started goals count here: 100, 50 and 0 give 50. An
    // empty list gives 0 instead of a division by zero.
    return _goals.empty() ? 0 : std::clamp(sum / static_cast<float>(_goals.size()), 0.0F, 100.0F);
}

}  // namespace pyxa
