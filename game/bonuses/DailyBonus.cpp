/*
 * Fills in the daily wheel for ClaimBonus: ask() fetches its state, and book() claims it and
 * starts play(). The server has decided the result before the wheel turns, so play() only shows
 * it, hands over the resources and reports them. showLastPage() then offers the super wheel. Until
 * a countdown runs or a game has ended, onUpdate() holds interruptions back so that the wheel
 * comes first.
 */
#include "game/bonuses/DailyBonus.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/session/PlayerResources.h"
#include "app/session/VipTierConfig.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/operations/WaitUntil.h"
#include "core/ui/Skin.h"
#include "core/utility/MathUtil.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/ClaimFaults.h"
#include "game/bonuses/SuperWheel.h"
#include "game/topbar/VipLook.h"
#include "game/ui/OfferTriggers.h"
#include "game/ui/Rewards.h"
#include "slots/services/IAchievementSubsystem.h"

namespace pyxa {
namespace {

// ask() posts this one as lost in every case, so the half for refusals isn't used.
constexpr CallFault dailyLate{"Daily Bonus Timeout", CmdErrorCodes::DAILY_BONUS_TIMEOUT, 0,
                              "Daily bonus request timeout", ""};
constexpr CallFault dailyUnknown{"Daily Bonus Error", CmdErrorCodes::DAILY_BONUS_ERROR,
                                 CmdErrorCodes::DAILY_BONUS_RESULT_NOT_SUCCESS,
                                 "Daily bonus loading error: Waiting before retry...",
                                 "Daily bonus loading error(operation.Result.Success!=true): Waiting before retry... "};
constexpr CallFault dailyUnclaimed{"Daily Bonus Error", CmdErrorCodes::DAILY_BONUS_CLAIM_ERROR,
                                   CmdErrorCodes::DAILY_BONUS_CLAIM_RESULT_NOT_SUCCESS,
                                   "Daily bonus claim error: ", "Daily bonus claim rezult error: "};

std::int64_t creditsOf(const DailyStreakData& streak) {  // today
    // Day counts from 0: with the values 100, 200 and 300, day 1 brings 200 and day 3 nothing.
    const bool isKnown = streak.Day >= 0 && streak.Day < std::ssize(streak.Values);
    return isKnown ? streak.Values[static_cast<std::size_t>(streak.Day)] : 0;
}

}  // namespace

void DailyBonus::paint(SceneObject& medal) {
    Skin::addImage(medal, "world/medal", {}, {114, 118}, {{"main", "#7a2ae0"}});
    SceneObject& wheel =
        Skin::addImage(medal, "symbol", {0, 3}, {84, 84}, {{"role", "wheel"}, {"main", "#f0a010"}}).object();
    wheel.add<ClipPlayer>("turn: roll 24 loop").startingClip = "turn";
}

void DailyBonus::construct() {
    ClaimBonus::construct();
    _slotGameEndSignal->addListener<&DailyBonus::onGameEnded>(*this);
}

// As long as it isn't known to be turned. Whoever plays first doesn't want it now.
void DailyBonus::onUpdate() {
    // secondsLeft() is also 0 while there is no timer, so the hold starts before the server has
    // answered.
    const bool isLeft = secondsLeft() == 0 && !_hasPlayed;
    if (isLeft && !_comesFirst) _comesFirst = _guards->holdInterruptions();
    if (!isLeft) _comesFirst.reset();
}

// With what the VIP tier makes of it. A wedge without a value of its own is the jackpot's.
std::string DailyBonus::describe() const {
    std::int64_t most = 0;
    bool hasJackpot = false;
    for (const WheelSlice& slice : _bonus.Meta.Slices) {
        most = std::max(most, slice.Value);
        hasJackpot |= slice.Value == 0;
    }
    // Without slices, as before the first answer, there is nothing to promise, and the click shows
    // no bubble.
    if (most == 0) return "";
    if (_vipTiers->isInitialized()) {
        const VipTier tier = _vipTiers->vipTierFromPoints(_resources->getVIPPoints());
        most = MathUtil::multiply(most, _vipTiers->dailyMultiplierFromVipTier(tier), 1, 2);
    }
    return "Spin the wheel each day: up to " + StringUtil::getPriceFormat(most) + " coins" +
           (hasJackpot ? " or the jackpot" : "");
}

std::shared_ptr<Operation<ClaimBonus::State>> DailyBonus::ask() {
    const auto reply = _api->ask(calls::getDailyBonus);
    // Being late is only reported; the reply is still awaited, so one call can post both this and
    // the fault below.
    if (!co_await within(ClaimFaults::lateAfter, reply)) _faults->post(dailyLate, true, "");
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->post(dailyUnknown, isLost(*reply), reply->error());
        co_return Failure{"The daily bonus is unknown: " + reply->error()};
    }
    _bonus = *reply->result().Data;
    // Only the first good answer counts as the start. If the daily wheel is ready then, no extra
    // offer is needed, since play() ends with one.
    const bool isStart = !std::exchange(_hasBegun, true);
    if (isStart && !_bonus.IsReady && _resources->getResource(ResourcesKeys::WHEEL) > 0) start(offerLeftOver());
    co_return State{_bonus.IsReady, _bonus.ReadyAt, _bonus.CurrentTime};
}

std::shared_ptr<Operation<TimerData>> DailyBonus::book() {
    // Kept in a variable so that it lasts until this routine ends. ClaimFaults waits until all
    // rewards are there before it asks what the player has.
    const auto isExpected = _rewards->expect();
    const auto reply = _api->ask(calls::postDailyBonus);
    co_await reply;
    if (reply->isError() || !reply->result().Data) {
        _faults->post(dailyUnclaimed, isLost(*reply), reply->error());
        co_return Failure{"The daily bonus isn't booked: " + reply->error()};
    }
    // Not awaited, so the claim is done once it is booked, and the sign can count down while the
    // wheel still turns.
    play(*reply->result().Data);
    co_return TimerData(reply->result().Data->Timer);
}

// Whatever becomes of the wheel, the player gets what the server has booked.
std::shared_ptr<Operation<>> DailyBonus::play(BonusDailyClaimResponseData claimed) {
    const auto isExpected = _rewards->expect();
    // The wheel asks for its prize as an operation. This one has the answer already and ends at
    // once.
    const auto turn = [prize = prizeOf(claimed)]() -> std::shared_ptr<Operation<WheelPrize>> { co_return prize; };
    const auto wheel = showWheel(*_uiManager, {.Title = "DAILY BONUS",
                                               .Wedges = wedgesOf(claimed.Meta.Wheel.Slices),
                                               .Streak = claimed.Meta.Streak,
                                               .Turn = turn});
    co_await wheel;
    // If the wheel fails, the resources come from the middle of the stage instead of from where
    // the wheel ended.
    _rewards->give(claimed.DeltaResources, wheel->isError() ? Stage::current().size * 0.5F : wheel->result());
    _achievementTrackSignal->dispatch({AchievementID::daily_bonus, 1, AchievementTrackData::ValueChangeType::Relative});
    if (_analytics) {
        // The day's share is reported by itself: of 1,500 credits with 500 for the day, 1,000 go
        // to DAILY and 500 to STREAK_BONUS.
        const std::int64_t streak = creditsOf(claimed.Meta.Streak);
        _analytics->postBonusCollect({.TriggerID = _bonusTriggerID, .type = BonusCollectType::DAILY},
                                     {sum(claimed.DeltaResources, ResourcesKeys::CREDITS) - streak});
        if (streak > 0) _analytics->postBonusCollect({.type = BonusCollectType::STREAK_BONUS}, {streak});
    }
    showLastPage(claimed.Meta.Next);
    co_return Success{};
}

std::shared_ptr<Operation<>> DailyBonus::showLastPage(std::optional<PurchasableWheelData> wheel) {
    // Lasts until the offer is over, so that what the trigger below brings up doesn't cut in.
    const Guard comesFirst = _guards->holdInterruptions();
    _triggeredSignal->dispatch({TriggerType::daily_bonus_collect});
    co_await _superWheel->offer(std::move(wheel));
    co_return Success{};
}

// Whoever has paid for a spin and left before the wheel turned needn't wait for the next day.
Routine DailyBonus::offerLeftOver() {
    co_await until([this] { return !_guards->isStarting(); });
    // Also a variable that lives until the offer has ended.
    const auto turn = _guards->waitForTurn("Super wheel");
    co_await turn;
    co_await _superWheel->offer(std::nullopt);
}

// The VIP tier multiplies what the wheel brings, but no jackpot; the day comes on top.
WheelPrize DailyBonus::prizeOf(const BonusDailyClaimResponseData& claimed) const {
    const BonusDailyClaimResponseDataMeta& meta = claimed.Meta;
    WheelPrize prize{.Wedge = meta.WheelResult.SliceIndex,
                     .Jackpot = meta.WheelResult.Jackpot ? meta.WheelResult.Value : 0,
                     .Lines = {{"wheel", "#f0a010", meta.WheelResult.Jackpot ? "JACKPOT" : "WHEEL",
                                StringUtil::getPriceFormat(meta.WheelResult.Value)}},
                     .Total = sum(claimed.DeltaResources, ResourcesKeys::CREDITS)};
    // Rounded to hundredths, so that 1.4999 reads as 1.5, and 1.004 becomes 1 and gets no line.
    const double factor = std::nearbyint(meta.Multiplier * 100.0) / 100;
    if (factor > 1 && prize.Jackpot == 0 && _vipTiers->isInitialized()) {
        const VipLook& tier = VipLook::of(_vipTiers->vipTierFromPoints(_resources->getVIPPoints()));
        prize.Lines.push_back({tier.role, "", tier.name, "× " + numberText(factor)});
    }
    if (const std::int64_t streak = creditsOf(meta.Streak); streak > 0) {
        // The first day has index 0 but reads DAY 1.
        prize.Lines.push_back({"coin", "#f6a010", "DAY " + std::to_string(meta.Streak.Day + 1),
                               "+ " + StringUtil::getPriceFormat(streak)});
    }
    return prize;
}

}  // namespace pyxa
