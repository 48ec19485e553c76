/*
 * Gives the base class what is particular to the hourly coins: picture, description, state and
 * claim. ask() fetches the bonus into _bonus, on which describe() and the ball on the medal
 * depend. book() claims it, gives the content, tells achievements, challenges, popups and
 * analytics, and returns the timer from the server's answer. In both, a failed request posts a
 * fault and ends in a Failure.
 */
#include "game/bonuses/HourlyBonus.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Rewards.h"
#include "slots/services/IAchievementSubsystem.h"
#include "slots/services/IMiniChallengeSubsystem.h"

namespace pyxa {
namespace {

// ask() posts this one with a fixed true, as there is no reply yet to judge. For the other two
// isLost() decides.
constexpr CallFault hourlyLate{"Hourly Bonus Error", CmdErrorCodes::HOURLY_BONUS_TIMEOUT, 0,
                               "Hourly bonus request timeout", ""};
constexpr CallFault hourlyUnknown{
    "Hourly Bonus Error", CmdErrorCodes::HOURLY_BONUS_ERROR, CmdErrorCodes::HOURLY_BONUS_RESULT_NOT_SUCCESS,
    "Hourly bonus loading error: Waiting before retry... ",
    "Hourly bonus loading error(operation.Result.Success!=true): Waiting before retry... "};
constexpr CallFault hourlyUnclaimed{"Hourly Bonus Error", CmdErrorCodes::HOURLY_BONUS_CLAIM_ERROR,
                                    CmdErrorCodes::HOURLY_BONUS_CLAIM_RESULT_NOT_SUCCESS, "Hourly bonus claim error ",
                                    "Hourly bonus claim result error "};
constexpr int longestDrift = 10;  // seconds by which the game's clock may be ahead of the server's

}  // namespace

void HourlyBonus::paint(SceneObject& medal) {
    Skin::addImage(medal, "world/medal", {}, {114, 118}, {{"main", "#0f8a9c"}});
    Skin::addImage(medal, "symbol", {0, 5}, {80, 80}, {{"role", "bag"}, {"main", "#f0a818"}});
    Skin::addImage(medal, "symbol", {0, -4}, {38, 38}, {{"role", "coin"}, {"main", "#f6a010"}});
    // Hidden until ask() knows whether there are balls. ask() uses _ball without a test, so the
    // medal has to be painted before.
    _ball = Skin::addImage(medal, "bingo/ball", {36, 36}, {44, 44}, {{"name", "B"}, {"size", "48"}}).object();
    _ball->setActive(false);
}

bool HourlyBonus::hasBalls() const {
    return _benefits->BingoGame && _bonus.Meta.BingoBallsPerHour > 0;
}

std::string HourlyBonus::describe() const {
    // Without a frequency there is no period to name, so the text stays empty.
    if (_bonus.Frequency == 0) return "";
    using StringUtil::getCount;
    return getCount(_bonus.Meta.CreditsPerHour, "coins") +
           (hasBalls() ? " and " + getCount(_bonus.Meta.BingoBallsPerHour, "bingo balls") : "") + " every " +
           getCount(_bonus.frequencyMinutes(), "minutes");
}

std::shared_ptr<Operation<ClaimBonus::State>> HourlyBonus::ask() {
    const auto reply = _api->ask(calls::getHourlyBonus);
    // Lateness is just reported. The same reply is awaited further, so a slow answer still counts
    // and no second request goes out.
    if (!co_await within(ClaimFaults::lateAfter, reply)) _faults->post(hourlyLate, true, "");
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->post(hourlyUnknown, isLost(*reply), reply->error());
        co_return Failure{"The hourly bonus is unknown: " + reply->error()};
    }
    _bonus = *reply->result().Data;
    _ball->setActive(hasBalls());
    // Both times come from the server's answer, so their difference doesn't depend on the clock of
    // this device.
    co_return State{_bonus.IsReady, _bonus.ReadyAt, _bonus.CurrentTime};
}

std::shared_ptr<Operation<TimerData>> HourlyBonus::book() {
    const auto isExpected = _rewards->expect();
    auto reply = _api->ask(calls::postHourlyBonus);
    co_await reply;
    // Asks again each second while the server finds it too early: if it says so twice, the third
    // request goes out after two seconds. Ten repeats make at most eleven requests, and any other
    // code ends the loop at once.
    for (int i = 0; i < longestDrift && reply->result().Code == ResponseCodes::ErrorHourlyBonusTimeOut; i++) {
        co_await seconds(1);
        reply = _api->ask(calls::postHourlyBonus);
        co_await reply;
    }
    if (reply->isError() || !reply->result().Data) {
        _faults->post(hourlyUnclaimed, isLost(*reply), reply->error());
        co_return Failure{"The hourly bonus isn't booked: " + reply->error()};
    }
    // Refers into the reply, which therefore mustn't be replaced from here on.
    const BonusHourlyClaimResponseData& claimed = *reply->result().Data;
    const Stage& stage = Stage::current();  // at a machine only a dialog brings it, and another button has its corner
    _rewards->give(claimed.DeltaResources, place().active() ? stage.toScreen(*_medal) : stage.size * 0.5F);
    // Signals and analytics come after the test for failure, so a claim that wasn't booked counts
    // for none of them.
    _achievementTrackSignal->dispatch(
        {AchievementID::hourly_bonus, 1, AchievementTrackData::ValueChangeType::Relative});
    _miniChallengeTrackSignal->dispatch({ChallengeType::Hourly_bonus_count, 1});
    _triggeredSignal->dispatch({TriggerType::hourly_bonus_collect});
    if (_analytics) {
        _analytics->postBonusCollect({.TriggerID = _bonusTriggerID, .type = BonusCollectType::HOURLY},
                                     {sum(claimed.DeltaResources, ResourcesKeys::CREDITS),
                                      sum(claimed.DeltaResources, ResourcesKeys::BINGO_BALLS)});
    }
    co_return TimerData(claimed.Timer);
}

}  // namespace pyxa
