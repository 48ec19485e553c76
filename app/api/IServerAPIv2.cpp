/*
 * Offers the game's calls, from configuration and bonuses to the store and mini games, as methods
 * with typed answers. A method fills a ServerRequest with the call's name and whatever the call
 * carries, and makeRequest hands it to send together with a reader for the answer type. The
 * operation may be filled later, so its data mustn't be used before it has been awaited and
 * failureOf has returned an empty text. No state is kept between calls here: ids, keys and the
 * order of calls are up to the caller.
 */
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

Reply<Config> IServerAPIv2::getConfig(const std::string& version) {
    return makeRequest<Response<Config>>({.Name = "getConfig", .URLParams = {{"Version", version}}});
}

Reply<LoadingScreenResponseData> IServerAPIv2::getLoadingScreen() {
    return makeRequest<Response<LoadingScreenResponseData>>({.Name = "getLoadingScreen"});
}

Reply<TimeResponseData> IServerAPIv2::getTime() {
    return makeRequest<Response<TimeResponseData>>({.Name = "getTime"});
}

Reply<ResourceParametersData> IServerAPIv2::getResourceAttribute() {
    return makeRequest<Response<ResourceParametersData>>({.Name = "getResourceParameters"});
}

// Success of the whole reply is that of the envelope alone: an item in Responses has its own
// Success, which Batch::take checks.
Reply<BatchResponseData> IServerAPIv2::batch(const BatchRequestData& request) {
    return makeRequest<Response<BatchResponseData>>({.Name = "batch", .Body = toJson(request)});
}

Reply<ListOf<Resource>> IServerAPIv2::getResources(const std::vector<std::string>& keys) {
    ServerRequest request{.Name = "getResources"};
    // Keys "a" and "b" give the parameter "a,b"; an empty list leaves it out.
    if (!keys.empty()) request.URLParams["keys"] = join(keys);
    return makeRequest<Response<ListOf<Resource>>>(std::move(request));
}

PlainReply IServerAPIv2::deleteUser() {
    return makeRequest<BaseResponseData>({.Name = "deleteUser"});
}

// The answer holds no more than the outcome, so a caller that shows the name must keep the one it
// has sent or ask for it again.
PlainReply IServerAPIv2::changeName(const std::string& name) {
    return makeRequest<BaseResponseData>({.Name = "postChangeName", .Body = toJson(ChangeNameRequest{name})});
}

PlainReply IServerAPIv2::changeEmail(const std::string& email) {
    return makeRequest<BaseResponseData>({.Name = "postChangeEmail", .Body = toJson(ChangeEmailRequest{email})});
}

Reply<OsprelAverageResponseData> IServerAPIv2::getOsprelAverage() {
    return makeRequest<Response<OsprelAverageResponseData>>({.Name = "getOsprelAverage"});
}

Reply<ListOf<VipTierRecord>> IServerAPIv2::getVipTierConfig() {
    return makeRequest<Response<ListOf<VipTierRecord>>>({.Name = "getVipTierConfig"});
}

Reply<AchievementsResponseData> IServerAPIv2::getAchievements() {
    return makeRequest<Response<AchievementsResponseData>>({.Name = "getAchievements"});
}

Reply<GlobalBenefitsData> IServerAPIv2::getBenefits() {
    return makeRequest<Response<GlobalBenefitsData>>({.Name = "getBenefits"});
}

Reply<WorldOpeningResponseData> IServerAPIv2::postOpenWorld(const std::string& openingId) {
    // The opening's id goes only into ID, not into the body or a variable. Reuse it when asking
    // again after a lost answer, and take a new one for another opening, or both would pass for
    // the same request.
    return makeRequest<Response<WorldOpeningResponseData>>({.Name = "openWorld", .ID = openingId});
}

Reply<LevelConfigResponseData> IServerAPIv2::getLevelConfig() {
    return makeRequest<Response<LevelConfigResponseData>>({.Name = "getLevelConfig"});
}

Reply<WorldMapResponseData> IServerAPIv2::getMapConfig() {
    return makeRequest<Response<WorldMapResponseData>>({.Name = "getMapConfig"});
}

Reply<GameIconResponseData> IServerAPIv2::getGameIconConfig() {
    return makeRequest<Response<GameIconResponseData>>({.Name = "getGameIconConfig"});
}

// Adding and removing answer with the same type, a plain vector rather than ListOf, so one handler
// can take both.
Reply<std::vector<FavoriteServerData>> IServerAPIv2::postAddFavoriteSlot(const std::string& slotId) {
    return makeRequest<Response<std::vector<FavoriteServerData>>>(
        {.Name = "addFavoriteSlot", .Variables = {{"SlotID", slotId}}});
}

// One call can remove several slots: "s1" and "s2" go as "s1,s2". Since join escapes nothing, an
// id with a comma in it would look like two.
Reply<std::vector<FavoriteServerData>> IServerAPIv2::removeFavoriteSlots(const std::vector<std::string>& slotIds) {
    return makeRequest<Response<std::vector<FavoriteServerData>>>(
        {.Name = "removeFavoriteSlots", .Variables = {{"ids", join(slotIds)}}});
}

Reply<FTUEResponseData> IServerAPIv2::getFTUE() {
    return makeRequest<Response<FTUEResponseData>>({.Name = "getFTUE"});
}

// Unlike in getResources, the keys are an address variable and are always sent; an empty list
// gives an empty variable instead of none.
Reply<ListOf<ProgressiveData>> IServerAPIv2::getProgressives(const std::vector<std::string>& keys) {
    return makeRequest<Response<ListOf<ProgressiveData>>>(
        {.Name = "getProgressives", .Variables = {{"keys", join(keys)}}});
}

Reply<ScalingProgressiveData> IServerAPIv2::getScalingProgressive(const std::string& key) {
    return makeRequest<Response<ScalingProgressiveData>>(
        {.Name = "getScalingProgressive", .Variables = {{"progKey", key}}});
}

Reply<SlotsBetsData> IServerAPIv2::getSlotsBets() {
    return makeRequest<Response<SlotsBetsData>>({.Name = "getSlotsBets"});
}

// JsonText in place of a record leaves the shape of the progress open, so the caller has to
// interpret it.
Reply<engine::JsonText> IServerAPIv2::getSlotProgress(const std::string& slotId) {
    return makeRequest<Response<engine::JsonText>>({.Name = "getSlotProgress", .Variables = {{"SlotID", slotId}}});
}

Reply<ScriptedWinsResponseData> IServerAPIv2::getScriptedWins() {
    return makeRequest<Response<ScriptedWinsResponseData>>({.Name = "getScriptedWins"});
}

// This is the one call here that sets its own RetriesCount, 5 instead of the default 3. The gameId
// tells that a repeated request means the same wager, so a new wager needs a new id. The answer is
// a WagerResponse itself rather than a Response around a data record, and makeRequest accepts it
// only if it derives from BaseResponseData.
std::shared_ptr<Operation<WagerResponse>> IServerAPIv2::postWager(const WagerRequestData& request,
                                                                  const std::string& gameId) {
    return makeRequest<WagerResponse>(
        {.Name = "postWager", .Body = toJson(request), .ID = gameId, .RetriesCount = 5, .IsSealed = true});
}

Reply<BonusHourlyResponseData> IServerAPIv2::getHourlyBonus() {
    return makeRequest<Response<BonusHourlyResponseData>>({.Name = "getHourlyBonus"});
}

Reply<BonusHourlyClaimResponseData> IServerAPIv2::postHourlyBonus() {
    return makeRequest<Response<BonusHourlyClaimResponseData>>({.Name = "postHourlyBonus"});
}

Reply<TimerData> IServerAPIv2::postHourlyBonusReady() {
    return makeRequest<Response<TimerData>>({.Name = "postHourlyBonusReady"});
}

Reply<BonusDailyResponseData> IServerAPIv2::getDailyBonus() {
    return makeRequest<Response<BonusDailyResponseData>>({.Name = "getDailyBonus"});
}

Reply<BonusDailyClaimResponseData> IServerAPIv2::postDailyBonus() {
    return makeRequest<Response<BonusDailyClaimResponseData>>({.Name = "postDailyBonus"});
}

Reply<TimerData> IServerAPIv2::postDailyBonusReady() {
    return makeRequest<Response<TimerData>>({.Name = "postDailyBonusReady"});
}

Reply<ListOf<AvailableBonusWheelResponseData>> IServerAPIv2::getAvailableBonusWheel() {
    return makeRequest<Response<ListOf<AvailableBonusWheelResponseData>>>({.Name = "getAvailableBonusWheel"});
}

// The request record is sent with its defaults. Unlike the ready calls of the hourly and daily
// bonus, this one does have a body.
Reply<ListOf<Resource>> IServerAPIv2::postSuperWheel() {
    return makeRequest<Response<ListOf<Resource>>>(
        {.Name = "postSuperWheel", .Body = toJson(SuperWheelReadyRequest{})});
}

Reply<PlaySuperWheelResponseData> IServerAPIv2::playSuperWheel(const std::string& superWheelKey) {
    return makeRequest<Response<PlaySuperWheelResponseData>>(
        {.Name = "playSuperWheel", .Variables = {{"wheel_key", superWheelKey}}});
}

// Only Value is set; other fields of the record, if it has any, keep their defaults. The day isn't
// checked here, so zero or a negative number goes out as it is.
PlainReply IServerAPIv2::setDailyStreak(std::int32_t streakDay) {
    return makeRequest<BaseResponseData>(
        {.Name = "setDailyStreak", .Body = toJson(DailyStreakResourceSetRequest{.Value = streakDay})});
}

Reply<TimerData> IServerAPIv2::setDailyStreakStart(std::int32_t seconds) {
    return makeRequest<Response<TimerData>>(
        {.Name = "setDailyStreakStart", .Body = toJson(DailyStreakSetStartRequest{seconds})});
}

Reply<ClaimGiftResponseData> IServerAPIv2::claimGift(const std::string& giftKey) {
    return makeRequest<Response<ClaimGiftResponseData>>(
        {.Name = "postClaimGift", .Variables = {{"gift_resource_key", giftKey}}});
}

Reply<NeverEndingResponseData> IServerAPIv2::getNeverEndingConfig() {
    return makeRequest<Response<NeverEndingResponseData>>({.Name = "getNeverEndingConfig"});
}

// Sealed like postWager, but with the default number of retries. The checksum ties the request to
// this session, so it can't be kept and sent in a later one.
Reply<NeverEndingClaimResponseData> IServerAPIv2::claimNeverEndingBonus(const NeverEndingClaimRequestData& request) {
    return makeRequest<Response<NeverEndingClaimResponseData>>(
        {.Name = "postNeverEndingClaim", .Body = toJson(request), .IsSealed = true});
}

Reply<StoreResponseData> IServerAPIv2::getStore() {
    return makeRequest<Response<StoreResponseData>>({.Name = "getStore"});
}

Reply<IAPResponseData> IServerAPIv2::getIAPPackages() {
    return makeRequest<Response<IAPResponseData>>({.Name = "getIAPPackages"});
}

Reply<TransactionValidationResponseData> IServerAPIv2::postTransactionValidation(
    const TransactionValidationRequestData& request) {
    return makeRequest<Response<TransactionValidationResponseData>>(
        {.Name = "postTransactionValidation", .Body = toJson(request)});
}

// The key given here goes into the body, whereas orderCancel takes an order id and puts it into an
// address variable; don't pass one for the other.
Reply<OrderInitResponseData> IServerAPIv2::orderInit(const std::string& key) {
    return makeRequest<Response<OrderInitResponseData>>({.Name = "OrderInit", .Body = toJson(OrderInitRequest{key})});
}

PlainReply IServerAPIv2::orderCancel(const std::string& orderId) {
    return makeRequest<BaseResponseData>({.Name = "OrderCancel", .Variables = {{"OrderID", orderId}}});
}

Reply<ListOf<DynamicPopupData>> IServerAPIv2::getDynamicPopupConfiguration() {
    return makeRequest<Response<ListOf<DynamicPopupData>>>({.Name = "getDPConfig"});
}

// Popup and action become address variables while the request fills the body. The action is plain
// text that isn't checked here against a list of known ones.
Reply<DynamicPopupActionResponseData> IServerAPIv2::postDynamicPopup(const std::string& popUpId,
                                                                     const std::string& actionType,
                                                                     const DynamicPopupActionRequestData& request) {
    return makeRequest<Response<DynamicPopupActionResponseData>>(
        {.Name = "dynamic-popups",
         .Body = toJson(request),
         .Variables = {{"dp_id", popUpId}, {"dp_action", actionType}}});
}

Reply<UpliftingDealsResponseData> IServerAPIv2::getUpliftingDealsConfig() {
    return makeRequest<Response<UpliftingDealsResponseData>>({.Name = "getUpliftingDealsConfig"});
}

// Despite the "get" in its name it sends postNextUpliftingDeal, so don't take it for a read that
// can be repeated at will.
Reply<NextUpliftingDealResponseData> IServerAPIv2::getNextUpliftingDeal() {
    return makeRequest<Response<NextUpliftingDealResponseData>>({.Name = "postNextUpliftingDeal"});
}

// Differs from getNextUpliftingDeal in the call alone; as the answer type is the same, code that
// handles one can handle the other.
Reply<NextUpliftingDealResponseData> IServerAPIv2::getRewardUpliftingDeal() {
    return makeRequest<Response<NextUpliftingDealResponseData>>({.Name = "postNextUpliftingDealAfterFree"});
}

Reply<MiniChallengeResponseData> IServerAPIv2::getMiniChallenge() {
    return makeRequest<Response<MiniChallengeResponseData>>({.Name = "getMiniChallenge"});
}

PlainReply IServerAPIv2::startMiniChallenge(const std::string& miniChallengeKey) {
    return makeRequest<BaseResponseData>(
        {.Name = "postStartMiniChallenge", .Variables = {{"mini_challenge_key", miniChallengeKey}}});
}

Reply<TournamentResponseData> IServerAPIv2::getTournament() {
    return makeRequest<Response<TournamentResponseData>>({.Name = "getTournament"});
}

Reply<BingoGameResponseData> IServerAPIv2::getBingoGame() {
    return makeRequest<Response<BingoGameResponseData>>({.Name = "getBingoGame"});
}

Reply<EndBingoGameResponseData> IServerAPIv2::endBingoGame() {
    return makeRequest<Response<EndBingoGameResponseData>>({.Name = "postBingoGame"});
}

Reply<BingoBallResponseData> IServerAPIv2::playBingoBall() {
    return makeRequest<Response<BingoBallResponseData>>({.Name = "postBingoBall"});
}

// Answers with the same type as playBingoBall but through a get call, so a caller whose play went
// unanswered can look at the ball without posting another.
Reply<BingoBallResponseData> IServerAPIv2::getBingoBallStatus() {
    return makeRequest<Response<BingoBallResponseData>>({.Name = "getBingoBall"});
}

// Has another answer type than startNewMiniGame and getNextLevelOfMiniGame, which share theirs, so
// a result of one kind can't stand in for the other.
Reply<MiniGameCurrentResponseData> IServerAPIv2::getCurrentMiniGame() {
    return makeRequest<Response<MiniGameCurrentResponseData>>({.Name = "getMiniGame"});
}

Reply<MiniGameResponseData> IServerAPIv2::startNewMiniGame() {
    return makeRequest<Response<MiniGameResponseData>>({.Name = "postMiniGame"});
}

Reply<MiniGameResponseData> IServerAPIv2::getNextLevelOfMiniGame() {
    return makeRequest<Response<MiniGameResponseData>>({.Name = "postMiniGameNextLevel"});
}

Reply<PickABoxResponseData> IServerAPIv2::getPickABox() {
    return makeRequest<Response<PickABoxResponseData>>({.Name = "getPickABox"});
}

// The choice travels in the body. The answer type isn't that of getPickABox, so boxes already read
// from there don't get replaced by this result.
Reply<OpenBoxResponseData> IServerAPIv2::openBox(const OpenBoxRequestData& request) {
    return makeRequest<Response<OpenBoxResponseData>>({.Name = "postPickABox", .Body = toJson(request)});
}

Reply<MiniGameProgressResponseData> IServerAPIv2::getMiniGameProgress() {
    return makeRequest<Response<MiniGameProgressResponseData>>({.Name = "getMiniGameProgress"});
}

}  // namespace pyxa
