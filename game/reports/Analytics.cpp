/*
 * Turns what happens in the game into report events, queues them and has the queue sent about once
 * a second. The post methods combine the data they are given with facts about the player from
 * _facts and hand the event to post(), which completes and queues it. tickMS() and hurry() give
 * the queue the address from the configuration, and do nothing with it while that is empty. Errors
 * pass through postErrorEvent(), which limits them per session; network errors pass a limit per
 * interval before that.
 */
#include "game/reports/Analytics.h"

#include <cmath>

#include "app/api/records/Configuration.h"
#include "app/api/records/Progression.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/signals/FrameworkSignals.h"
#include "engine/base/Clock.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "game/reports/PlayerFacts.h"
#include "game/reports/ReportEventQueue.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/device/Global.h"
#include "platform/network/HttpNetworkService.h"

namespace pyxa {
namespace {

constexpr const char* DEALS = "uplifting_deals";

// A package as the player saw it in an offer.
struct OfferedPackage {
    MonetizationEventOfferData data;

    // The reward writes its members into the same m, so its fields stand beside those of the offer
    // and not in an object of their own.
    void members(Members& m) {
        data.OfferReward.members(m);
        m("offer_price", data.OfferPrice)("offer_price_point", data.OfferPricePoint);
        m("offer_most_popular", data.OfferMostPopular)("offer_best_deal", data.OfferBestDeal);
        m("offer_wheel", data.OfferWheel)("package_key", data.PackageKey);
    }
};

}  // namespace

void Analytics::construct() {
    _bundleErrorSignal->addListener<&Analytics::onBundleError>(*this);
    _networkErrorSignal->addListener<&Analytics::onNetworkError>(*this);
    _unhandledExceptionSignal->addListener<&Analytics::onException>(*this);
    // This uses _facts and _queue at once, so both must be usable by the time construct() runs.
    postFlowEvent({.Step = "loading_start"});
}

void Analytics::tickMS(std::int64_t ms) {
    constexpr std::int64_t interval = 1000;
    _sinceSending += ms;
    // While the address is empty the time goes on adding up, so once it is known the next tick
    // sends without another full second of waiting.
    if (_sinceSending < interval || _config->BIURL.empty()) return;
    // Set to 0 rather than reduced by the interval: a tick of 5000 ms leads to one sending, not
    // five.
    _sinceSending = 0;
    _queue->send(_config->BIURL, _network->keyOf(_config->BIURL));
}

bool Analytics::hurry() {
    // Without an address the result is false and the queue isn't asked; otherwise the queue
    // decides the result.
    return !_config->BIURL.empty() && _queue->hurry(_config->BIURL, _network->keyOf(_config->BIURL));
}

// The event tells of this moment and this player, however long it waits.
void Analytics::post(ReportEvent event) {
    // Each event built in this class ends up here, so the envelope belongs in this place and not
    // in the methods that fill in the fields.
    _facts->addEnvelope(event);
    _queue->add(event);
}

// --- Errors --------------------------------------------------------------------------------------------------------

void Analytics::postErrorEvent(const ErrorAnalyticsData& data) {
    // With a limit of N, the first N errors are reported as they are. The next finds the counter
    // at N and is replaced by a notice that the limit is reached, which moves the counter to N +
    // 1; from then on everything ends at this line.
    if (_sentErrorCounter > MAX_SENT_ERROR_PER_SESSION) return;
    if (_sentErrorCounter++ == MAX_SENT_ERROR_PER_SESSION) {
        constexpr int limitReached = 101;
        const std::string limit = std::to_string(MAX_SENT_ERROR_PER_SESSION);
        // Calls postError() directly, because postErrorEvent() would find the counter above the
        // limit and drop the notice.
        return postError({.ErrorType = EventErrorType::ErrorLimit,
                          .ErrorCode = limitReached,
                          .ErrorTitle = " BI error event number reached the limit per session",
                          .ErrorMessage = " MAX_SENT_ERROR_PER_SESSION = " + limit});
    }
    postError(data);
}

void Analytics::postError(const ErrorAnalyticsData& data) {
    // Title, message, meta data and stack trace can hold any text, so they all pass
    // withoutSecrets() before they enter the event. A new field with free text needs the same.
    const auto text = [this](const std::string& text) { return ifAny(_facts->withoutSecrets(text)); };
    ReportEvent event("error");
    // Setting a field gives back the event, which is why calls can be chained and the last one can
    // stand inside post().
    event("xp", _facts->xp())("slot_id", ifAny(_facts->slot()))("balance", _facts->balance());
    event("level", _facts->level());
    _facts->addDevice(event);
    event("error_type", data.ErrorType)("error_code", data.ErrorCode)("error_title", text(data.ErrorTitle));
    event("error_message", text(data.ErrorMessage))("error_meta_data", text(data.ErrorMetaData));
    post(event("error_stack_trace", text(data.ErrorStackTrace)));
}

// A casino that is away for long fails many calls in the same way.
void Analytics::onNetworkError(const NetworkErrorInfo& error) {
    constexpr double interval = 60;  // seconds
    // The interval begins with an error, not at fixed times. If one begins at 100, an error at 159
    // still belongs to it, and one at 160 begins the next and sets the count back to 0.
    if (const double now = Clock::seconds(); now >= _networkErrorsSince + interval) {
        _networkErrorsSince = now;
        _networkErrors = 0;
    }
    // Counts as postErrorEvent() does: the reports, one notice, then silence, here until the next
    // interval. The reports and the notice go through postErrorEvent() and so use up the session's
    // limit as well.
    if (_networkErrors > MAX_SENT_ERROR_PER_INTERVAL) return;
    if (_networkErrors++ == MAX_SENT_ERROR_PER_INTERVAL) {
        return postErrorEvent(
            {.ErrorType = EventErrorType::ErrorLimit,
             .ErrorCode = CmdErrorCodes::MAX_NETWORK_AND_HTTP_ERROR_WAS_SENT_PER_INTERVAL,
             .ErrorTitle = " BI error event number reached the limit per session",
             .ErrorMessage = "MAX_SENT_ERROR_PER_INTERVAL = " + std::to_string(MAX_SENT_ERROR_PER_INTERVAL)});
    }
    // An error code of 0 is replaced by the general NETWORK_ERROR. The address is cut at its first
    // question mark, which leaves the query out; without one, find() gives npos and substr() keeps
    // the whole.
    postErrorEvent({.ErrorType = EventErrorType::ServerError,
                    .ErrorCode = error.ErrorCode == 0 ? CmdErrorCodes::NETWORK_ERROR : error.ErrorCode,
                    .ErrorTitle = "Network Error",
                    .ErrorMessage = error.Error,
                    .ErrorMetaData = error.URL.substr(0, error.URL.find('?'))});
}

void Analytics::onBundleError(const BundleErrorSignalInfo& error) {
    postErrorEvent(error.Data);
}

void Analytics::onException(const UnhandledExceptionSignalArguments& exception) {
    postErrorEvent({.ErrorType = EventErrorType::UnhandledError,
                    .ErrorCode = CmdErrorCodes::UNHANDLED_EXCEPTION,
                    .ErrorTitle = "Unhandled Exception",
                    .ErrorMessage = exception.Message,
                    .ErrorStackTrace = exception.StackTrace});
}

// --- The player's way ----------------------------------------------------------------------------------------------

void Analytics::postFlowEvent(const FlowAnalyticsData& data) {
    ReportEvent event("flow");
    // The machine comes from the caller here, whereas postError() takes it from _facts.
    event("xp", _facts->xp())("slot_id", ifAny(data.SlotId))("balance", _facts->balance())("level", _facts->level());
    event("source", ifAny(data.Source));
    _facts->addDevice(event);
    event("step", data.Step);
    // Tests whether there is a page number, not whether it is above zero: page 0 is reported as 1,
    // and without a number the field is left out.
    if (data.PageNumber) event("page_number", *data.PageNumber + 1);
    event("os", Global::OS)("os_version", _facts->system());
    post(event("location_name", ifAny(data.LocationName)));
}

void Analytics::postLevelUp(const LevelUpAnalyticsData& data) {
    // The level in _facts is taken as the one just reached: 8 is reported as level 7 with target
    // 8. An unknown level counts as 1, which gives level 0 and target 1.
    const std::int32_t level = _facts->level().value_or(1);
    ReportEvent event("level_up");
    event("xp", _facts->xp())("slot_id", _facts->slot())("balance", _facts->balance())("coins", data.Credits);
    event("level", level - 1)("target_level", level)("vip_points", _facts->vipPoints());
    post(event("vip_points_gain", data.VIPPointsGain)("bingo_active", data.IsBingoActive));
}

void Analytics::postPopUpEvent(const PopUpAnalyticsData& data) {
    ReportEvent event("popup");
    event("version", AppInfo::Version)("popup_id", data.popup_id)("popup_source", data.popup_source);
    // A negative index means that no button was pressed, which is reported as closing the popup.
    event("trigger_id", ifAny(data.trigger_id))("close_popup", data.pressed < 0);
    // Each possible button gets its clicks field, but only those that exist get a text. With two
    // buttons and pressed at 1, button_clicks_2 is true and the others are false. Buttons beyond
    // MaxButtonsCount aren't reported.
    for (int i = 0; i < PopUpAnalyticsData::MaxButtonsCount; i++) {
        const std::string number = std::to_string(i + 1);
        const bool isThere = i < std::ssize(data.buttons);
        if (isThere) event("button_" + number + "_text", data.buttons[static_cast<std::size_t>(i)]);
        event("button_clicks_" + number, isThere && data.pressed == i);
    }
    event("balance", _facts->balance())("level", _facts->level())("xp", _facts->xp());
    event("vip_points", _facts->vipPoints())("url_address", ifAny(data.url));
    // convertedDeal() is an index from 0 and offers are numbered from 1, so index 2 is reported as
    // offer 3.
    if (data.popup_id == DEALS) addDeal(event, _deals->convertedDeal() + 1);
    post(event("challenge_type", ifAny(data.challenge_type)));
}

// Their name and address are nobody's business here.
void Analytics::postUserDetails(bool isAccountDeleted) {
    ReportEvent event("user_details");
    event("version", AppInfo::Version)("account_deleting", isAccountDeleted)("level", _facts->level());
    post(event("balance", _facts->balance())("xp", _facts->xp()));
}

void Analytics::postFacebookConnect(const std::string& origin) {
    ReportEvent event("facebook_connect");
    event("connection_origin", origin)("xp", _facts->xp())("level", _facts->level());
    post(event("balance", _facts->balance()));
}

void Analytics::postClickTrackEvent(const std::string& clickId) {
    ReportEvent event("click_track");
    event("location_name", _facts->place())("last_unlocked_world", _facts->lastUnlockedWorld());
    post(event("level", _facts->level())("click_id", clickId));
}

// --- Worlds and machines -------------------------------------------------------------------------------------------

void Analytics::postOpenWorld(const WorldOpeningResponseData& world) {
    const WorldData* opened = _worldMap->getWorldData(world.CurrentWorldID);
    ReportEvent event("worlds");
    event("location_name", _facts->location())("world_version", _facts->locationVersion());
    // getWorldData() can give null, and the minimum bet is then reported as 0. The maximum comes
    // from the response and doesn't depend on the lookup.
    event("min_bet", opened ? opened->MinBet : 0)("max_bet", world.Benefits.MaxBet);
    event("hourly_bonus_frequency", world.Benefits.HourlyBonusFrequency);
    event("hourly_bonus_amount", world.Benefits.HourlyBonusAmount);
    if (!world.OpenedBenefits.empty()) event("benefits", world.OpenedBenefits);
    event("last_unlocked_world", _facts->lastUnlockedWorld());
    _facts->addGoals(event);
    post(event);
}

void Analytics::postFavoriteSlots(const FavoriteSlotsAnalyticsData& data) {
    struct FavoriteSlot {
        std::string id;
        std::int32_t isManuallyAdded = 1;
        void members(Members& m) { m("slot_id", id)("user_defined", isManuallyAdded); }
    };
    std::vector<FavoriteSlot> slots;
    // Only the id is given, so each machine keeps the default and is reported with user_defined 1.
    for (const std::string& id : _favorites->favoriteSlots()) slots.push_back({id});

    ReportEvent event("favorites_slots");
    event("location_name", _facts->location())("world_version", _facts->locationVersion());
    event("last_unlocked_world", _facts->lastUnlockedWorld());
    // Without favourites both the number and the list are left out; no 0 is sent.
    if (!slots.empty()) event("number_of_favorite_slots", static_cast<std::int32_t>(slots.size()));
    event("action", data.action)("action_slot_id", ifAny(data.actionSlotId));
    // An event without an action is reported as the one from the start of a session.
    event("event_trigger", data.action ? "manual" : "start_session");
    if (!slots.empty()) event("favorite_slots", slots);
    post(event);
}

// --- What the player gets ------------------------------------------------------------------------------------------

void Analytics::postBonusCollect(const BonusData& bonus, const RewardAmountData& reward) {
    ReportEvent event("collect_bonus");
    _facts->addPlayer(event);
    event.with(bonus).with(reward)("slot_id", ifAny(_facts->slot()));
    const MiniGameModel* game = _miniGame->model();
    // The mini game's fields need both a model, which can be null, and a bonus that came from a
    // mini game or its jackpot.
    if (game && (bonus.TriggerID == "mini_game" || bonus.TriggerID == "mini_game_jackpot")) {
        event("mini_game_level_id", game->game().LevelUID)("mini_game_type", game->game().Type);
    }
    if (bonus.TriggerID == DEALS) {  // the next one is open by now
        // The index of the open deal equals the number of the one before it: index 2 means that
        // offer 2 was collected. Index 0 means the chain has begun again, so its last deal was
        // collected: offer 6 in a chain of 6.
        const std::size_t open = _deals->convertedDeal();
        addDeal(event, open > 0 ? open : _deals->chain().size());
    }
    post(event);
}

void Analytics::addDeal(ReportEvent& event, std::size_t number) const {
    // The number must already count from 1; callers convert it, because only they know whether
    // they mean the open deal or the one just collected.
    event("uplifting_deals_deal_id", ifAny(_deals->uid()));
    event("uplifting_deals_offer_number", static_cast<std::int32_t>(number));
}

void Analytics::postMonetizationEvent(const StoreAnalyticsDetails& data, const PurchaseRewardData& reward) {
    std::vector<OfferedPackage> offers;
    // Each offer is wrapped in an OfferedPackage, whose members() gives the fields their names in
    // the report.
    for (const MonetizationEventOfferData& offer : data.offers) offers.push_back({offer});

    ReportEvent event("monetization_offer");
    _facts->addPlayer(event);
    event.with(reward)("vip_points", _facts->vipPoints())("offer_origin", data.offerOrigin)("sale_id", data.saleId);
    event("trigger_id", data.triggerId)("offers", offers);
    // Without a purchase the purchased fields are left out altogether, while the offers are still
    // reported.
    if (const auto& package = data.purchased) {
        event("purchased_price", package->OfferPrice)("purchased_price_point", package->OfferPricePoint);
        event("purchased_most_popular", package->OfferMostPopular)("purchased_best_deal", package->OfferBestDeal);
        event("purchased_wheel", package->OfferWheel)("purchased_package_key", package->PackageKey);
    }
    event("purchase_count", data.purchaseCount)("slot_id", ifAny(_facts->slot()));
    event("vip_points_gain", data.vipPointsGain)("monetization_segment", ifAny(data.segment))("state", data.state);
    event("version", AppInfo::Version);
    event("location_name", _facts->location())("world_version", _facts->locationVersion());
    if (data.offerOrigin == DEALS) addDeal(event, _deals->convertedDeal() + 1);
    post(event);
}

void Analytics::postTransaction(const StoreAnalyticsDetails& data, const RewardAmountData& reward) {
    const std::string slot = _facts->slot();
    ReportEvent event("transaction");
    _facts->addPlayer(event);
    event.with(reward);
    // An empty machine is sent as the text "null" here, not through ifAny() as in the other
    // events.
    event("slot_id", slot.empty() ? "null" : slot)("purchase_origin", data.offerOrigin);
    // A transaction needs a purchased package: unlike postMonetizationEvent(), this reads it
    // without asking whether there is one.
    event("price", data.purchased->OfferPrice)("purchase_count", data.purchaseCount);
    // The points in _facts are taken to include the gain, so it is subtracted to get those before
    // the purchase: 150 with a gain of 50 gives 100. postMonetizationEvent() sends the 150.
    event("vip_points", _facts->vipPoints() - data.vipPointsGain)("vip_points_gain", data.vipPointsGain);
    event("price_point", data.purchased->OfferPricePoint)("sale_id", data.saleId)("trigger_id", data.triggerId);
    event("package_key", data.purchased->PackageKey)("monetization_segment", ifAny(data.segment));
    event("location_name", _facts->location());
    event("world_version", _facts->locationVersion())("last_unlocked_world", _facts->lastUnlockedWorld());
    if (data.offerOrigin == DEALS) addDeal(event, _deals->convertedDeal() + 1);
    post(event);
}

// --- Features ------------------------------------------------------------------------------------------------------

ReportEvent Analytics::featureEvent(std::string type) const {
    // Starts the events of deals, bingo and mini games with the same facts about the player. The
    // caller adds its own fields and must call post() itself.
    ReportEvent event(std::move(type));
    event("balance", _facts->balance())("level", _facts->level())("last_unlocked_world", _facts->lastUnlockedWorld());
    return event("bingo_balls_balance", _facts->bingoBalls());
}

void Analytics::postUpliftingDealsEvent(const UpliftingDealsData& data) {
    ReportEvent event = featureEvent("uplifting_deals");
    // The deal's id and number come from the caller and not from addDeal(), so the event can tell
    // of a deal other than the open one.
    event("location_name", _facts->place())("uplifting_deals_deal_id", data.UpliftingDealsDealId);
    event("uplifting_deals_offer_number", data.UpliftingDealsOfferNumber)("deal_id_sequence", data.DealIdSequence);
    event("offer_type", data.OfferType)("offer_type_package", data.OfferTypePackage);
    post(event("offer_state", data.OfferState));
}

void Analytics::postMissionEvent(const MissionAnalyticsData& data) {
    ReportEvent event("mission");
    event("xp", _facts->xp())("level", _facts->level())("start", data.Start)("balance", _facts->balance());
    post(event("mission_id", data.Mission)("completed", data.Completed)("mission_score", data.Score));
}

void Analytics::postBingoEvent(const BingoGameAnalyticsData& data) {
    ReportEvent event = featureEvent("bingo");
    // Yes and no are sent as 1 and 0 in this event.
    event("is_hit", data.IsHit ? 1 : 0)("move_number", data.MoveNumber)("card_mission", data.CardMission);
    event("bingo_balls_in_card", data.BingoBallsInCard)("options_to_complete_card", data.OptionsToCompleteCard);
    event("card_level", data.CardLevel)("is_completed", data.IsCompleted ? 1 : 0);
    post(event("time_to_completion", data.TimeToCompletion)("card_id", data.CardID));
}

void Analytics::postMiniGameEvent(const MiniGameAnalyticsData& data) {
    const MiniGameModel* model = _miniGame->model();
    // Without a model there is no game to describe, and nothing is posted.
    if (!model) return;
    const MiniGameResponseData& game = model->game();
    const bool isLast = data.TotalNumberOfElementsCollected == data.NumberOfElementsOnMiniGame;
    ReportEvent event = featureEvent("mini_game");
    event("location_name", _facts->place())("counters_completed_per_schedule", game.GameCountersNumber);
    event("mini_game_schedule_id", game.UID)("mini_game_level_id", game.LevelUID)("mini_game_level", game.Level);
    event("mini_game_type", game.Type)("number_of_elements_on_mini_game", data.NumberOfElementsOnMiniGame);
    event("total_number_of_elements_collected", data.TotalNumberOfElementsCollected);
    event("type_of_element_collected", data.TypeOfElementCollected);
    // LevelsCompleted is taken not to include the current level yet. With 3 completed, the tenth
    // of 10 elements gives 4, and the ninth still gives 3.
    event("completed_mini_games_per_schedule", game.LevelsCompleted + (isLast ? 1 : 0));
    post(event("osprel_average_daily_bet", data.OsprelAverageDailyBet));
}

void Analytics::postTotalsMiniGameEvent(const MiniGameCurrentResponseData& level) {
    // The game and its totals come from the response and not from _miniGame, so this works without
    // a model.
    const MiniGameResponseData& game = level.CurrentGame;
    const MiniGameStatsResponseData& stats = level.Stats;
    ReportEvent event = featureEvent("totals_mini_game");
    event("location_name", _facts->place())("start_ts", stats.StartTs);
    // Whichever comes first: a level finished early ends at the time of the stats, one that ran
    // out ends at EndAt.
    event("end_ts", std::min(game.EndAt, stats.CurrentTime))("mini_game_schedule_id", game.UID);
    event("mini_game_level_id", game.LevelUID)("mini_game_level", game.Level)("mini_game_type", game.Type);
    event("counters_completed", stats.LevelCountersNumber)("total_spins", stats.TotalSpins);
    // Lost spins aren't delivered but worked out: 100 spins with 30 won give 70.
    event("total_won_spins", stats.TotalWonSpins)("total_lost_spins", stats.TotalSpins - stats.TotalWonSpins);
    event("total_bet", stats.TotalBet)("total_win", stats.TotalWin);
    event("number_of_elements_on_mini_game", level.LevelStats.ElementsTotal);
    post(event("total_number_of_elements_collected", level.LevelStats.ElementsCollected));
}

void Analytics::postScriptedWinsEvent(const ScriptedWinsData& data) {
    ReportEvent event("scripted_win");
    // Has the same facts as featureEvent(), but sets them itself and mixes them with its own
    // fields.
    event("level", _facts->level())("balance", _facts->balance())("bingo_balls_balance", _facts->bingoBalls());
    event("country_code", ifAny(data.CountryCode))("last_unlocked_world", _facts->lastUnlockedWorld());
    event("location_name", ifAny(data.LocationName))("scripted_win_schedule_id", data.ScriptedWinScheduleId);
    event("win_amount", data.WinAmount)("spin_id_generic", data.SpinId);
    event("scripted_win_config_id", data.ScriptedWinConfigId)("scripted_win_spin", data.ScriptedWinSpin);
    event("scripted_win_all_spins", data.ScriptedWinAllSpins)("scripted_spin_win_count", data.ScriptedSpinWinCount);
    // The machine is the one named in the data of the win, not the one _facts gives at this
    // moment.
    post(event("scripted_win_cap", data.ScriptedWinCap)("slot_id", data.SlotId));
}

}  // namespace pyxa
