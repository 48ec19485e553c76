#include "app/api/IServerAPIv2.h"

#include "app/api/records/Batch.h"
#include "app/api/records/Bingo.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Challenges.h"
#include "app/api/records/Configuration.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/MiniGame.h"
#include "app/api/records/Offers.h"
#include "app/api/records/Player.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Resources.h"
#include "app/api/records/Slots.h"
#include "app/api/records/Store.h"
#include "app/api/records/Wager.h"

namespace Kelvra::Pyxa {

Reply<Config> IServerAPIv2::GetConfig(const std::string& version) {
    return MakeRequest<Response<Config>>({.Name = "getConfig", .URLParams = {{"Version", version}}});
}

Reply<LoadingScreenResponseData> IServerAPIv2::GetLoadingScreen() {
    return MakeRequest<Response<LoadingScreenResponseData>>({.Name = "getLoadingScreen"});
}

Reply<TimeResponseData> IServerAPIv2::GetTime() {
    return MakeRequest<Response<TimeResponseData>>({.Name = "getTime"});
}

Reply<ResourceParametersData> IServerAPIv2::GetResourceAttribute() {
    return MakeRequest<Response<ResourceParametersData>>({.Name = "getResourceParameters"});
}

Reply<BatchResponseData> IServerAPIv2::Batch(const BatchRequestData& request) {
    return MakeRequest<Response<BatchResponseData>>({.Name = "batch", .Body = toJson(request)});
}

Reply<ListOf<Resource>> IServerAPIv2::GetResources(const std::vector<std::string>& keys) {
    ServerRequest request{.Name = "getResources"};
    if (!keys.empty()) request.URLParams["keys"] = join(keys);
    return MakeRequest<Response<ListOf<Resource>>>(std::move(request));
}

PlainReply IServerAPIv2::DeleteUser() {
    return MakeRequest<BaseResponseData>({.Name = "deleteUser"});
}

PlainReply IServerAPIv2::ChangeName(const std::string& name) {
    return MakeRequest<BaseResponseData>({.Name = "postChangeName", .Body = toJson(ChangeNameRequest{name})});
}

PlainReply IServerAPIv2::ChangeEmail(const std::string& email) {
    return MakeRequest<BaseResponseData>({.Name = "postChangeEmail", .Body = toJson(ChangeEmailRequest{email})});
}

Reply<OsprelAverageResponseData> IServerAPIv2::GetOsprelAverage() {
    return MakeRequest<Response<OsprelAverageResponseData>>({.Name = "getOsprelAverage"});
}

Reply<ListOf<VipTierRecord>> IServerAPIv2::GetVipTierConfig() {
    return MakeRequest<Response<ListOf<VipTierRecord>>>({.Name = "getVipTierConfig"});
}

Reply<AchievementsResponseData> IServerAPIv2::GetAchievements() {
    return MakeRequest<Response<AchievementsResponseData>>({.Name = "getAchievements"});
}

Reply<GlobalBenefitsData> IServerAPIv2::GetBenefits() {
    return MakeRequest<Response<GlobalBenefitsData>>({.Name = "getBenefits"});
}

Reply<WorldOpeningResponseData> IServerAPIv2::PostOpenWorld() {
    return MakeRequest<Response<WorldOpeningResponseData>>({.Name = "openWorld"});
}

Reply<LevelConfigResponseData> IServerAPIv2::GetLevelConfig() {
    return MakeRequest<Response<LevelConfigResponseData>>({.Name = "getLevelConfig"});
}

Reply<WorldMapResponseData> IServerAPIv2::GetMapConfig() {
    return MakeRequest<Response<WorldMapResponseData>>({.Name = "getMapConfig"});
}

Reply<GameIconResponseData> IServerAPIv2::GetGameIconConfig() {
    return MakeRequest<Response<GameIconResponseData>>({.Name = "getGameIconConfig"});
}

Reply<std::vector<FSServerData>> IServerAPIv2::PostAddFavoriteSlot(const std::string& slotId) {
    return MakeRequest<Response<std::vector<FSServerData>>>(
        {.Name = "addFavoriteSlot", .Variables = {{"SlotID", slotId}}});
}

Reply<std::vector<FSServerData>> IServerAPIv2::RemoveFavoriteSlots(const std::vector<std::string>& slotIds) {
    return MakeRequest<Response<std::vector<FSServerData>>>(
        {.Name = "removeFavoriteSlots", .Variables = {{"ids", join(slotIds)}}});
}

Reply<FTUEResponseData> IServerAPIv2::GetFTUE() {
    return MakeRequest<Response<FTUEResponseData>>({.Name = "getFTUE"});
}

Reply<ListOf<ProgressiveData>> IServerAPIv2::GetProgressives(const std::vector<std::string>& keys) {
    return MakeRequest<Response<ListOf<ProgressiveData>>>(
        {.Name = "getProgressives", .Variables = {{"keys", join(keys)}}});
}

Reply<ScalingProgressiveData> IServerAPIv2::GetScalingProgressive(const std::string& key) {
    return MakeRequest<Response<ScalingProgressiveData>>(
        {.Name = "getScalingProgressive", .Variables = {{"progKey", key}}});
}

Reply<SlotsBetsData> IServerAPIv2::GetSlotsBets() {
    return MakeRequest<Response<SlotsBetsData>>({.Name = "getSlotsBets"});
}

Reply<engine::JsonText> IServerAPIv2::GetSlotProgress(const std::string& slotId) {
    return MakeRequest<Response<engine::JsonText>>({.Name = "getSlotProgress", .Variables = {{"SlotID", slotId}}});
}

PlainReply IServerAPIv2::PostSlotProgress(const std::string& slotId, std::string slotData) {
    return MakeRequest<BaseResponseData>(
        {.Name = "postSlotProgress", .Body = std::move(slotData), .Variables = {{"SlotID", slotId}}});
}

Reply<ScriptedWinsResponseData> IServerAPIv2::GetScriptedWins() {
    return MakeRequest<Response<ScriptedWinsResponseData>>({.Name = "getScriptedWins"});
}

std::shared_ptr<Operation<WagerResponse>> IServerAPIv2::PostWager(const WagerRequestData& request,
                                                                  const std::string& gameId) {
    return MakeRequest<WagerResponse>({.Name = "postWager", .Body = toJson(request), .ID = gameId, .RetriesCount = 5});
}

Reply<BonusHourlyResponseData> IServerAPIv2::GetHourlyBonus() {
    return MakeRequest<Response<BonusHourlyResponseData>>({.Name = "getHourlyBonus"});
}

Reply<BonusHourlyClaimResponseData> IServerAPIv2::PostHourlyBonus() {
    return MakeRequest<Response<BonusHourlyClaimResponseData>>({.Name = "postHourlyBonus"});
}

Reply<TimerData> IServerAPIv2::PostHourlyBonusReady() {
    return MakeRequest<Response<TimerData>>({.Name = "postHourlyBonusReady"});
}

Reply<BonusDailyResponseData> IServerAPIv2::GetDailyBonus() {
    return MakeRequest<Response<BonusDailyResponseData>>({.Name = "getDailyBonus"});
}

Reply<BonusDailyClaimResponseData> IServerAPIv2::PostDailyBonus() {
    return MakeRequest<Response<BonusDailyClaimResponseData>>({.Name = "postDailyBonus"});
}

Reply<TimerData> IServerAPIv2::PostDailyBonusReady() {
    return MakeRequest<Response<TimerData>>({.Name = "postDailyBonusReady"});
}

Reply<ListOf<AvailableBonusWheelResponseData>> IServerAPIv2::GetAvailableBonusWheel() {
    return MakeRequest<Response<ListOf<AvailableBonusWheelResponseData>>>({.Name = "getAvailableBonusWheel"});
}

Reply<ListOf<Resource>> IServerAPIv2::PostSuperWheel() {
    return MakeRequest<Response<ListOf<Resource>>>(
        {.Name = "postSuperWheel", .Body = toJson(SuperWheelReadyRequest{})});
}

Reply<PlaySuperWheelResponseData> IServerAPIv2::PlaySuperWheel(const std::string& superWheelKey) {
    return MakeRequest<Response<PlaySuperWheelResponseData>>(
        {.Name = "playSuperWheel", .Variables = {{"wheel_key", superWheelKey}}});
}

PlainReply IServerAPIv2::SetDailyStreak(std::int32_t streakDay) {
    return MakeRequest<BaseResponseData>(
        {.Name = "setDailyStreak", .Body = toJson(DailyStreakResouceSetRequest{.Value = streakDay})});
}

Reply<TimerData> IServerAPIv2::SetDailyStreakStart(std::int32_t seconds) {
    return MakeRequest<Response<TimerData>>(
        {.Name = "setDailyStreakStart", .Body = toJson(DailyStreakSetStartRequest{seconds})});
}

Reply<TimerData> IServerAPIv2::GetJWTToken() {
    return MakeRequest<Response<TimerData>>({.Name = "getGetJWTToken"});
}

Reply<ClaimGiftResponseData> IServerAPIv2::ClaimGift(const std::string& giftKey) {
    return MakeRequest<Response<ClaimGiftResponseData>>(
        {.Name = "postClaimGift", .Variables = {{"gift_resource_key", giftKey}}});
}

Reply<NeverEndingResponseData> IServerAPIv2::GetNeverEndingConfig() {
    return MakeRequest<Response<NeverEndingResponseData>>({.Name = "getNeverEndingConfig"});
}

Reply<NeverEndingClaimResponseData> IServerAPIv2::ClaimNeverEndingBonus(const NeverEndingClaimRequestData& request) {
    return MakeRequest<Response<NeverEndingClaimResponseData>>(
        {.Name = "postNeverEndingClaim", .Body = toJson(request)});
}

Reply<StoreResponseData> IServerAPIv2::GetStore() {
    return MakeRequest<Response<StoreResponseData>>({.Name = "getStore"});
}

Reply<IAPResponseData> IServerAPIv2::GetIAPPackages() {
    return MakeRequest<Response<IAPResponseData>>({.Name = "getIAPPackages"});
}

Reply<TransactionValidationResponseData> IServerAPIv2::PostTransactionValidation(
    const TransactionValidationRequestData& request) {
    return MakeRequest<Response<TransactionValidationResponseData>>(
        {.Name = "postTransactionValidation", .Body = toJson(request)});
}

Reply<OrderInitResponseData> IServerAPIv2::OrderInit(const std::string& key) {
    return MakeRequest<Response<OrderInitResponseData>>({.Name = "OrderInit", .Body = toJson(OrderInitRequest{key})});
}

PlainReply IServerAPIv2::OrderCancel(const std::string& orderId) {
    return MakeRequest<BaseResponseData>({.Name = "OrderCancel", .Variables = {{"OrderID", orderId}}});
}

Reply<ListOf<DPData>> IServerAPIv2::GetDynamicPopupConfiguration() {
    return MakeRequest<Response<ListOf<DPData>>>({.Name = "getDPConfig"});
}

Reply<DPActionResponseData> IServerAPIv2::PostDPPopUp(const std::string& popUpId, const std::string& actionType,
                                                      const DPActionRequestData& request) {
    return MakeRequest<Response<DPActionResponseData>>({.Name = "dynamic-popups",
                                                        .Body = toJson(request),
                                                        .Variables = {{"dp_id", popUpId}, {"dp_action", actionType}}});
}

Reply<UpliftingDealsResponseData> IServerAPIv2::GetUpliftingDealsConfig() {
    return MakeRequest<Response<UpliftingDealsResponseData>>({.Name = "getUpliftingDealsConfig"});
}

Reply<NextUpliftingDealResponceData> IServerAPIv2::GetNextUpliftingDeal() {
    return MakeRequest<Response<NextUpliftingDealResponceData>>({.Name = "postNextUpliftingDeal"});
}

Reply<NextUpliftingDealResponceData> IServerAPIv2::GetRewardUpliftingDeal() {
    return MakeRequest<Response<NextUpliftingDealResponceData>>({.Name = "postNextUpliftingDealAfterFree"});
}

Reply<MiniChallengeResponseData> IServerAPIv2::GetMiniChallenge() {
    return MakeRequest<Response<MiniChallengeResponseData>>({.Name = "getMiniChallenge"});
}

PlainReply IServerAPIv2::StartMiniChallenge(const std::string& miniChallengeKey) {
    return MakeRequest<BaseResponseData>(
        {.Name = "postStartMiniChallenge", .Variables = {{"mini_challenge_key", miniChallengeKey}}});
}

Reply<TournamentResponseData> IServerAPIv2::GetTournament() {
    return MakeRequest<Response<TournamentResponseData>>({.Name = "getTournament"});
}

Reply<BingoGameResponseData> IServerAPIv2::GetBingoGame() {
    return MakeRequest<Response<BingoGameResponseData>>({.Name = "getBingoGame"});
}

Reply<EndBingoGameResponseData> IServerAPIv2::EndBingoGame() {
    return MakeRequest<Response<EndBingoGameResponseData>>({.Name = "postBingoGame"});
}

Reply<BingoBallResponseData> IServerAPIv2::PlayBingoBall() {
    return MakeRequest<Response<BingoBallResponseData>>({.Name = "postBingoBall"});
}

Reply<BingoBallResponseData> IServerAPIv2::GetBingoBallStatus() {
    return MakeRequest<Response<BingoBallResponseData>>({.Name = "getBingoBall"});
}

Reply<MGCurrentResponseData> IServerAPIv2::GetCurrentMiniGame() {
    return MakeRequest<Response<MGCurrentResponseData>>({.Name = "getMiniGame"});
}

Reply<MGGameResponseData> IServerAPIv2::StartNewMiniGame() {
    return MakeRequest<Response<MGGameResponseData>>({.Name = "postMiniGame"});
}

Reply<MGGameResponseData> IServerAPIv2::GetNextLevelOfMiniGame() {
    return MakeRequest<Response<MGGameResponseData>>({.Name = "postMiniGameNextLevel"});
}

Reply<MGStatsResponseData> IServerAPIv2::GetMiniGameStats() {
    return MakeRequest<Response<MGStatsResponseData>>({.Name = "getMiniGameStats"});
}

Reply<PickABoxResponseData> IServerAPIv2::GetPickABox() {
    return MakeRequest<Response<PickABoxResponseData>>({.Name = "getPickABox"});
}

Reply<OpenBoxResponseData> IServerAPIv2::OpenBox(const OpenBoxRequestData& request) {
    return MakeRequest<Response<OpenBoxResponseData>>({.Name = "postPickABox", .Body = toJson(request)});
}

Reply<MGProgressResponseData> IServerAPIv2::GetMiniGameProgress() {
    return MakeRequest<Response<MGProgressResponseData>>({.Name = "getMiniGameProgress"});
}

}  // namespace Kelvra::Pyxa
