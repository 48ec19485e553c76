/*
 * Brings the player's data from the server into the shared models, and sends a changed icon or
 * e-mail address the other way. The commands that ask the server wait for its answer and write to
 * their model only after a success; a failure is logged, and some reads also set an error status.
 * UpdateAllPlayerInfoCmd runs three of the reads again for a replaced player.
 */
#include "app/session/PlayerCommands.h"

#include "app/api/BatchSubsystem.h"
#include "app/api/IServerAPI.h"
#include "app/session/IUnbookedGames.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerResources.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/StatsService.h"
#include "core/commands/CommandsExecutor.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"

namespace pyxa {

Routine SyncPlayerResourcesCmd::execAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::GetResources);
    // Held until the coroutine ends, so that no game is sent between the server's count and the
    // sum below. A game booked in between could otherwise count twice or not at all.
    const auto hold = _games ? _games->holdBack() : nullptr;
    while (_games && _games->isOneUnderWay()) co_await nextFrame();
    const auto resources = _api->ask(calls::getResources);
    co_await resources;
    if (resources->isError()) {
        LogMan::getClassLogger<SyncPlayerResourcesCmd>().e("Get resources error: {0}", {resources->error()});
        setErrorStatus(CmdErrorCodes::GET_RESOURCES_FAILED, resources->error());
        co_return;
    }
    // What the server doesn't mention the player doesn't have.
    OrderedMap<std::string, std::int64_t> amounts;
    if (resources->result().Data) amounts = toResourcesMap(resources->result().Data->Items);
    // A key that is missing from the answer is added with 0, so that its old amount on the device
    // is overwritten.
    for (const char* key : ResourcesKeys::ALL) amounts[key];
    // With 1000 from the server and games that cost 50 more than they won, the player has 950.
    if (_games) amounts[ResourcesKeys::CREDITS] += _games->credits();
    for (const auto& [key, value] : amounts) _resources->setResource(key, value);
    // Comes after the amounts are stored, since the tier is worked out from the new points. Until
    // the tiers are loaded the flag stays as it is.
    if (_vipTiers->isInitialized() &&
        _vipTiers->vipTierFromPoints(_resources->getVIPPoints()) != VipTier::BlackDiamond) {
        _playerData->BDE = false;
    }
}

Routine FetchPlayerDataCmd::execAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::GetPlayerInfo);
    const auto player = _api->ask(calls::getPlayerData);
    co_await player;
    if (player->isError() || !player->result().Data) {
        LogMan::getClassLogger<FetchPlayerDataCmd>().e("Could not fetch player data: {0}", {player->error()});
        setErrorStatus(CmdErrorCodes::GET_PLAYER_DATA_FAILED, player->error());
        co_return;
    }
    // Only the server's part of the model is replaced; its events keep their listeners, and
    // setChanging can still compare with the icon announced last.
    static_cast<PlayerResponseData&>(*_playerData) = *player->result().Data;
    _playerData->setChanging();
    _sessionInfo->FirstSession = _playerData->SessionCount == 1;
}

// A failure is only logged and sets no error status, and the tiers stay as they were.
Routine UpdateVipTierConfigCmd::execAsync() {
    const auto config = _api->ask(calls::getVipTierConfig);
    co_await config;
    if (!config->isError() && config->result().Data) {
        _vipTiers->init(*config->result().Data);
    } else {
        LogMan::getClassLogger<UpdateVipTierConfigCmd>().e("Get vip tier error: {0}", {config->error()});
    }
}

Routine FetchAllPlayerStatsCmd::exec_co() {
    _loadingMonitor->setNewLoadingStep(GameCodes::GetStats);
    const auto stats = _stats->fetchAll();
    co_await stats;
    if (!stats->isError()) co_return;
    LogMan::getClassLogger<FetchAllPlayerStatsCmd>().e("Could not fetch stats: {0}", {stats->error()});
    setErrorStatus(CmdErrorCodes::STATS_FETCHING_ERROR, stats->error());
}

Routine UpdateAllPlayerInfoCmd::exec_co() {
    // Has to come before the reads, so that the new amounts go out as FirstUpdate and not as a
    // gain or loss against the former player's.
    _resources->reset();
    _playerReplacedSignal->dispatch();
    const auto player = _commands->execute<FetchPlayerDataCmd>(false);
    const auto resources = _commands->execute<SyncPlayerResourcesCmd>(false);
    const auto stats = _commands->execute<FetchAllPlayerStatsCmd>(false);
    co_await player;
    co_await resources;
    co_await stats;
}

// Where that takes too long each read goes by itself, and not before its time.
Routine StartBatchRequestsCmd::execAsync() {
    constexpr float longest = 10;
    // Without IUnbookedGames the condition holds at once.
    WaitUntilWithTimeout booked([this] { return !_games || !_games->hasPendingOrActiveRequests(); }, longest);
    co_await booked;
    if (!booked.isTimeout()) _batch->startBatch();
}

void EndBatchRequestsCmd::startExecution() {
    _batch->endBatch();
    // LoadingMonitor ignores every step after Complete, so this belongs behind all other steps of
    // the start.
    _loadingMonitor->setNewLoadingStep(GameCodes::Complete);
}

Routine SyncResourceAttributesWithServerCmd::execAsync() {
    static ILog& log = LogMan::getClassLogger<SyncResourceAttributesWithServerCmd>();
    const auto parameters = _api->ask(calls::getResourceParameters);
    co_await parameters;
    // Only a lost request sets the error status; after a refusal by the server the parameters stay
    // as they were.
    if (isLost(*parameters)) {
        log.e("Could not request resource attributes: {0}", {parameters->error()});
        setErrorStatus(CmdErrorCodes::GET_RESOURCES_FAILED, parameters->error());
    } else if (!parameters->result().Success) {  // the defaults will do
        log.e("Response Result is failed with error: {0}", {parameters->result().Error});
    } else if (parameters->result().Data) {
        _parameters->mergeParameters(parameters->result().Data->Items);
    }
}

void HandleResourceAttributesErrorCmd::startExecution() {
    _parameters->reportErrors();
}

Routine PostIconIndexCommand::exec_co() {
    const auto post = _api->ask(calls::postIconIndex, {_args->Index});
    co_await post;
    if (post->isError()) {
        LogMan::getClassLogger<PostIconIndexCommand>().e("[command_post_iconIndex] Error: {0}", {post->error()});
        co_return;
    }
    // Changed only once the server has accepted it, so a failed post leaves the old icon in place.
    _playerData->IconIndex = _args->Index;
    _playerData->setChanging();
}

Routine PostEmailCommand::exec_co() {
    const auto post = _api->ask(calls::postEmail, {_args->Email});
    co_await post;
    if (post->isError()) {
        LogMan::getClassLogger<PostEmailCommand>().e("[command_post_email]{0}", {post->error()});
        co_return;
    }
    _playerData->Email = _args->Email;
    _playerData->setChanging();
}

}  // namespace pyxa
