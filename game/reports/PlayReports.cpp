/*
 * Turns signals about loading, navigation, slot games, goals and the store into analytics events.
 * When loading completes, a routine asks the server for the player's betting averages, keeps them
 * in the session model and posts the session's start. Moves between map, worlds and machines
 * become flow steps, with one flag carried from the start of a move to its finish. A finished game
 * becomes a spin event, preceded by a counter event if it counts towards the box mini game.
 * PlayerFacts supplies the player's state, read when the event is filled.
 */
#include "game/reports/PlayReports.h"

#include <cmath>

#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/SessionInfoModel.h"
#include "core/audio/ISoundService.h"
#include "core/operations/WaitUntil.h"
#include "core/utility/TimeUtil.h"
#include "game/boxes/MiniGamePickABox.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/challenges/MiniChallengeSubsystem.h"
#include "game/links/DeepLinkService.h"
#include "game/reports/Analytics.h"
#include "game/reports/PlayerFacts.h"
#include "game/store/StoreModel.h"
#include "game/tournament/TournamentSubsystem.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/Machines.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/device/Global.h"
#include "slots/services/AlternativeRTPSubsystem.h"
#include "slots/services/ISlotServiceCommon.h"
#include "slots/services/ScriptedWinsSubSystem.h"

namespace pyxa {

// The methods below are private and are reached through these handlers, so a report whose line is
// dropped here is silently never made.
void PlayReports::construct() {
    _loadingMonitor->State->completed.add<&PlayReports::onStarted>(*this);
    _navigationMoveStartedSignal->addListener<&PlayReports::onMoveStarted>(*this);
    _navigationMoveFinishedSignal->addListener<&PlayReports::onMoved>(*this);
    _slotGameEndSignal->addListener<&PlayReports::onGameEnd>(*this);
    _slotGameEnteredSignal->addListener<&PlayReports::onMachineEntered>(*this);
    _store->Opened.add<&PlayReports::onStore>(*this);
    _goalReachedSignal->addListener<&PlayReports::onGoalReached>(*this);
}

// The player is in already. What they usually bet belongs to their session, too.
Routine PlayReports::reportSession() {
    // The longest that the session's start waits for the averages. After a timeout, an error or an
    // answer without data, the event is posted all the same, with whatever averages the session
    // model already held.
    constexpr double patience = 10;  // seconds
    // Posted before the wait, so on a first session the install event goes ahead of start_session.
    if (_sessionInfo->FirstSession) _analytics->post(ReportEvent("install")("device_id", _facts->device()));
    const auto averages = _api->ask(calls::getOsprelAverage);
    // Tested from left to right: the result is read only once the answer has come and is no error.
    if (co_await within(patience, averages) && !averages->isError() && averages->result().Data) {
        // Zero or less counts as not known, so 0 becomes an empty optional while 12.5 is kept.
        const auto known = [](double value) { return value > 0 ? std::optional(value) : std::nullopt; };
        // The event below reads the averages back from the session model and not from the answer,
        // so they have to be stored before it is filled.
        _sessionInfo->AverageDailyBet = known(averages->result().Data->AverageDailyBet);
        _sessionInfo->AverageDailySpins = known(averages->result().Data->AverageDailySpins);
        _sessionInfo->DailyBetAmount = known(averages->result().Data->DailyBetAmount);
    }

    ReportEvent event("start_session");
    event("version", AppInfo::Version)("slots_available", _facts->availableSlots())("balance", _facts->balance());
    event("level", _facts->level())("xp", _facts->xp())("first_session", _sessionInfo->FirstSession);
    const DeepLinkContainer& link = _links->appLinkContainer();  // by which they have come
    event("retention_organic_source", ifAny(link.Source))("register_campaign_id", ifAny(link.Link));
    event("device_id", _facts->device())("first_play_ts", _playerData->InstalledAt);
    event("monetization_segment", ifAny(_store->storeData().MonetizationSegment));
    event("location_name", _facts->location())("world_version", _facts->locationVersion());
    event("blackdiamond_elite_active", _playerData->BDE)("last_unlocked_world", _facts->lastUnlockedWorld());
    event("model", _facts->model())("device_type", PlayerFacts::DEVICE_TYPE)("bingo_active", _benefits->BingoGame);
    event("average_daily_bet_last7d", _sessionInfo->AverageDailyBet);
    event("average_daily_spins_last7d", _sessionInfo->AverageDailySpins);
    event("daily_bet_amount_last7d", _sessionInfo->DailyBetAmount)("bingo_balls_balance", _facts->bingoBalls());
    _facts->addGoals(event);
    _analytics->post(event);
    // Follows start_session, with the data left at its defaults.
    _analytics->postFavoriteSlots({});
}

// Whoever comes back to a world or machine finds it as they left it, and nothing is loaded.
void PlayReports::onMoveStarted(const WorldNavigationMoveArgs& place) {
    // Stays set until onMoved takes it. A move that finishes with no start announced since the
    // last finish is therefore a return, and isn't reported as loading.
    _isNewPlace = true;
    // A move to the map has no step here; its single step comes on arrival.
    if (place.Destination == NavigationState::World) {
        reportStep("started_world_loading", place);
        reportFaces("slot_icon_loading_started", place.DestinationId);
    }
    if (place.Destination == NavigationState::Slot) reportStep("open_slot", place);
}

void PlayReports::onMoved(const WorldNavigationMoveArgs& place) {
    // Read and cleared in one go before any branch, so that an arrival on the map uses the flag up
    // too and can't leave it set for a later return.
    const bool isNew = std::exchange(_isNewPlace, false);
    // The map counts as opened at each arrival, new or not.
    if (place.Destination == NavigationState::Map) reportStep("map_opened", place);
    if (isNew && place.Destination == NavigationState::World) {
        reportStep("finished_world_loading", place);
        reportFaces("slot_icon_loading_finished", place.DestinationId);
        // Sent after the events of the single machines, because it speaks for all of them.
        reportStep("all_slots_loaded", place);
    }
    if (isNew && place.Destination == NavigationState::Slot) reportStep("slot_opened", place);
}

void PlayReports::reportStep(const char* step, const WorldNavigationMoveArgs& place) {
    const std::string& id = place.DestinationId;
    const bool isFromList = _navigation->trigger() == NavigationTrigger::WorldsNavigation;
    // The source is chosen by rank: what led the player here, then the list of worlds, then the
    // plain icon. For machine m7 reached from a dynamic pop-up it is dynamic_popup_m7, and the
    // location gets the prefix dynamic_popup_ before what placeOf gives.
    if (place.Destination == NavigationState::Slot) {
        const std::string way = leadingWay();
        return _analytics->postFlowEvent({.SlotId = id,
                                          .Source = !way.empty() ? way + "_" + id
                                                    : isFromList ? "slots_map"
                                                                 : "game_icon",
                                          .Step = step,
                                          .LocationName = (way.empty() ? "" : way + "_") + placeOf(id)});
    }
    // An empty id stands for the map, which keeps "map" as its source even when the move came from
    // the list of worlds. A world takes slots_map as its source in that case, and otherwise its
    // own name.
    const std::string location = id.empty() ? "map" : _facts->nameOf(id);
    _analytics->postFlowEvent(
        {.Source = isFromList && !id.empty() ? "slots_map" : location, .Step = step, .LocationName = location});
}

// A world's machines get their faces while it loads.
void PlayReports::reportFaces(const char* step, const std::string& worldId) {
    const WorldData* world = _worldMap->getWorldData(worldId);
    // Without the world's data its machines can't be listed, so no faces are reported; the steps
    // that the callers send are not affected.
    if (!world) return;
    const std::string location = _facts->nameOf(worldId);
    const bool isFromList = _navigation->trigger() == NavigationTrigger::WorldsNavigation;
    for (const auto& machine : world->Games) {
        // One event for each machine: a world with 12 machines sends 12 of these for the step.
        // Fields that aren't named here keep their defaults, and those that are must follow the
        // order in the struct.
        _analytics->postFlowEvent({.SlotId = titleOf(machine.ID),
                                   .Source = isFromList ? "slots_map" : location,
                                   .Step = step,
                                   .LocationName = location});
    }
}

// What has led the player to a machine, unless they went there by themselves.
std::string PlayReports::leadingWay() const {
    // A trigger without a case of its own, WorldsNavigation among them, gives an empty string.
    // Callers test for that and choose another source, so a new trigger counts as the player's own
    // way until it gets a case.
    switch (_navigation->trigger()) {
        case NavigationTrigger::DynamicPopUp:
            return "dynamic_popup";
        case NavigationTrigger::MiniChallenge:
            return "mini_challenges";
        default:
            return "";
    }
}

// A machine and its world. In a promotion its kind comes first.
std::string PlayReports::placeOf(const std::string& machine) const {
    // The first of each pair is looked for at the start of the world's name, the second is what
    // gets reported. They differ for the new kind, whose reported name drops slot_.
    constexpr std::pair<std::string_view, const char*> promotions[] = {
        {"game_icon_new_slot_", "game_icon_new_"},
        {"game_icon_featured_", "game_icon_featured_"},
        {"game_icon_vip_preview_", "game_icon_vip_preview_"}};
    // This is the world the player is in now, or "map"; it isn't looked up from the machine.
    const std::string world = _facts->location();
    for (const auto& [kind, name] : promotions) {
        // Machine m7 in world game_icon_new_slot_w2 gives game_icon_new_m7_w2. Without a
        // promotion, m7 in w2 gives m7_w2 below, or m7_favorites_w2 if it is a favorite.
        if (world.starts_with(kind)) return name + machine + "_" + world.substr(kind.size());
    }
    return machine + (_favorites->isFavorite(machine) ? "_favorites_" : "_") + world;
}

// Nothing is read from the signal: the machine's id comes from the slot service, which must
// already have it as the current one. This is an event in its own right, apart from the flow step
// of the same name in onMoveStarted.
void PlayReports::onMachineEntered(const SlotGameEnterStartArgs&) {
    ReportEvent event("open_slot");
    event("level", _facts->level())("xp", _facts->xp())("slot_id", _facts->slot())("balance", _facts->balance());
    const std::string way = leadingWay();
    _analytics->post(event("source", way.empty() ? _facts->location() : way));
}

void PlayReports::onGameEnd(const SlotGamePlaySignalArgs& game) {
    // Comes before reportGame, which reads the type of scripted win, so that the type is the one
    // that holds after the service has heard of this game. Both calls dereference Result, so the
    // signal must carry one.
    _scriptedWins->setWagerData(game.Result->TotalWin, _slotService->spinId(), _facts->location());
    reportGame(*game.Result, game.AutoSpin);
}

void PlayReports::reportGame(const ISlotGameResult& game, bool isAutoPlay) {
    // An empty type and base_game both mean an ordinary spin.
    const bool isBonus = !game.BonusGameType.empty() && game.BonusGameType != "base_game";
    const bool isScriptedWin = _scriptedWins->type() == ScriptedWinsType::ScriptedWin;
    const MiniGameModel* miniGame = _miniGame->model();
    // The model may be null, so it is tested before it is asked whether this wager is eligible.
    const bool isForTokens = miniGame && miniGame->isEligible(game.Wager);
    // The counter event goes out before its spin. Both carry spin_id, by which they can be
    // matched, and a spin that doesn't count for tokens has no such field.
    if (isForTokens) reportTokens(*miniGame);
    ReportEvent event("spin");
    event("balance", _facts->balance())("level", _facts->level())("xp", _facts->xp())("slot_id", titleOf(game.Game));
    event("bet_amount", game.Wager)("default_bet", _slotService->getDefaultWager());
    event("default_bet_pct", defaultBetShare(game.Game))("win_amount", game.TotalWin);
    event("info", ifAny(game.AdditionalAnalyticsInfo))("xp_gain", game.Wager);
    event("start", isAutoPlay ? "auto" : "button")("stop", "")("sound", _sounds->muteSound());
    addTournament(event);
    event("scripted", game.IsScriptedSpin)("is_mini_challenge_active", game.IsMiniChallengeActive);
    event("max_bet", game.MaxWager)("challenge_enabled", _benefits->Challenges);
    // Whether these fields are added depends on the subsystem's state now, while
    // is_mini_challenge_active above comes from the game's result.
    if (_challenges->isMiniChallengeActive()) {
        const MiniChallengeResponseData& challenge = _challenges->challenge();
        // Sent as a whole percentage, rounded and not cut off: 0.376 becomes 38, where the cast
        // alone would give 37. By default a half goes to the even number, so 0.125 becomes 12.
        event("challenge_progress", static_cast<std::int32_t>(std::nearbyint(_challenges->progress() * 100)));
        event("mission_type", challenge.Type)("mission_value", _challenges->goal())("reward_value", challenge.Reward);
        event("challenge_id", challenge.ID)("challenge_eligible_bet", challenge.Progress >= _challenges->goal());
    }
    event("is_favorite", _favorites->isFavorite(game.Game) ? 1 : 0)("bingo_balls_balance", _facts->bingoBalls());
    if (isForTokens) event("spin_id", _slotService->spinId());
    // A bonus's win is sent twice, here and in win_amount. An ordinary spin that wins 500 has 500
    // there and 0 here.
    event("bonus_game_win_amount", isBonus ? game.TotalWin : 0);
    if (isBonus) event("bonus_game_name", game.BonusGameType);
    event("client_ts_fixed", DateTimeUtil::timestamp())("slot_rtp", _alternativeRtp->slotRtp());
    // True only for a spin that isn't scripted itself, since the field scripted already tells of
    // those. Unlike spin_id, spin_id_generic goes with each spin.
    event("scripted_wins", isScriptedWin && !game.IsScriptedSpin)("spin_id_generic", _slotService->spinId());
    _facts->addWorlds(event);
    if (!game.Collectables.empty()) event("collectables", game.Collectables);
    _analytics->post(event);
}

void PlayReports::addTournament(ReportEvent& event) const {
    // Outside a tournament that counts, the event gets none of these fields.
    if (!_tournament->counts()) return;
    const TournamentResponseData& data = _tournament->data();
    // The player's own entry is found by their place: at place 4, the score comes from the entry
    // in Near whose Place is 4. If there is none, or the list is empty, 0 points are sent.
    const auto player = std::ranges::find(data.Near, data.Place, &TournamentPlayerInfo::Place);
    event("tournament_instance_id", data.TournamentUID)("tournament_position", data.Place);
    event("tournament_points", player == data.Near.end() ? 0 : player->Score);
}

// How far the games have filled the counter that opens boxes.
void PlayReports::reportTokens(const MiniGameModel& miniGame) {
    const MiniGameResponseData& game = miniGame.game();
    ReportEvent event("counter_event");
    event("balance", _facts->balance())("level", _facts->level())("last_unlocked_world", _facts->lastUnlockedWorld());
    event("bingo_balls_balance", _facts->bingoBalls())("location_name", _facts->place());
    event("spin_id", _slotService->spinId());
    // Names one round of a level, counted from 1: with roundsBegun at 2, level L9 gives L9_3.
    event("counter_id", game.LevelUID + "_" + std::to_string(_boxes->roundsBegun() + 1));
    event("counter_count", miniGame.progress())("counter_win", miniGame.countsToken() ? 1 : 0);
    // The total spans all rounds, so 3 rounds with a target of 50 make 150.
    event("counter_total", _boxes->rounds() * game.Target)("mini_game_level", game.Level)("mini_game_level_id",
                                                                                          game.LevelUID);
    event("mini_game_schedule_id", game.UID)("mini_game_type", game.Type);
    _analytics->post(event("mini_game_status", miniGame.isServerClaimState() ? "ready" : "in_progress"));
}

// Some machines have one of their own.
float PlayReports::defaultBetShare(const std::string& machine) const {
    OrderedMap<std::string, float> shares;
    const auto text = _parameters->getResourceParameters<std::string>("player.default_bet_pct_new_per_slot");
    // An empty result from fromJson is taken as success. Empty text, text that can't be read and a
    // machine that isn't listed all fall through to the common share. The parameter is read and
    // parsed at each spin, so a changed one counts from the next.
    if (!text.empty() && fromJson(text, shares).empty() && shares.contains(machine)) return shares[machine];
    return _parameters->getResourceParameters<float>("player.default_bet_pct");
}

void PlayReports::onStore(const ShowStoreData& store) {
    ReportEvent event("cashier");
    // In the lobby slot() is empty, which is why the id goes through ifAny here and not in
    // onMachineEntered.
    event("cashier_source", store.Origin)("slot_id", ifAny(_facts->slot()))("xp", _facts->xp());
    _analytics->post(event("level", _facts->level())("balance", _facts->balance()));
}

// The goal in the signal isn't read. What the event shows are the goals that are current when it
// is filled, through addWorlds.
void PlayReports::onGoalReached(const WorldAchievementModel&) {
    ReportEvent event("achievement_completed");
    _facts->addWorlds(event);
    _analytics->post(event);
}

}  // namespace pyxa
