/*
 * Holds what the game and the server tell each other about hourly, daily, wheel, streak, gift and
 * never-ending bonuses. A typical exchange reads a bonus's state first, then claims it, and the
 * claim's reply brings the player's resources and often the timer for the next one. Each record
 * lists its fields in members, under the names used on the wire, and the calls at the end tie a
 * name and method to the records that travel with it. The never-ending bonus differs: the game
 * works out the amount from the server's ranges and sends it back with a checksum.
 */
#pragma once
#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Resources.h"

namespace pyxa {

// A period that the server watches over for a player.
struct TimerData {
    std::string PID;
    std::string KeyName;
    std::int64_t StartTime = 0;
    std::int64_t EndTime = 0;
    std::int64_t Duration = 0;  // seconds

    void members(engine::Members& m) {
        m("PID", PID)("KeyName", KeyName)("StartTime", StartTime)("EndTime", EndTime)("Duration", Duration);
    }
};
using BonusHourlyClaimResponseDataTimer = TimerData;

struct HourlyBonusMetadata {
    std::int64_t CreditsPerHour = 0;
    std::int32_t MaxSavedBonuses = 0;
    std::int64_t BingoBallsPerHour = 0;

    void members(engine::Members& m) {
        m("CreditsPerHour", CreditsPerHour)("MaxSavedBonuses", MaxSavedBonuses)("BingoBallsPerHour", BingoBallsPerHour);
    }
};

struct BonusHourlyResponseData {
    bool IsReady = false;
    std::int64_t ReadyAt = 0;
    // Sent beside ReadyAt so that the wait can be taken from two times of one clock: ReadyAt less
    // CurrentTime, whatever the player's computer shows.
    std::int64_t CurrentTime = 0;
    std::int64_t Frequency = 0;  // seconds
    HourlyBonusMetadata Meta;

    // Drops what is left of a minute: 3600 seconds give 60, 90 give 1 and anything below 60 gives
    // 0.
    std::int64_t frequencyMinutes() const { return Frequency / 60; }

    void members(engine::Members& m) {
        m("IsReady", IsReady)("ReadyAt", ReadyAt)("CurrentTime", CurrentTime)("Frequency", Frequency)("Meta", Meta);
    }
};
using BonusHourlyResponse = Response<BonusHourlyResponseData>;

struct BonusHourlyClaimResponseData {
    // Already contains DeltaResources, so take these as the new totals; adding the delta as well
    // would count the bonus twice.
    std::vector<Resource> Resources;       // the player's totals
    std::vector<Resource> DeltaResources;  // what the bonus has added to them
    BonusHourlyClaimResponseDataTimer Timer;

    void members(engine::Members& m) { m("Resources", Resources)("DeltaResources", DeltaResources)("Timer", Timer); }
};
using BonusHourlyClaimResponse = Response<BonusHourlyClaimResponseData>;

using BonusHourlyReadyResponseData = TimerData;
using BonusHourlyReadyResponse = Response<BonusHourlyReadyResponseData>;

struct WheelSlice {
    std::int64_t Value = 0;  // credits
    std::int32_t Weight = 0;

    void members(engine::Members& m) { m("Value", Value)("Weight", Weight); }
};

struct BonusWheelMetadata {
    std::string KeyName;
    std::vector<WheelSlice> Slices;
    std::int32_t ProgressiveContribution = 0;

    void members(engine::Members& m) {
        m("KeyName", KeyName)("Slices", Slices)("ProgressiveContribution", ProgressiveContribution);
    }
};

struct BonusDailyResponseData {
    bool IsReady = false;
    std::int64_t ReadyAt = 0;
    std::int64_t CurrentTime = 0;
    BonusWheelMetadata Meta;
    // Meta has a field of the same name inside its own object. The two are read separately, and
    // neither fills in for the other.
    std::int32_t ProgressiveContribution = 0;

    void members(engine::Members& m) {
        m("IsReady", IsReady)("ReadyAt", ReadyAt)("CurrentTime", CurrentTime)("Meta", Meta);
        m("ProgressiveContribution", ProgressiveContribution);
    }
};
using BonusDailyResponse = Response<BonusDailyResponseData>;

// What the server has drawn. The claim sends no amount or slice, so the game learns the outcome
// here and a wheel on screen only has to stop at it.
struct BonusDailyClaimResponseWheelResult {
    std::int32_t SliceIndex = 0;
    std::int64_t Value = 0;
    bool Jackpot = false;

    void members(engine::Members& m) { m("SliceIndex", SliceIndex)("Value", Value)("Jackpot", Jackpot); }
};

// Days in a row on which the player has claimed the daily bonus.
struct DailyStreakData {
    std::vector<std::int64_t> Values;  // credits for each day
    // Day 2 is the third day in a row. Nothing here ties it to the length of Values, so compare
    // them before using it as an index.
    std::int32_t Day = 0;              // 0 for the first
    std::int32_t Hours = 0;            // in which the next one has to be claimed
    bool IsAnew = false;               // one was missed

    void members(engine::Members& m) { m("Values", Values)("Day", Day)("Hours", Hours)("IsAnew", IsAnew); }
};

struct PurchasableWheelData {
    std::string PurchasableKey;
    BonusWheelMetadata Wheel;

    void members(engine::Members& m) { m("PurchasableKey", PurchasableKey)("Wheel", Wheel); }
};

struct BonusDailyClaimResponseDataMeta {
    BonusWheelMetadata Wheel;
    BonusDailyClaimResponseWheelResult WheelResult;
    // May be a fraction, unlike the Multiplier of PlaySuperWheelResponseDataMeta, which is whole.
    float Multiplier = 0;  // of the VIP tier
    std::int32_t Addition = 0;
    DailyStreakData Streak;
    // Empty where no wheel is offered; check it before reading the key or the wheel.
    std::optional<PurchasableWheelData> Next;  // a better wheel, for sale

    void members(engine::Members& m) {
        m("Wheel", Wheel)("WheelResult", WheelResult)("Multiplier", Multiplier)("Addition", Addition)("Streak", Streak);
        m("Next", Next);
    }
};

// Built like the hourly claim's reply, with totals, delta and timer, plus Meta for the spin and
// the streak.
struct BonusDailyClaimResponseData {
    std::vector<Resource> Resources;
    std::vector<Resource> DeltaResources;
    BonusHourlyClaimResponseDataTimer Timer;
    BonusDailyClaimResponseDataMeta Meta;

    void members(engine::Members& m) {
        m("Resources", Resources)("DeltaResources", DeltaResources)("Timer", Timer)("Meta", Meta);
    }
};
using BonusDailyClaimResponse = Response<BonusDailyClaimResponseData>;

using BonusDailyReadyResponseData = TimerData;
using BonusDailyReadyResponse = Response<BonusDailyReadyResponseData>;

struct DailyStreakResourceSetRequest {
    // With "set", Value replaces what the server holds, so a sender has only Value to fill in.
    std::string Action = "set";
    std::int32_t Value = 0;

    void members(engine::Members& m) { m("Action", Action)("Value", Value); }
};
using DailyStreakResourceSetResponse = BaseResponseData;

struct DailyStreakSetStartRequest {
    std::int32_t StartTime = 0;  // seconds

    void members(engine::Members& m) { m("StartTime", StartTime); }
};
using DailyStreakSetStartResponseData = TimerData;
using DailyStreakSetStartResponse = Response<DailyStreakSetStartResponseData>;

struct AvailableBonusWheelResponseData {
    BonusWheelMetadata Wheel;
    std::int32_t Amount = 0;

    void members(engine::Members& m) { m("Wheel", Wheel)("Amount", Amount); }
};
using AvailableBonusWheelsResponseData = ListOf<AvailableBonusWheelResponseData>;
using AvailableBonusWheelResponse = Response<AvailableBonusWheelsResponseData>;

// Gives the player one super wheel, for testers.
struct SuperWheelReadyRequest {
    // With "incr", Value is added to what is there: the defaults as they stand give one more
    // wheel.
    std::string Action = "incr";
    std::int32_t Value = 1;

    void members(engine::Members& m) { m("Action", Action)("Value", Value); }
};
using SuperWheelReadyResponseData = ListOf<Resource>;
using SuperWheelReadyResponse = Response<SuperWheelReadyResponseData>;

using MetaWheelResult = BonusDailyClaimResponseWheelResult;

struct PlaySuperWheelResponseDataMeta {
    BonusWheelMetadata Wheel;
    MetaWheelResult WheelResult;
    std::int32_t Multiplier = 0;
    std::int32_t Addition = 0;

    void members(engine::Members& m) {
        m("Wheel", Wheel)("WheelResult", WheelResult)("Multiplier", Multiplier)("Addition", Addition);
    }
};

// Unlike the daily claim's reply it has no timer, so it says nothing of when another play is
// possible.
struct PlaySuperWheelResponseData {
    std::vector<Resource> Resources;
    std::vector<Resource> DeltaResources;
    PlaySuperWheelResponseDataMeta Meta;

    void members(engine::Members& m) { m("Resources", Resources)("DeltaResources", DeltaResources)("Meta", Meta); }
};
using PlaySuperWheelResponse = Response<PlaySuperWheelResponseData>;

// How fast the never-ending bonus grows at some time after the last claim.
struct Range {
    // grownAfter starts counting at From - 1, but never below 1, which keeps the logarithm from
    // dividing by zero. A range from 61 thus starts at 60, just where one that ends at 60 stopped,
    // and no second is lost between them.
    std::int32_t From = 0;  // seconds
    std::int32_t To = 0;    // seconds; open where below 1
    // Coins gained each time the elapsed time grows by a factor of e. From 1 to 60 with 100 gives
    // 100 * ln(60), about 409.4; from 61 on with 50 adds 50 * ln(120 / 60), about 34.7, by second
    // 120. Together that is 444.1, which rounds up to 445.
    std::int64_t Multiplier = 0;

    void members(engine::Members& m) { m("From", From)("To", To)("Multiplier", Multiplier); }
};

struct NeverEndingResponseData {
    std::int64_t LastClaimAt = 0;
    std::int64_t LastTurnOnAt = 0;
    // On the same clock as LastClaimAt, so their difference is the time grown so far when the
    // reply was made.
    std::int64_t ServerTime = 0;
    std::int64_t Initial = 0;  // shown until its tutorial is done
    // Caps the sum before it is rounded. A limit of 0 means no growth at all, not growth without a
    // limit.
    std::int64_t Limit = 0;
    // Their order doesn't change the sum, but ranges that overlap both count for the seconds they
    // share.
    std::vector<Range> Ranges;

    // Gives 0 up to the first second, as no range starts before it. The result depends only on the
    // argument and the fields, so it can be called as often as a counter needs.
    std::int64_t grownAfter(double seconds) const;  // coins

    void members(engine::Members& m) {
        m("LastClaimAt", LastClaimAt)("LastTurnOnAt", LastTurnOnAt)("ServerTime", ServerTime)("Initial", Initial);
        m("Limit", Limit)("Ranges", Ranges);
    }
};
using NeverEndingResponse = Response<NeverEndingResponseData>;

struct NeverEndingClaimRequestData : EncryptedRequestData {
    std::int64_t Credits = 0;

    // The checksum covers the credits as decimal text, 445 as "445", so Credits must have its
    // final value before the request is sealed.
    std::string inputHash() const override { return std::to_string(Credits); }

    void members(engine::Members& m) {
        // This method hides the base's, so without this call the fields of EncryptedRequestData
        // wouldn't be walked and would be missing from the request.
        EncryptedRequestData::members(m);
        m("Credits", Credits);
    }
};

struct NeverEndingClaimResponseData {
    // Comes with LastClaimAt as in NeverEndingResponseData, so the count can start over after a
    // claim without asking for the ranges again.
    std::int64_t ServerTime = 0;
    std::int64_t LastClaimAt = 0;
    std::vector<Resource> Resources;

    void members(engine::Members& m) {
        m("ServerTime", ServerTime)("LastClaimAt", LastClaimAt)("Resources", Resources);
    }
};
using NeverEndingClaimResponse = Response<NeverEndingClaimResponseData>;

struct ClaimGiftResponseData {
    std::vector<Resource> GiftResources;

    void members(engine::Members& m) { m("GiftResources", GiftResources); }
};
using ClaimGiftResponse = Response<ClaimGiftResponseData>;

// How long a token for the operator's other services lasts. The game itself doesn't use them.
using GetJWTTokenResponseData = TimerData;
using GetJWTTokenResponse = Response<GetJWTTokenResponseData>;

namespace calls {
// The batch finds its stored replies by this name, which also stands in BATCHED_CALLS; change both
// together, or the read no longer meets its reply. The same holds for getDailyBonus.
inline constexpr ServerCall<BonusHourlyResponse> getHourlyBonus{"getHourlyBonus"};
inline constexpr ServerCall<BonusHourlyClaimResponse> postHourlyBonus{"postHourlyBonus", "POST"};
inline constexpr ServerCall<BonusHourlyReadyResponse> postHourlyBonusReady{"postHourlyBonusReady", "POST"};
inline constexpr ServerCall<BonusDailyResponse> getDailyBonus{"getDailyBonus"};
inline constexpr ServerCall<BonusDailyClaimResponse> postDailyBonus{"postDailyBonus", "POST"};
inline constexpr ServerCall<BonusDailyReadyResponse> postDailyBonusReady{"postDailyBonusReady", "POST"};
inline constexpr ServerCall<AvailableBonusWheelResponse> getAvailableBonusWheel{"getAvailableBonusWheel"};
inline constexpr ServerCall<SuperWheelReadyResponse, SuperWheelReadyRequest> postSuperWheel{"postSuperWheel", "POST"};
// The name in braces is a variable of the call, filled with the key that the caller passes.
inline constexpr ServerCall<PlaySuperWheelResponse> playSuperWheel{"playSuperWheel", "POST", {"wheel_key"}};
inline constexpr ServerCall<DailyStreakResourceSetResponse, DailyStreakResourceSetRequest> setDailyStreak{
    "setDailyStreak", "POST"};
inline constexpr ServerCall<DailyStreakSetStartResponse, DailyStreakSetStartRequest> setDailyStreakStart{
    "setDailyStreakStart", "POST"};
inline constexpr ServerCall<GetJWTTokenResponse> getGetJWTToken{"getGetJWTToken"};
inline constexpr ServerCall<ClaimGiftResponse> postClaimGift{"postClaimGift", "POST", {"gift_resource_key"}};
// Isn't among the reads of the first batch, so it travels as a call of its own.
inline constexpr ServerCall<NeverEndingResponse> getNeverEndingConfig{"getNeverEndingConfig"};
inline constexpr ServerCall<NeverEndingClaimResponse, NeverEndingClaimRequestData> postNeverEndingClaim{
    "postNeverEndingClaim", "POST"};
}  // namespace calls

}  // namespace pyxa
