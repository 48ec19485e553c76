/*
 * Pays the hourly and the daily bonus, the wheels, the gifts and the never ending bonus. A claim
 * first checks that the bonus is ready, owned or grown that far, then works out the amount, gives
 * it to call.player and reports it. What must be remembered lies in call.player.bonuses: times in
 * milliseconds, and the day of the streak, counted from 0. The calls for testers change this state
 * or hand out a wheel without a wait.
 */
#include <algorithm>
#include <cmath>

#include "core/utility/MathUtil.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

// The game's countdown may end a moment before the server's.
constexpr std::int64_t CLOCK_TOLERANCE = 5'000;

const VipTierRecord& tierOf(const Call& call) {
    return call.content.players.tierOf(call.player.owned(ResourcesKeys::VIP_POINTS));
}

// Takes seconds but reckons in milliseconds: 3600 seconds end 3,600,000 after now. With 0 the
// timer ends at once, which is how the calls for testers use it.
TimerData timer(const Call& call, const char* key, std::int64_t seconds) {
    return {call.player.profile.ID, key, call.now, call.now + seconds * 1000, seconds};
}

Refusal refuseTesting() {
    return {0, "Only testers may do this"};
}

HourlyBonusMetadata hourlyBonus(const Call& call) {
    const GlobalBenefitsData benefits = benefitsOf(call);
    // Both getHourlyBonus and postHourlyBonus take the amount from here, so what is shown is what
    // is paid. The tier raises the credits but not the balls: a tier bonus of 0.5 makes a factor
    // of 1.5.
    return {MathUtil::multiply(benefits.HourlyBonusAmount, 1 + tierOf(call).HourlyBonus, 1, 3), 1,
            benefits.HourlyBonusBingoBallsAmount};
}

BonusHourlyResponse getHourlyBonus(Call& call) {
    const std::int64_t readyAt = call.player.bonuses.hourlyReadyAt;
    return accept(BonusHourlyResponseData{.IsReady = readyAt <= call.now,
                                          .ReadyAt = readyAt,
                                          .CurrentTime = call.now,
                                          .Frequency = benefitsOf(call).HourlyBonusFrequency,
                                          .Meta = hourlyBonus(call)});
}

BonusHourlyClaimResponse postHourlyBonus(Call& call) {
    std::int64_t& readyAt = call.player.bonuses.hourlyReadyAt;
    if (readyAt > call.now) {
        // A claim up to 5 seconds early is refused as well, only with a code of its own; the daily
        // bonus is paid in that case.
        const bool isSoon = readyAt <= call.now + CLOCK_TOLERANCE;
        return Refusal{isSoon ? ResponseCodes::ErrorHourlyBonusTimeOut : 0, "The bonus isn't ready"};
    }
    const HourlyBonusMetadata bonus = hourlyBonus(call);
    BonusHourlyClaimResponseData data;
    data.DeltaResources = {{ResourcesKeys::CREDITS, bonus.CreditsPerHour},
                           {ResourcesKeys::BINGO_BALLS, bonus.BingoBallsPerHour}};
    data.Timer = timer(call, "hourly_bonus", benefitsOf(call).HourlyBonusFrequency);
    // readyAt refers to the player's state, so this starts the next wait. It counts from the
    // claim, not from when the bonus became ready, so missed hours bring nothing.
    readyAt = data.Timer.EndTime;
    call.player.give(data.DeltaResources);
    data.Resources = call.player.totals();
    advanceGoal(call.player, "hourly_bonus", 1);
    advanceChallenge(call, "hourly_bonus_count", 1);
    return accept(std::move(data));
}

BonusHourlyReadyResponse postHourlyBonusReady(Call& call) {
    if (!call.testing) return refuseTesting();
    call.player.bonuses.hourlyReadyAt = call.now;
    return accept(timer(call, "hourly_bonus", 0));
}

BonusWheelMetadata inWorld(const Call& call, BonusWheelMetadata wheel) {
    // The wheel is a copy, so the content stays as it is. A value of 0 has to stay 0 here, as
    // spinWheel takes it for the jackpot.
    for (WheelSlice& slice : wheel.Slices) slice.Value = server::inWorld(call, slice.Value);
    return wheel;
}

BonusWheelMetadata dailyWheel(const Call& call) {
    const auto& wheels = call.content.bonuses.Wheels;
    const auto wheel = std::ranges::find(wheels, benefitsOf(call).DailyBonusWheel, &BonusWheelMetadata::KeyName);
    // An unknown name gives the first wheel, so the content needs at least one.
    return inWorld(call, wheel == wheels.end() ? wheels.front() : *wheel);
}

BonusWheelMetadata superWheel(const Call& call) {
    // SUPER_WHEEL has to be among the wheels of the content, as there is nothing to fall back on.
    return inWorld(call, *std::ranges::find(call.content.bonuses.Wheels, SUPER_WHEEL, &BonusWheelMetadata::KeyName));
}

std::vector<std::int64_t> streak(const Call& call) {
    std::vector<std::int64_t> days = call.content.bonuses.Streak;
    for (std::int64_t& credits : days) credits = server::inWorld(call, credits);
    return days;
}

// Whoever has come on all days stays in the last week, which pays most.
std::int32_t dayAfter(std::int32_t day, std::int32_t days) {
    // With 30 days, 28 leads to 29 and 29 back to 23, so the last seven repeat. With 5 days, 4
    // leads to 0. The -1 of a player without a streak leads to 0 too.
    return day + 1 < days ? day + 1 : std::max(0, days - 7);
}

// A slice without a value of its own pays the jackpot.
BonusDailyClaimResponseWheelResult spinWheel(Call& call, const BonusWheelMetadata& wheel) {
    const std::size_t slice = spin(wheel.Slices, call.random);
    const bool isJackpot = wheel.Slices[slice].Value == 0;
    return {static_cast<std::int32_t>(slice), isJackpot ? payWheelJackpot(call) : wheel.Slices[slice].Value, isJackpot};
}

BonusDailyResponse getDailyBonus(Call& call) {
    const BonusWheelMetadata wheel = dailyWheel(call);
    return accept(BonusDailyResponseData{.IsReady = call.player.bonuses.dailyReadyAt <= call.now,
                                         .ReadyAt = call.player.bonuses.dailyReadyAt,
                                         .CurrentTime = call.now,
                                         .Meta = wheel,
                                         .ProgressiveContribution = wheel.ProgressiveContribution});
}

BonusDailyClaimResponse postDailyBonus(Call& call) {
    const BonusContent& content = call.content.bonuses;
    BonusState& state = call.player.bonuses;
    if (state.dailyReadyAt > call.now + CLOCK_TOLERANCE) return Refusal{0, "The bonus isn't ready"};
    // Late means more than StreakHours after the bonus was ready. If DailyHours and StreakHours
    // were both 24, the streak would last until 48 hours after the previous claim.
    const bool isLate = state.dailyReadyAt + content.StreakHours * HOUR < call.now;
    // Has to be read before the next line changes streakDay. Whoever was still on day 0 has lost
    // nothing, so no new start is reported.
    const bool isAnew = isLate && state.streakDay > 0;
    state.streakDay = isLate ? 0 : dayAfter(state.streakDay, static_cast<std::int32_t>(content.Streak.size()));

    BonusDailyClaimResponseData data;
    // streakDay is already the new one here, so the day shown is the day paid below. Both calls of
    // dailyWheel must give the same wheel, as WheelResult holds an index into its slices.
    data.Meta = {.Wheel = dailyWheel(call),
                 .WheelResult = spinWheel(call, dailyWheel(call)),
                 .Multiplier = 1 + tierOf(call).DailyBonus,
                 .Streak = {streak(call), state.streakDay, content.DailyHours + content.StreakHours, isAnew}};
    if (call.playMoney) data.Meta.Next = {content.SuperWheelPackage, superWheel(call)};
    // The jackpot is paid as it is. Otherwise the factor is rounded to hundredths, so that
    // 1.2500000001 counts as 1.25; a slice of 10,000 then pays 12,500.
    const double factor = data.Meta.WheelResult.Jackpot ? 1 : std::nearbyint(data.Meta.Multiplier * 100.0) / 100;
    const auto credits = static_cast<std::int64_t>(factor * static_cast<double>(data.Meta.WheelResult.Value));
    const std::int64_t forStreak = data.Meta.Streak.Values[static_cast<std::size_t>(state.streakDay)];
    // The credits for the streak are added after the multiplication, so the tier doesn't raise
    // them.
    data.DeltaResources = {{ResourcesKeys::CREDITS, credits + forStreak}};
    data.Timer = timer(call, "daily_bonus", content.DailyHours * HOUR / 1000);
    state.dailyReadyAt = data.Timer.EndTime;
    call.player.give(data.DeltaResources);
    // Whoever has left the game open since yesterday hasn't logged in today.
    if (const std::int64_t brought = fillPurse(call); brought > 0)
        data.DeltaResources.push_back({ResourcesKeys::PLAY_MONEY, brought});
    // Taken after fillPurse, so that the totals include the play money it brought.
    data.Resources = call.player.totals();
    advanceGoal(call.player, "daily_bonus", 1);
    return accept(std::move(data));
}

BonusDailyReadyResponse postDailyBonusReady(Call& call) {
    if (!call.testing) return refuseTesting();
    call.player.bonuses.dailyReadyAt = call.now;
    return accept(timer(call, "daily_bonus", 0));
}

DailyStreakResourceSetResponse setDailyStreak(Call& call, const DailyStreakResourceSetRequest& request) {
    if (!call.testing) return refuseTesting();
    const auto days = static_cast<std::int32_t>(call.content.bonuses.Streak.size());
    call.player.bonuses.streakDay = std::clamp(request.Value, -1, days - 1);  // -1: none yet
    return Accepted{};
}

DailyStreakSetStartResponse setDailyStreakStart(Call& call, const DailyStreakSetStartRequest&) {
    if (!call.testing) return refuseTesting();
    call.player.bonuses.streakDay = -1;
    return accept(timer(call, "daily_streak", 0));
}

AvailableBonusWheelResponse getAvailableBonusWheel(Call& call) {
    // Cut to 1000 before the cast, so that a huge number of wheels still fits into 32 bits.
    const auto amount =
        static_cast<std::int32_t>(std::min(call.player.owned(ResourcesKeys::WHEEL), std::int64_t{1000}));
    AvailableBonusWheelsResponseData data;
    if (amount > 0) data.Items.push_back({superWheel(call), amount});
    return accept(std::move(data));
}

SuperWheelReadyResponse postSuperWheel(Call& call, const SuperWheelReadyRequest&) {
    if (!call.testing) return refuseTesting();
    return accept(SuperWheelReadyResponseData{{{ResourcesKeys::WHEEL, call.player.give(ResourcesKeys::WHEEL, 1)}}});
}

PlaySuperWheelResponse playSuperWheel(Call& call) {
    const BonusWheelMetadata wheel = superWheel(call);
    if (call.variable("wheel_key") != wheel.KeyName || call.player.owned(ResourcesKeys::WHEEL) < 1) {
        return Refusal{0, "There is no such wheel"};
    }
    call.player.give(ResourcesKeys::WHEEL, -1);
    PlaySuperWheelResponseData data;
    // The tier doesn't count here: the value of the slice is paid unchanged.
    data.Meta = {.Wheel = wheel, .WheelResult = spinWheel(call, wheel), .Multiplier = 1};
    data.DeltaResources = {{ResourcesKeys::CREDITS, data.Meta.WheelResult.Value}};
    call.player.give(data.DeltaResources);
    data.Resources = call.player.totals();
    return accept(std::move(data));
}

GetJWTTokenResponse getGetJWTToken(Call& call) {
    // Gives no token, only how long a session lasts, turned from milliseconds into seconds.
    return accept(timer(call, "session", call.content.players.SessionHours * HOUR / 1000));
}

// Players without bingo have no use for a bag that holds balls alone.
ClaimGiftResponse postClaimGift(Call& call) {
    const std::string& key = call.variable("gift_resource_key");
    const GiftContent* gift = call.content.bonuses.Gifts.find(key);
    // The key comes with the call. As it must name a gift of the content, no other resource can be
    // spent this way.
    if (!gift || call.player.owned(key) < 1) return Refusal{0, "There is no such gift"};
    call.player.give(key, -1);
    const double credits =
        static_cast<double>(gift->From) + call.random.real() * static_cast<double>(gift->To - gift->From);
    ClaimGiftResponseData data;
    // Rounded down to thousands before inWorld: between 10,000 and 20,000, a draw of 0.4567 gives
    // 14,567 and so 14,000.
    data.GiftResources = {{ResourcesKeys::CREDITS, inWorld(call, static_cast<std::int64_t>(credits) / 1000 * 1000)},
                          {ResourcesKeys::BINGO_BALLS, gift->BingoBalls}};
    // To is 0 for a gift without credits. The 120,000 paid instead of its balls are fixed and
    // don't go through inWorld.
    if (gift->To == 0 && !benefitsOf(call).BingoGame) data.GiftResources = {{ResourcesKeys::CREDITS, 120'000}};
    call.player.give(data.GiftResources);
    return accept(std::move(data));
}

NeverEndingResponseData neverEnding(const Call& call) {
    const BonusContent& content = call.content.bonuses;
    std::vector<Range> ranges = content.NeverEndingRanges;
    for (Range& range : ranges) range.Multiplier = inWorld(call, range.Multiplier);
    return {.LastClaimAt = call.player.bonuses.neverEndingAt,
            .LastTurnOnAt = call.player.profile.InstalledAt,
            .ServerTime = call.now,
            .Initial = inWorld(call, content.NeverEndingInitial),
            .Limit = inWorld(call, content.NeverEndingLimit),
            .Ranges = std::move(ranges)};
}

NeverEndingResponse getNeverEndingConfig(Call& call) {
    if (!benefitsOf(call).NeverEndingBonus) return Accepted{};
    return accept(neverEnding(call));
}

NeverEndingClaimResponse postNeverEndingClaim(Call& call, const NeverEndingClaimRequestData& request) {
    std::int64_t& claimedAt = call.player.bonuses.neverEndingAt;
    const auto grown = [&](std::int64_t time) {
        const NeverEndingResponseData bonus = neverEnding(call);
        // A claimedAt of 0 means no claim yet, which is worth Initial however much time has
        // passed.
        return claimedAt == 0 ? bonus.Initial : bonus.grownAfter(static_cast<double>(time - claimedAt) / 1000);
    };
    // Suppose the bonus grows by 100 a second and 10 seconds have passed: 1,600 is refused, as 5
    // seconds more allow 1,500; 1,300 is accepted, but only 1,000 are paid.
    if (request.Credits < 0 || request.Credits > grown(call.now + CLOCK_TOLERANCE) ||
        !benefitsOf(call).NeverEndingBonus) {
        return Refusal{0, "The bonus hasn't grown so far"};
    }
    // The game's count may be ahead of the server's, but it pays nothing.
    const std::int64_t credits = std::min(request.Credits, grown(call.now));
    // Must follow the calls of grown, which read claimedAt. Whoever asks for less than has grown
    // forfeits the rest, as the count starts anew.
    claimedAt = call.now;
    call.player.give(ResourcesKeys::CREDITS, credits);
    return accept(NeverEndingClaimResponseData{call.now, call.now, {{ResourcesKeys::CREDITS, credits}}});
}

}  // namespace

// Only the last entry names a salt and a counter of the shared secrets.
Rules bonusRules() {
    return {{calls::getHourlyBonus, getHourlyBonus},
            {calls::postHourlyBonus, postHourlyBonus},
            {calls::postHourlyBonusReady, postHourlyBonusReady},
            {calls::getDailyBonus, getDailyBonus},
            {calls::postDailyBonus, postDailyBonus},
            {calls::postDailyBonusReady, postDailyBonusReady},
            {calls::setDailyStreak, setDailyStreak},
            {calls::setDailyStreakStart, setDailyStreakStart},
            {calls::getAvailableBonusWheel, getAvailableBonusWheel},
            {calls::postSuperWheel, postSuperWheel},
            {calls::playSuperWheel, playSuperWheel},
            {calls::getGetJWTToken, getGetJWTToken},
            {calls::postClaimGift, postClaimGift},
            {calls::getNeverEndingConfig, getNeverEndingConfig},
            {calls::postNeverEndingClaim, postNeverEndingClaim, &SharedSecrets::NeverEndingSalt,
             &SharedSecrets::NEVER_ENDING_ENCRYPTION_COUNTER}};
}

}  // namespace server
