/*
 * Lists the server's calls in two constant tables and writes out the address of each. A row holds
 * the name, the method, how to make a fresh record for the reply and for the body, and the
 * variables of the address. Callers take a table from serverCallsV1() or serverCallsV2() and ask a
 * row for its path() or endpoint(). The rows hold functions and not records, so a record comes
 * into being only when such a function is called.
 */
#include "app/api/records/ServerCalls.h"

#include "app/api/records/Batch.h"
#include "app/api/records/Bingo.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Challenges.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/Inbox.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/Login.h"
#include "app/api/records/MiniGame.h"
#include "app/api/records/Offers.h"
#include "app/api/records/Player.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Resources.h"
#include "app/api/records/Slots.h"
#include "app/api/records/Store.h"
#include "app/api/records/Wager.h"

namespace pyxa {
namespace {

// Its address fits into a constexpr table, which a shared pointer to a finished record would not.
// Each call makes a new record, so two users never share one.
template <class T>
AnyRecord make() {
    auto record = std::make_shared<T>();
    // The record and its field leave together, so whoever keeps the result keeps the record alive
    // as well.
    return {record, engine::Field::of(*record)};
}

// A row can stop early, but it can't skip: where variables follow and there is no body, nullptr
// fills the gap, and where only the flag follows, "" stands for no variables. The query of
// getStats is told in a comment and not in the row, so endpoint() gives its address without it.
constexpr ServerCall v1[] = {
    {"login", "POST", make<LoginResponse>, make<LoginRequestData>, "", true},
    {"postLinkLogin", "POST", make<POSTLinkLoginResponse>, make<LoginRequestData>},
    {"getPlayerData", "GET", make<PlayerResponse>},
    {"getInboxMessages", "GET", make<InboxResponse>},
    {"postClaimInbox", "POST", make<ClaimInboxResponse>, nullptr, "itemid"},
    {"postResource", "POST", make<ResourceSetValueResponse>, make<ResourceSetValueRequestData>, "PARAMS"},
    {"getStats", "GET", make<StatsResponse>},  // some of them: ?stat_keys=a,b
    {"postStat", "POST", make<StatsSetValueResponse>, make<StatsValueChangeRequestData>, "stat_key"},
    {"postEmail", "POST", make<POSTEmailResponse>, make<POSTEmailRequestData>},
    {"postIconIndex", "POST", make<POSTIconIndexResponse>, make<POSTIconIndexRequestData>},
    {"rewardToken", "POST", make<LinkRewardResponse>, make<LinkRewardRequestData>, "token"},
    {"scriptedSpinIndex", "POST", make<ScriptedSpinIndexResponse>, make<ScriptedSpinIndexRequestData>},
};

// Nothing in a row or in its path tells this table from the first one; only the function that
// hands it out does. Two variables of one call stand in one text with a space between them, as in
// "dp_id dp_action".
constexpr ServerCall v2[] = {
    {"getConfig", "GET", make<ConfigResponse>, nullptr, "", true},
    {"getLoadingScreen", "GET", make<LoadingScreenResponse>, nullptr, "", true},
    {"getTime", "GET", make<TimeResponse>},
    {"getResourceParameters", "GET", make<ResourceParametersResponse>},
    {"batch", "POST", make<BatchResponse>, make<BatchRequestData>},

    {"getResources", "GET", make<ResourcesResponse>},  // some of them: ?keys=credits,wheel
    {"deleteUser", "DELETE", make<DeleteUserResponse>},
    {"postChangeName", "POST", make<ChangeNameResponse>, make<ChangeNameRequest>},
    {"postChangeEmail", "POST", make<ChangeMailResponse>, make<ChangeEmailRequest>},
    {"getOsprelAverage", "GET", make<OsprelAverageResponse>},

    {"getVipTierConfig", "GET", make<VipTierConfigResponse>},
    {"getAchievements", "GET", make<AchievementsResponse>},
    {"getBenefits", "GET", make<BenefitsResponse>},
    {"openWorld", "POST", make<WorldOpeningResponse>},
    {"getLevelConfig", "GET", make<LevelConfigResponse>},

    {"getMapConfig", "GET", make<WorldMapResponse>},
    {"getGameIconConfig", "GET", make<GameIconResponse>},
    {"addFavoriteSlot", "POST", make<FavoriteSlotsResponse>, nullptr, "SlotID"},
    {"removeFavoriteSlots", "DELETE", make<FavoriteSlotsResponse>, nullptr, "ids"},

    {"getFTUE", "GET", make<FTUEResponse>},
    {"getProgressives", "GET", make<ProgressiveResponse>, nullptr, "keys"},
    {"getScalingProgressive", "GET", make<ScalingProgressiveResponse>, nullptr, "progKey"},
    {"getSlotsBets", "GET", make<SlotsBetsResponse>},
    {"getSlotProgress", "GET", make<GetSlotProgressResponse>, nullptr, "SlotID"},
    {"postSlotProgress", "POST", make<PostSlotProgressResponse>, make<PostSlotProgressRequestData>, "SlotID"},
    {"getScriptedWins", "GET", make<ScriptedWinsResponse>},
    {"postWager", "POST", make<WagerResponse>, make<WagerRequestData>},

    {"getHourlyBonus", "GET", make<BonusHourlyResponse>},
    {"postHourlyBonus", "POST", make<BonusHourlyClaimResponse>},
    {"postHourlyBonusReady", "POST", make<BonusHourlyReadyResponse>},
    {"getDailyBonus", "GET", make<BonusDailyResponse>},
    {"postDailyBonus", "POST", make<BonusDailyClaimResponse>},
    {"postDailyBonusReady", "POST", make<BonusDailyReadyResponse>},
    {"getAvailableBonusWheel", "GET", make<AvailableBonusWheelResponse>},
    {"postSuperWheel", "POST", make<SuperWheelReadyResponse>, make<SuperWheelReadyRequest>},
    {"playSuperWheel", "POST", make<PlaySuperWheelResponse>, nullptr, "wheel_key"},
    {"setDailyStreak", "POST", make<DailyStreakResourceSetResponse>, make<DailyStreakResourceSetRequest>},
    {"setDailyStreakStart", "POST", make<DailyStreakSetStartResponse>, make<DailyStreakSetStartRequest>},
    {"getGetJWTToken", "GET", make<GetJWTTokenResponse>},
    {"postClaimGift", "POST", make<ClaimGiftResponse>, nullptr, "gift_resource_key"},
    {"getNeverEndingConfig", "GET", make<NeverEndingResponse>},
    {"postNeverEndingClaim", "POST", make<NeverEndingClaimResponse>, make<NeverEndingClaimRequestData>},

    {"getStore", "GET", make<StoreResponse>},
    {"getIAPPackages", "GET", make<IAPResponse>},
    {"postTransactionValidation", "POST", make<TransactionValidationResponse>, make<TransactionValidationRequestData>},
    {"OrderInit", "POST", make<OrderInitResponse>, make<OrderInitRequest>},
    {"OrderCancel", "DELETE", make<OrderCancelResponse>, nullptr, "OrderID"},

    {"getDPConfig", "GET", make<DynamicPopupResponse>},
    {"dynamic-popups", "POST", make<DynamicPopupActionResponse>, make<DynamicPopupActionRequestData>,
     "dp_id dp_action"},
    {"getUpliftingDealsConfig", "GET", make<UpliftingDealsResponse>},
    {"postNextUpliftingDeal", "POST", make<NextUpliftingDealResponse>},
    {"postNextUpliftingDealAfterFree", "POST", make<NextUpliftingDealResponse>},

    {"getMiniChallenge", "GET", make<MiniChallengeResponse>},
    {"postStartMiniChallenge", "POST", make<StartMiniChallengeResponse>, nullptr, "mini_challenge_key"},
    {"getTournament", "GET", make<TournamentResponse>},

    {"getBingoGame", "GET", make<GetBingoGameResponse>},
    {"postBingoGame", "POST", make<EndBingoGameResponse>},
    {"postBingoBall", "POST", make<BingoBallResponse>},
    {"getBingoBall", "GET", make<BingoBallResponse>},

    {"getMiniGame", "GET", make<MiniGameCurrentResponse>},
    {"postMiniGame", "POST", make<MiniGameResponse>},
    {"postMiniGameNextLevel", "POST", make<MiniGameResponse>},
    {"getMiniGameStats", "GET", make<MiniGameStatsResponse>},
    {"getPickABox", "GET", make<PickABoxResponse>},
    {"postPickABox", "POST", make<OpenBoxResponse>, make<OpenBoxRequestData>},
    {"getMiniGameProgress", "GET", make<MiniGameProgressResponse>},
};

}  // namespace

// Name is a view and can't be added to a literal, so it becomes a string first.
std::string ServerCall::path() const {
    return "/api/" + std::string(Name);
}

// Gives a pattern and not a finished address: host and variables stay as names in braces for
// someone else to fill in. "dynamic-popups" becomes
// "{HOST}/api/dynamic-popups?dp_id={dp_id}&dp_action={dp_action}", and a call without variables
// ends after its name. The method isn't part of it.
std::string ServerCall::endpoint() const {
    // The configuration is asked of another host: it names the one that answers everything else.
    std::string endpoint = (Name == "getConfig" ? "{CFG_SRV_HOST}" : "{HOST}") + path();
    // The first variable is set off by a question mark, the later ones by an ampersand.
    char separator = '?';
    // Eats the text from the front, one name each time round. With no variables the body never
    // runs, and no question mark is added.
    for (std::string_view rest = Variables; !rest.empty();) {
        // For the last name find() gives npos, and substr() then takes all that is left. Names
        // must be parted by exactly one space, as a second one would count as a variable without a
        // name.
        std::string variable(rest.substr(0, rest.find(' ')));
        // Drops the name and the space behind it. The last name has no space, and removing more
        // than is there would be undefined, hence the min: of the 15 characters in "dp_id
        // dp_action" first 6 go, then 9 and not 10.
        rest.remove_prefix(std::min(rest.size(), variable.size() + 1));
        // The sum starts with a char and a std::string, which makes a string. A char added to a
        // literal would move a pointer instead, so variable has to come second.
        endpoint += separator + variable + "={" + variable + "}";
        separator = '&';
    }
    return endpoint;
}

// The span only refers to the table, which lasts as long as the program, so the caller can keep it
// and has nothing to free.
std::span<const ServerCall> serverCallsV1() {
    return v1;
}

// The rows come in the order in which they are written above.
std::span<const ServerCall> serverCallsV2() {
    return v2;
}

}  // namespace pyxa
