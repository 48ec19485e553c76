/*
 * Gives the game one typed method for each server call it declares: plain arguments or a request
 * record go in, and a reply to wait for comes out, since the answer arrives later than the method
 * returns. The configuration has to be asked for first, because it names the host that answers the
 * other calls. Reads that belong to the first batch may be answered from its stored replies
 * instead of a call of their own. Claims and plays change what the server keeps, so their replies
 * bring the new state along.
 */
#pragma once
#include "app/api/AbstractAPI.h"

namespace engine {
// Declared as a struct because the namespace is another one; only getSlotProgress and the batch
// records need it.
struct JsonText;
}

namespace pyxa {

// Declarations are enough here, as the records appear only as template arguments and references.
// Whoever reads a reply's fields has to include the header of its record.
struct AchievementsResponseData;
struct AvailableBonusWheelResponseData;
struct BatchRequestData;
struct BatchResponseData;
struct BingoBallResponseData;
struct BingoGameResponseData;
struct BonusDailyClaimResponseData;
struct BonusDailyResponseData;
struct BonusHourlyClaimResponseData;
struct BonusHourlyResponseData;
struct ClaimGiftResponseData;
struct Config;
struct DynamicPopupActionRequestData;
struct DynamicPopupActionResponseData;
struct DynamicPopupData;
struct EndBingoGameResponseData;
struct FavoriteServerData;
struct FTUEResponseData;
struct GameIconResponseData;
struct GlobalBenefitsData;
struct IAPResponseData;
struct LevelConfigResponseData;
struct LoadingScreenResponseData;
struct MiniGameCurrentResponseData;
struct MiniGameResponseData;
struct MiniGameProgressResponseData;
struct MiniGameStatsResponseData;
struct MiniChallengeResponseData;
struct NeverEndingClaimRequestData;
struct NeverEndingClaimResponseData;
struct NeverEndingResponseData;
struct NextUpliftingDealResponseData;
struct OpenBoxRequestData;
struct OpenBoxResponseData;
struct OrderInitResponseData;
struct OsprelAverageResponseData;
struct PickABoxResponseData;
struct PlaySuperWheelResponseData;
struct ProgressiveData;
struct Resource;
struct ResourceParametersData;
struct ScalingProgressiveData;
struct ScriptedWinsResponseData;
struct SlotsBetsData;
struct StoreResponseData;
struct TimeResponseData;
// Declared under its own name, because the aliases that Bonuses.h gives it, such as
// BonusHourlyReadyResponseData, can't be declared ahead.
struct TimerData;
struct TournamentResponseData;
struct TransactionValidationRequestData;
struct TransactionValidationResponseData;
struct UpliftingDealsResponseData;
struct VipTierRecord;
struct WagerRequestData;
struct WagerResponse;
struct WorldMapResponseData;
struct WorldOpeningResponseData;

// What the server does for the game: all but who the player is and what is kept for them. See the records' headers for
// what a reply holds.
class IServerAPIv2 : public AbstractAPI {
public:
    // Goes to a host of its own and must be answered before other calls, which need the host that
    // the configuration names.
    Reply<Config> getConfig(const std::string& version);  // that asks
    Reply<LoadingScreenResponseData> getLoadingScreen();
    Reply<TimeResponseData> getTime();
    Reply<ResourceParametersData> getResourceAttribute();
    // Its replies are kept by call name and each answers one read. A getDailyBonus made while the
    // batch is on its way waits for it and takes the stored reply; a second one asks the server.
    Reply<BatchResponseData> batch(const BatchRequestData& request);

    Reply<ListOf<Resource>> getResources(const std::vector<std::string>& keys = {});
    PlainReply deleteUser();
    PlainReply changeName(const std::string& name);
    PlainReply changeEmail(const std::string& email);
    Reply<OsprelAverageResponseData> getOsprelAverage();

    Reply<ListOf<VipTierRecord>> getVipTierConfig();
    Reply<AchievementsResponseData> getAchievements();
    Reply<GlobalBenefitsData> getBenefits();
    Reply<WorldOpeningResponseData> postOpenWorld(const std::string& openingId);
    Reply<LevelConfigResponseData> getLevelConfig();

    Reply<WorldMapResponseData> getMapConfig();
    Reply<GameIconResponseData> getGameIconConfig();
    Reply<std::vector<FavoriteServerData>> postAddFavoriteSlot(const std::string& slotId);
    Reply<std::vector<FavoriteServerData>> removeFavoriteSlots(const std::vector<std::string>& slotIds);

    Reply<FTUEResponseData> getFTUE();
    Reply<ListOf<ProgressiveData>> getProgressives(const std::vector<std::string>& keys);
    Reply<ScalingProgressiveData> getScalingProgressive(const std::string& key);
    Reply<SlotsBetsData> getSlotsBets();
    // Handed over as JSON text rather than as a record, so the caller has to read it itself.
    Reply<engine::JsonText> getSlotProgress(const std::string& slotId);
    Reply<ScriptedWinsResponseData> getScriptedWins();
    // Returns the operation with the whole WagerResponse, where the other methods return a Reply
    // or PlainReply.
    std::shared_ptr<Operation<WagerResponse>> postWager(const WagerRequestData& request, const std::string& gameId);

    Reply<BonusHourlyResponseData> getHourlyBonus();
    // The claim itself: the reply holds the new totals, what was added and the next timer.
    // postHourlyBonusReady brings back a timer alone.
    Reply<BonusHourlyClaimResponseData> postHourlyBonus();
    Reply<TimerData> postHourlyBonusReady();
    Reply<BonusDailyResponseData> getDailyBonus();
    Reply<BonusDailyClaimResponseData> postDailyBonus();
    Reply<TimerData> postDailyBonusReady();
    Reply<ListOf<AvailableBonusWheelResponseData>> getAvailableBonusWheel();
    // Adds one super wheel by the defaults of its request record, and playSuperWheel spins one.
    Reply<ListOf<Resource>> postSuperWheel();
    Reply<PlaySuperWheelResponseData> playSuperWheel(const std::string& superWheelKey);
    // Sent with the action "set", so the number replaces the streak's day and isn't added to it.
    PlainReply setDailyStreak(std::int32_t streakDay);
    Reply<TimerData> setDailyStreakStart(std::int32_t seconds);
    Reply<ClaimGiftResponseData> claimGift(const std::string& giftKey);
    // Brings the ranges from which the game works out the growing amount itself, so a counter on
    // screen needs no further calls.
    Reply<NeverEndingResponseData> getNeverEndingConfig();
    // The request carries a checksum over its credits that holds only in the session in which it
    // was made. It isn't sent again after a new login, so the caller has to build another one.
    Reply<NeverEndingClaimResponseData> claimNeverEndingBonus(const NeverEndingClaimRequestData& request);

    Reply<StoreResponseData> getStore();
    Reply<IAPResponseData> getIAPPackages();
    Reply<TransactionValidationResponseData> postTransactionValidation(const TransactionValidationRequestData& request);
    Reply<OrderInitResponseData> orderInit(const std::string& key);
    PlainReply orderCancel(const std::string& orderId);

    Reply<ListOf<DynamicPopupData>> getDynamicPopupConfiguration();
    Reply<DynamicPopupActionResponseData> postDynamicPopup(const std::string& popUpId, const std::string& actionType,
                                                           const DynamicPopupActionRequestData& request);
    Reply<UpliftingDealsResponseData> getUpliftingDealsConfig();
    Reply<NextUpliftingDealResponseData> getNextUpliftingDeal();
    // Answers with the same record as getNextUpliftingDeal, so one handler can take both replies.
    Reply<NextUpliftingDealResponseData> getRewardUpliftingDeal();

    Reply<MiniChallengeResponseData> getMiniChallenge();
    PlainReply startMiniChallenge(const std::string& miniChallengeKey);
    Reply<TournamentResponseData> getTournament();

    Reply<BingoGameResponseData> getBingoGame();
    // The reply already holds the next game, so no getBingoGame is needed after it.
    Reply<EndBingoGameResponseData> endBingoGame();
    // Replies with the step and the matched patterns only. The card and the sequence of balls stay
    // those of the last BingoGameResponseData, whose Step the caller has to bring up to date
    // before it asks for coveredCells.
    Reply<BingoBallResponseData> playBingoBall();
    // Has the same short reply as playBingoBall, so it can't stand in for getBingoGame where the
    // card isn't known yet.
    Reply<BingoBallResponseData> getBingoBallStatus();

    Reply<MiniGameCurrentResponseData> getCurrentMiniGame();
    Reply<MiniGameResponseData> startNewMiniGame();
    Reply<MiniGameResponseData> getNextLevelOfMiniGame();
    Reply<PickABoxResponseData> getPickABox();
    Reply<OpenBoxResponseData> openBox(const OpenBoxRequestData& request);
    Reply<MiniGameProgressResponseData> getMiniGameProgress();
};

}  // namespace pyxa
