#include "game/boot/ConfigCommands.h"

#include "app/api/IServerAPIv2.h"
#include "app/api/records/Configuration.h"
#include "app/session/LoadingMonitor.h"
#include "core/utility/UrlUtil.h"
#include "game/lobby/CustomSkin.h"
#include "game/ui/Question.h"
#include "platform/assets/AssetManager.h"
#include "platform/device/Global.h"
#include "platform/network/IComm.h"

namespace pyxa {
namespace {

using enum AlertDialogType;

constexpr const char* newer = "There is a newer Pyxa Slots, with more to play.";
constexpr const char* tooOld =
    "The casino has been rebuilt and needs a newer Pyxa Slots. Your coins are waiting there.";

}  // namespace

Routine GetConfigCmd::execAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::GetConfig);
    const auto reply = _api->getConfig(AppInfo::Version);
    co_await reply;
    const std::string failure = failureOf(*reply);
    if (!failure.empty() || !reply->result().Data) {
        setErrorStatus(CmdErrorCodes::GET_CONFIG_FAILED, failure.empty() ? "It is empty" : failure);
        co_return;
    }
    *_config = *reply->result().Data;
    if (!_config->ServerURL.empty()) _environment->Variables["HOST"] = _config->ServerURL;
    _assets->open(_config->AssetURL);
    _skin->read();
}

Routine PerformVersionCheckCmd::execAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::Update);
    const bool isOptional = _config->OptionalUpdate;
    _loadingMonitor->IsPlayerAsked = true;
    while (isOptional || _config->RequireUpdate) {
        const auto answer = ask(*_uiManager, {.Message = isOptional ? newer : tooOld,
                                              .Type = isOptional ? PositiveNegative : Positive,
                                              .PositiveButtonText = "UPDATE",
                                              .NegativeButtonText = "LATER",
                                              .Title = "NEW VERSION",
                                              .Symbol = "gift",
                                              .IgnoreOutsideClick = true});
        co_await answer;
        if (answer->isError() || answer->result() == AlertActionType::Negative) break;
        UrlUtil::openURL(UrlUtil::DOWNLOAD_URL);
    }
    _loadingMonitor->IsPlayerAsked = false;
}

Routine FetchLoadingScreenDataCmd::execAsync() {
    const auto reply = _api->getLoadingScreen();
    co_await reply;
    if (reply->result().Data) _loadingMonitor->State->Sentences = reply->result().Data->Texts;
}

}  // namespace pyxa
