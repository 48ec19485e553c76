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

namespace pyxa {

Reply<Config> IServerAPIv2::GetConfig(const std::string& version) {
    return MakeRequest<Response<Config>>({.Name = "getConfig", .URLParams = {{"Version", version}}});
}

Reply<LoadingScreenResponseData> IServerAPIv2::getLoadingScreen() {
    return MakeRequest<Response<LoadingScreenResponseData>>({.Name = "getLoadingScreen"});
}

Reply<TimeResponseData> IServerAPIv2::getTime() {
    return MakeRequest<Response<TimeResponseData>>({.Name = "getTime"});
}

Reply<ResourceParametersData> IServerAPIv2::getResourceAttribute() {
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

PlainReply IServerAPIv2::deleteUser() {
    return MakeRequest<BaseResponseData>({.Name = "deleteUser"});
}

PlainReply IServerAPIv2::ChangeName(const std::string& name) {
    return MakeRequest<BaseResponseData>({.Name = "postChangeName", .Body = toJson(ChangeNameRequest{name})});
}

PlainReply IServerAPIv2::ChangeEmail(const std::string& email) {
    return MakeRequest<BaseResponseData>({.Name = "postChangeEmail", .Body = toJson(ChangeEmailRequest{email})});
}

Reply<OsprelAverageResponseData> IServerAPIv2::getOsprelAverage() {
    return MakeRequest<Response<OsprelAverageResponseData>>({.Name = "getOsprelAverage"});
}

Reply<ListOf<VipTierRecord>> IServerAPIv2::getVipTierConfig() {
    return MakeRequest<Response<ListOf<VipTierRecord>>>({.Name = "getVipTierConfig"});
}

Reply<AchievementsResponseData> IServerAPIv2::getAchievements() {
    return MakeRequest<Response<AchievementsResponseData>>({.Name = "getAchievements"});
}

Reply<GlobalBenefitsData> IServerAPIv2::getBenefits() {
    return MakeRequest<Response<GlobalBenefitsData>>({.Name = "getBenefits"});
}

Reply<WorldOpeningResponseData> IServerAPIv2::postOpenWorld() {
    return MakeRequest<Response<WorldOpeningResponseData>>({.Name = "openWorld"});
}

Reply<LevelConfigResponseData> IServerAPIv2::getLevelConfig() {
    return MakeRequest<Response<LevelConfigResponseData>>({.Name = "getLevelConfig"});
}

Reply<WorldMapResponseData> IServerAPIv2::getMapConfig() {
    return MakeRequest<Response<WorldMapResponseData>>({.Name = "getMapConfig"});
}

Reply<GameIconResponseData> IServerAPIv2::getGameIconConfig() {
    return MakeRequest<Response<GameIconResponseData>>({.Name = "getGameIconConfig"});
}

Reply<std::vector<FavoriteServerData>> IServerAPIv2::postAddFavoriteSlot(const std::string& slotId) {
    return MakeRequest<Response<std::vector<FavoriteServerData>>>(
        {.Name = "addFavoriteSlot", .Variables = {{"SlotID", slotId}}});
}

Reply<std::vector<FavoriteServerData>> IServerAPIv2::removeFavoriteSlots(const std::vector<std::string>& slotIds) {
    return MakeRequest<Response<std::vector<FavoriteServerData>>>(
        {.Name = "removeFavoriteSlots", .Variables = {{"ids", join(slotIds)}}});
}

Reply<FTUEResponseData> IServerAPIv2::getFTUE() {
    return MakeRequest<Response<FTUEResponseData>>({.Name = "getFTUE"});
}

Reply<ListOf<ProgressiveData>> IServerAPIv2::getProgressives(const std::vector<std::string>& keys) {
    return MakeRequest<Response<ListOf<ProgressiveData>>>(
        {.Name = "getProgressives", .Variables = {{"keys", join(keys)}}});
}

Reply<ScalingProgressiveData> IServerAPIv2::getScalingProgressive(const std::string& key) {
    return MakeRequest<Response<ScalingProgressiveData>>(
        {.Name = "getScalingProgressive", .Variables = {{"progKey", key}}});
}

Reply<SlotsBetsData> IServerAPIv2::getSlotsBets() {
    return MakeRequest<Response<SlotsBetsData>>({.Name = "getSlotsBets"});
}

Reply<engine::JsonText> IServerAPIv2::getSlotProgress(const std::string& slotId) {
    return MakeRequest<Response<engine::JsonText>>({.Name = "getSlotProgress", .Variables = {{"SlotID", slotId}}});
}

PlainReply IServerAPIv2::postSlotProgress(const std::string& slotId, std::string slotData) {
    return MakeRequest<BaseResponseData>(
        {.Name = "postSlotProgress", .Body = std::move(slotData), .Variables = {{"SlotID", slotId}}});
}

Reply<ScriptedWinsResponseData> IServerAPIv2::getScriptedWins() {
    return MakeRequest<Response<ScriptedWinsResponseData>>({.Name = "getScriptedWins"});
}

std::shared_ptr<Operation<WagerResponse>> IServerAPIv2::postWager(const WagerRequestData& request,
                                                                  const std::string& gameId) {
    return MakeRequest<WagerResponse>({.Name = "postWager", .Body = toJson(request), .ID = gameId, .RetriesCount = 5});
}

Reply<BonusHourlyResponseData> IServerAPIv2::getHourlyBonus() {
    return MakeRequest<Response<BonusHourlyResponseData>>({.Name = "getHourlyBonus"});
}

Reply<BonusHourlyClaimResponseData> IServerAPIv2::postHourlyBonus() {
    return MakeRequest<Response<BonusHourlyClaimResponseData>>({.Name = "postHourlyBonus"});
}

Reply<TimerData> IServerAPIv2::postHourlyBonusReady() {
    return MakeRequest<Response<TimerData>>({.Name = "postHourlyBonusReady"});
}

Reply<BonusDailyResponseData> IServerAPIv2::getDailyBonus() {
    return MakeRequest<Response<BonusDailyResponseData>>({.Name = "getDailyBonus"});
}

Reply<BonusDailyClaimResponseData> IServerAPIv2::postDailyBonus() {
    return MakeRequest<Response<BonusDailyClaimResponseData>>({.Name = "postDailyBonus"});
}

Reply<TimerData> IServerAPIv2::postDailyBonusReady() {
    return MakeRequest<Response<TimerData>>({.Name = "postDailyBonusReady"});
}

Reply<ListOf<AvailableBonusWheelResponseData>> IServerAPIv2::getAvailableBonusWheel() {
    return MakeRequest<Response<ListOf<AvailableBonusWheelResponseData>>>({.Name = "getAvailableBonusWheel"});
}

Reply<ListOf<Resource>> IServerAPIv2::postSuperWheel() {
    return MakeRequest<Response<ListOf<Resource>>>(
        {.Name = "postSuperWheel", .Body = toJson(SuperWheelReadyRequest{})});
}

Reply<PlaySuperWheelResponseData> IServerAPIv2::playSuperWheel(const std::string& superWheelKey) {
    return MakeRequest<Response<PlaySuperWheelResponseData>>(
        {.Name = "playSuperWheel", .Variables = {{"wheel_key", superWheelKey}}});
}

PlainReply IServerAPIv2::setDailyStreak(std::int32_t streakDay) {
    return MakeRequest<BaseResponseData>(
        {.Name = "setDailyStreak", .Body = toJson(DailyStreakResourceSetRequest{.Value = streakDay})});
}

Reply<TimerData> IServerAPIv2::setDailyStreakStart(std::int32_t seconds) {
    return MakeRequest<Response<TimerData>>(
        {.Name = "setDailyStreakStart", .Body = toJson(DailyStreakSetStartRequest{seconds})});
}

Reply<TimerData> IServerAPIv2::getJWTToken() {
    return MakeRequest<Response<TimerData>>({.Name = "getGetJWTToken"});
}

Reply<ClaimGiftResponseData> IServerAPIv2::ClaimGift(const std::string& giftKey) {
    return MakeRequest<Response<ClaimGiftResponseData>>(
        {.Name = "postClaimGift", .Variables = {{"gift_resource_key", giftKey}}});
}

Reply<NeverEndingResponseData> IServerAPIv2::getNeverEndingConfig() {
    return MakeRequest<Response<NeverEndingResponseData>>({.Name = "getNeverEndingConfig"});
}

Reply<NeverEndingClaimResponseData> IServerAPIv2::claimNeverEndingBonus(const NeverEndingClaimRequestData& request) {
    return MakeRequest<Response<NeverEndingClaimResponseData>>(
        {.Name = "postNeverEndingClaim", .Body = toJson(request)});
}

Reply<StoreResponseData> IServerAPIv2::GetStore() {
    return MakeRequest<Response<StoreResponseData>>({.Name = "getStore"});
}

Reply<IAPResponseData> IServerAPIv2::getIAPPackages() {
    return MakeRequest<Response<IAPResponseData>>({.Name = "getIAPPackages"});
}

Reply<TransactionValidationResponseData> IServerAPIv2::postTransactionValidation(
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

Reply<ListOf<DynamicPopupData>> IServerAPIv2::getDynamicPopupConfiguration() {
    return MakeRequest<Response<ListOf<DynamicPopupData>>>({.Name = "getDPConfig"});
}

Reply<DynamicPopupActionResponseData> IServerAPIv2::postDynamicPopup(const std::string& popUpId,
                                                                     const std::string& actionType,
                                                                     const DynamicPopupActionRequestData& request) {
    return MakeRequest<Response<DynamicPopupActionResponseData>>(
        {.Name = "dynamic-popups",
         .Body = toJson(request),
         .Variables = {{"dp_id", popUpId}, {"dp_action", actionType}}});
}

Reply<UpliftingDealsResponseData> IServerAPIv2::getUpliftingDealsConfig() {
    return MakeRequest<Response<UpliftingDealsResponseData>>({.Name = "getUpliftingDealsConfig"});
}

Reply<NextUpliftingDealResponseData> IServerAPIv2::getNextUpliftingDeal() {
    return MakeRequest<Response<NextUpliftingDealResponseData>>({.Name = "postNextUpliftingDeal"});
}

Reply<NextUpliftingDealResponseData> IServerAPIv2::getRewardUpliftingDeal() {
    return MakeRequest<Response<NextUpliftingDealResponseData>>({.Name = "postNextUpliftingDealAfterFree"});
}

Reply<MiniChallengeResponseData> IServerAPIv2::getMiniChallenge() {
    return MakeRequest<Response<MiniChallengeResponseData>>({.Name = "getMiniChallenge"});
}

PlainReply IServerAPIv2::startMiniChallenge(const std::string& miniChallengeKey) {
    return MakeRequest<BaseResponseData>(
        {.Name = "postStartMiniChallenge", .Variables = {{"mini_challenge_key", miniChallengeKey}}});
}

Reply<TournamentResponseData> IServerAPIv2::getTournament() {
    return MakeRequest<Response<TournamentResponseData>>({.Name = "getTournament"});
}

Reply<BingoGameResponseData> IServerAPIv2::getBingoGame() {
    return MakeRequest<Response<BingoGameResponseData>>({.Name = "getBingoGame"});
}

Reply<EndBingoGameResponseData> IServerAPIv2::endBingoGame() {
    return MakeRequest<Response<EndBingoGameResponseData>>({.Name = "postBingoGame"});
}

Reply<BingoBallResponseData> IServerAPIv2::playBingoBall() {
    return MakeRequest<Response<BingoBallResponseData>>({.Name = "postBingoBall"});
}

Reply<BingoBallResponseData> IServerAPIv2::getBingoBallStatus() {
    return MakeRequest<Response<BingoBallResponseData>>({.Name = "getBingoBall"});
}

Reply<MiniGameCurrentResponseData> IServerAPIv2::getCurrentMiniGame() {
    return MakeRequest<Response<MiniGameCurrentResponseData>>({.Name = "getMiniGame"});
}

Reply<MiniGameResponseData> IServerAPIv2::startNewMiniGame() {
    return MakeRequest<Response<MiniGameResponseData>>({.Name = "postMiniGame"});
}

Reply<MiniGameResponseData> IServerAPIv2::getNextLevelOfMiniGame() {
    return MakeRequest<Response<MiniGameResponseData>>({.Name = "postMiniGameNextLevel"});
}

Reply<MiniGameStatsResponseData> IServerAPIv2::getMiniGameStats() {
    return MakeRequest<Response<MiniGameStatsResponseData>>({.Name = "getMiniGameStats"});
}

Reply<PickABoxResponseData> IServerAPIv2::getPickABox() {
    return MakeRequest<Response<PickABoxResponseData>>({.Name = "getPickABox"});
}

Reply<OpenBoxResponseData> IServerAPIv2::openBox(const OpenBoxRequestData& request) {
    return MakeRequest<Response<OpenBoxResponseData>>({.Name = "postPickABox", .Body = toJson(request)});
}

Reply<MiniGameProgressResponseData> IServerAPIv2::getMiniGameProgress() {
    return MakeRequest<Response<MiniGameProgressResponseData>>({.Name = "getMiniGameProgress"});
}

}  // namespace pyxa
