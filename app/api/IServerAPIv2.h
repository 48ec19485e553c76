#pragma once
#include "app/api/AbstractAPI.h"

namespace engine {
struct JsonText;
}

namespace Kelvra::Pyxa {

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
struct DPActionRequestData;
struct DPActionResponseData;
struct DPData;
struct EndBingoGameResponseData;
struct FSServerData;
struct FTUEResponseData;
struct GameIconResponseData;
struct GlobalBenefitsData;
struct IAPResponseData;
struct LevelConfigResponseData;
struct LoadingScreenResponseData;
struct MGCurrentResponseData;
struct MGGameResponseData;
struct MGProgressResponseData;
struct MGStatsResponseData;
struct MiniChallengeResponseData;
struct NeverEndingClaimRequestData;
struct NeverEndingClaimResponseData;
struct NeverEndingResponseData;
struct NextUpliftingDealResponceData;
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
    Reply<Config> GetConfig(const std::string& version);  // that asks
    Reply<LoadingScreenResponseData> GetLoadingScreen();
    Reply<TimeResponseData> GetTime();
    Reply<ResourceParametersData> GetResourceAttribute();
    Reply<BatchResponseData> Batch(const BatchRequestData& request);

    Reply<ListOf<Resource>> GetResources(const std::vector<std::string>& keys = {});
    PlainReply DeleteUser();
    PlainReply ChangeName(const std::string& name);
    PlainReply ChangeEmail(const std::string& email);
    Reply<OsprelAverageResponseData> GetOsprelAverage();

    Reply<ListOf<VipTierRecord>> GetVipTierConfig();
    Reply<AchievementsResponseData> GetAchievements();
    Reply<GlobalBenefitsData> GetBenefits();
    Reply<WorldOpeningResponseData> PostOpenWorld();
    Reply<LevelConfigResponseData> GetLevelConfig();

    Reply<WorldMapResponseData> GetMapConfig();
    Reply<GameIconResponseData> GetGameIconConfig();
    Reply<std::vector<FSServerData>> PostAddFavoriteSlot(const std::string& slotId);
    Reply<std::vector<FSServerData>> RemoveFavoriteSlots(const std::vector<std::string>& slotIds);

    Reply<FTUEResponseData> GetFTUE();
    Reply<ListOf<ProgressiveData>> GetProgressives(const std::vector<std::string>& keys);
    Reply<ScalingProgressiveData> GetScalingProgressive(const std::string& key);
    Reply<SlotsBetsData> GetSlotsBets();
    Reply<engine::JsonText> GetSlotProgress(const std::string& slotId);
    PlainReply PostSlotProgress(const std::string& slotId, std::string slotData);
    Reply<ScriptedWinsResponseData> GetScriptedWins();
    std::shared_ptr<Operation<WagerResponse>> PostWager(const WagerRequestData& request, const std::string& gameId);

    Reply<BonusHourlyResponseData> GetHourlyBonus();
    Reply<BonusHourlyClaimResponseData> PostHourlyBonus();
    Reply<TimerData> PostHourlyBonusReady();
    Reply<BonusDailyResponseData> GetDailyBonus();
    Reply<BonusDailyClaimResponseData> PostDailyBonus();
    Reply<TimerData> PostDailyBonusReady();
    Reply<ListOf<AvailableBonusWheelResponseData>> GetAvailableBonusWheel();
    Reply<ListOf<Resource>> PostSuperWheel();
    Reply<PlaySuperWheelResponseData> PlaySuperWheel(const std::string& superWheelKey);
    PlainReply SetDailyStreak(std::int32_t streakDay);
    Reply<TimerData> SetDailyStreakStart(std::int32_t seconds);
    Reply<TimerData> GetJWTToken();
    Reply<ClaimGiftResponseData> ClaimGift(const std::string& giftKey);
    Reply<NeverEndingResponseData> GetNeverEndingConfig();
    Reply<NeverEndingClaimResponseData> ClaimNeverEndingBonus(const NeverEndingClaimRequestData& request);

    Reply<StoreResponseData> GetStore();
    Reply<IAPResponseData> GetIAPPackages();
    Reply<TransactionValidationResponseData> PostTransactionValidation(const TransactionValidationRequestData& request);
    Reply<OrderInitResponseData> OrderInit(const std::string& key);
    PlainReply OrderCancel(const std::string& orderId);

    Reply<ListOf<DPData>> GetDynamicPopupConfiguration();
    Reply<DPActionResponseData> PostDPPopUp(const std::string& popUpId, const std::string& actionType,
                                            const DPActionRequestData& request);
    Reply<UpliftingDealsResponseData> GetUpliftingDealsConfig();
    Reply<NextUpliftingDealResponceData> GetNextUpliftingDeal();
    Reply<NextUpliftingDealResponceData> GetRewardUpliftingDeal();

    Reply<MiniChallengeResponseData> GetMiniChallenge();
    PlainReply StartMiniChallenge(const std::string& miniChallengeKey);
    Reply<TournamentResponseData> GetTournament();

    Reply<BingoGameResponseData> GetBingoGame();
    Reply<EndBingoGameResponseData> EndBingoGame();
    Reply<BingoBallResponseData> PlayBingoBall();
    Reply<BingoBallResponseData> GetBingoBallStatus();

    Reply<MGCurrentResponseData> GetCurrentMiniGame();
    Reply<MGGameResponseData> StartNewMiniGame();
    Reply<MGGameResponseData> GetNextLevelOfMiniGame();
    Reply<MGStatsResponseData> GetMiniGameStats();
    Reply<PickABoxResponseData> GetPickABox();
    Reply<OpenBoxResponseData> OpenBox(const OpenBoxRequestData& request);
    Reply<MGProgressResponseData> GetMiniGameProgress();
};

}  // namespace Kelvra::Pyxa
