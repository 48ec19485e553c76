/*
 * Brings the casino's settings into the shared Config and acts on them while the game starts.
 * GetConfigCmd has to succeed first, because the version check reads its flags from that Config
 * and the opening of the assets its address. GetConfigCmd sets off the assets itself, and neither
 * their failure nor that of the loading texts sets an error status.
 */
#include "game/boot/ConfigCommands.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Configuration.h"
#include "app/session/LoadingMonitor.h"
#include "core/commands/CommandsExecutor.h"
#include "core/signals/FrameworkSignals.h"
#include "game/lobby/CustomSkin.h"
#include "game/ui/Question.h"
#include "platform/assets/AssetManager.h"
#include "platform/device/Global.h"
#include "platform/network/CommSubsystem.h"

namespace pyxa {
namespace {

constexpr const char* newer = "There is a newer Pyxa Slots, with more to play. Get it where you got this one.";
constexpr const char* tooOld =
    "The casino needs a newer Pyxa Slots. Get it where you got this one: your coins are waiting.";

}  // namespace

Routine GetConfigCmd::execAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::GetConfig);
    const auto reply = _api->ask(calls::getConfig, AppInfo::Version);
    co_await reply;
    // An answer without data counts as a failure as well. Config is overwritten only after this
    // check, so a failed call leaves the former settings whole.
    if (reply->isError() || !reply->result().Data) {
        setErrorStatus(CmdErrorCodes::GET_CONFIG_FAILED, reply->isError() ? reply->error() : "It is empty");
        co_return;
    }
    *_config = *reply->result().Data;
    // With an empty ServerURL, HOST keeps the address it had before.
    if (!_config->ServerURL.empty()) _environment->Variables["HOST"] = _config->ServerURL;
    // Comes after the copy into Config, since the command takes AssetURL from there. It isn't
    // awaited, so a slow manifest doesn't hold up the start.
    _commands->execute<InitAssetSubsystemCmd>(true);
    _skin->read();
}

Routine InitAssetSubsystemCmd::execAsync() {
    if (_analytics) _analytics->postFlowEvent({.Step = "init_assets_start"});
    const auto manifest = _assets->open(_config->AssetURL);
    co_await manifest;
    if (!_analytics) co_return;
    if (manifest->isError()) {
        _analytics->postErrorEvent({.ErrorType = EventErrorType::AssetsManifestError,
                                    .ErrorCode = CmdErrorCodes::ASSET_MANIFEST_LOADING_FAILED,
                                    .ErrorTitle = "Asset manifest loading failed",
                                    .ErrorMessage = manifest->error()});
    } else {
        _analytics->postFlowEvent({.Step = "init_assets_finish"});
    }
}

Routine PerformVersionCheckCmd::exec_co() {
    _loadingMonitor->setNewLoadingStep(GameCodes::Update);
    // The exchange runs only if OptionalUpdate is set, so the news is told once for as long as
    // this command object lives: the first pass gives true, the second false. A required update
    // ignores _isTold and asks each time.
    const bool isNews = _config->OptionalUpdate && !std::exchange(_isTold, true);
    if (!isNews && !_config->RequireUpdate) co_return;
    // While this is set, the login's watch over a slow start doesn't count the time, so reading
    // the message doesn't bring up a second one.
    _loadingMonitor->IsPlayerAsked = true;
    co_await ask(*_uiManager, {.Message = _config->RequireUpdate ? tooOld : newer,
                               .PositiveButtonText = _config->RequireUpdate ? "TRY AGAIN" : "PLAY ON",
                               .Title = "NEW VERSION",
                               .Symbol = "gift",
                               .IgnoreOutsideClick = true});
    _loadingMonitor->IsPlayerAsked = false;
    if (!_config->RequireUpdate) co_return;
    _rebootSignal->dispatch();
    // The condition is never true, so the commands behind this one, the login among them, don't
    // run while the reboot takes the game down.
    co_await until([] { return false; });  // nobody goes on with this one
}

Routine FetchLoadingScreenDataCmd::execAsync() {
    const auto reply = _api->ask(calls::getLoadingScreen);
    co_await reply;
    if (reply->result().Data) _loadingMonitor->State->Sentences = reply->result().Data->Texts;
}

}  // namespace pyxa
