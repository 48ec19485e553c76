#include "game/boot/LoginSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/InvalidSessionTokenSignal.h"
#include "app/api/records/Login.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Slots.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/PlayerCommands.h"
#include "app/session/PlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "app/session/VipTierConfig.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/commands/CommandsSequence.h"
#include "core/logging/LogMan.h"
#include "core/operations/WaitUntil.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/account/Consent.h"
#include "game/account/OutsideAccount.h"
#include "game/boot/ConfigCommands.h"
#include "game/links/DeepLinkService.h"
#include "game/lobby/CustomSkin.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/ui/Guards.h"
#include "game/ui/LoadingScreen.h"
#include "game/ui/PyxaUISubsystem.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"
#include "game/worlds/WorldMapSubSystem.h"
#include "platform/device/Global.h"
#include "platform/network/HttpNetworkService.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace pyxa {

using enum WidgetDisplayOptions;

namespace {

constexpr float patience = 8;  // seconds until the player is told why it takes so long
constexpr int mostTries = 3;
constexpr float betweenTries = 10;          // seconds
constexpr double longestDressing = 2;       // seconds that the map waits for what it wears
constexpr double longestAbsence = 30 * 60;  // seconds
constexpr const char* closed = "The casino can't let you in right now. Your coins are safe there.";
constexpr const char* replaced =
    "Session Expired\nPlease reload Pyxa Slots, and make sure you are only playing on one device.";
constexpr const char* slow = "The casino takes longer than usual to answer. You can wait a little, or try again.";

}  // namespace

Routine LoginCmd::execAsync() {
    if (_analytics) _analytics->postFlowEvent({.Step = "login_start"});
    _loadingMonitor->setNewLoadingStep(GameCodes::Login);
    const std::string name = _account ? _account->name() : "";
    LoginRequestData request{.AuthProvider = LoginRequestData::ProvidersNames::DeviceId, .ProviderUID = *_deviceId};
    if (!name.empty()) request = _account->identity(name);
    request.PlatformUserID = *_deviceId;
    request.ClientVersion = AppInfo::Version;
    request.PlatformKey = Global::platform;
    request.GoesOn = !_sessionInfo->sessionToken().empty();
    const auto login = _api->ask(calls::login, request);
    co_await login;
    if (login->isError() || !login->result().Data) {
        setErrorStatus(CmdErrorCodes::LOGIN_FAILED, login->error());
        if (_analytics) {
            _analytics->postErrorEvent({.ErrorType = EventErrorType::AppLoadingError,
                                        .ErrorCode = CmdErrorCodes::LOGIN_FAILED,
                                        .ErrorTitle = "loginFailed",
                                        .ErrorMessage = "Login failed: " + login->error()});
        }
        co_return;
    }
    _sessionInfo->PID = login->result().Data->PID;
    _sessionInfo->setSessionToken(login->result().Data->SessionToken);
    if (_analytics) _analytics->postFlowEvent({.Step = "login_finish"});
}

Routine FinishPurchasesCmd::execAsync() {
    co_await _purchasing->finishFormer();
}

Routine FetchWorldCmd::execAsync() {
    const auto map = _worldMap->load();
    const auto firstSpins = _api->ask(calls::getFTUE);
    co_await map;
    co_await firstSpins;
    const std::string failure = map->isError() ? map->error() : firstSpins->error();
    if (!failure.empty()) setErrorStatus(CmdErrorCodes::GET_CONFIG_FAILED, failure);
    if (failure.empty()) *_firstSpins = firstSpins->result().Data.value_or(FTUEResponseData());
}

void LoginSubsystem::construct() {
    _invalidSessionTokenSignal->addListener<&LoginSubsystem::onSessionEnded>(*this);
    _connectionLostSignal->addListener<&LoginSubsystem::onConnectionLost>(*this);
}

Routine LoginSubsystem::initialize_co() {
    _uiManager->present(WidgetName::DialogStartAppLoading, Additive,
                        LoadingScreenData{.State = _loadingMonitor->State});
    if (!_notice.Message.empty()) co_await ask(*_uiManager, _notice);
    _notice = {};
    if (!_isAccountOpen) {
        _rebootSignal->dispatch();
        co_return;
    }
    start(watchStart());
    co_await until([this] { return _network->connected(); });
    _commands->execute<FetchLoadingScreenDataCmd>(true);
    for (int tries = 1; !co_await enter(); tries++) {  // a short fault of the casino is none of the player's business
        if (tries == mostTries) co_return offerNewStart(closed);
        co_await realSeconds(1);
    }
    _winReactions->init();
    co_await within(longestDressing, _skin->read());
    const LoginDestinationModel::Destination place =
        _destination->choose(_worldMap->worlds(), _links->takeDestination(), _firstSteps->areLeft());
    co_await _navigation->goTo(NavigationState::Map);
    if (!place.SlotID.empty()) {
        co_await _navigation->visit(place.WorldID, place.SlotID);
    } else if (!place.WorldID.empty()) {
        co_await _navigation->goTo(NavigationState::World, place.WorldID);
    }
    start(endBatch());
    start(askAgain());
}

Task<bool> LoginSubsystem::enter() {
    const auto entered = _commands->getEmptySequence()
                             .add<GetConfigCmd>()
                             .add<PerformVersionCheckCmd>()
                             .add<LoginCmd>(false, _deviceId)
                             .add<FinishPurchasesCmd>()
                             .add<StartBatchRequestsCmd>()
                             .add<SyncResourceAttributesWithServerCmd>()
                             .add<UpdateVipTierConfigCmd>()
                             .add<FetchPlayerDataCmd>()  // knows how much the player may have
                             .add<SyncPlayerResourcesCmd>()
                             .add<FetchAllPlayerStatsCmd>()
                             .add<ShowGDPRCmd>()
                             .add<InitLevelConfigCmd>()
                             .add<FetchWorldCmd>()
                             .add<DetermineBetsCmd>()
                             .add<HandleResourceAttributesErrorCmd>()
                             .add<SlotMathTemplateCmd>()
                             .exec();
    co_await entered;
    if (entered->isCommandError()) report(entered->FailedCommandStatus);
    co_return !entered->isError();
}

// What else can fail has been reported where it did.
void LoginSubsystem::report(const CommandExecutionStatus& failure) {
    using enum CmdErrorCodes::Code;
    const bool isPlayerUnknown =
        failure.ErrorCode == STATS_FETCHING_ERROR || failure.ErrorCode == GET_PLAYER_DATA_FAILED;
    if (!isPlayerUnknown || !_analytics) return;
    _analytics->postErrorEvent({.ErrorType = EventErrorType::AppLoadingError,
                                .ErrorCode = GET_PLAYER_DATA_FAILED,
                                .ErrorTitle = "Error during get player data",
                                .ErrorMessage = failure.ErrorMessage});
}

// What greets the player in the lobby asks for its answers when they are there.
Routine LoginSubsystem::endBatch() {
    co_await seconds(1);
    _commands->execute<EndBatchRequestsCmd>(true);
}

// Where the casino has refused only these, the player would miss a meter all evening.
Routine LoginSubsystem::askAgain() {
    while (!_vipTiers->isInitialized() || _levelConfig->currentLevel() == 0) {
        co_await seconds(betweenTries);
        if (!_vipTiers->isInitialized()) co_await _commands->execute<UpdateVipTierConfigCmd>(false);
        if (_levelConfig->currentLevel() == 0) co_await _levelConfig->initConfig();
    }
}

// Where the casino is silent, or very slow, the player learns of it and may begin anew. As long as it goes on, they see
// that it does.
Routine LoginSubsystem::watchStart() {
    const auto step = [this] { return _loadingMonitor->getCurrentLoadingStep(); };
    auto last = step();
    for (float waited = 0; waited < patience && step() != GameCodes::Complete; co_await nextFrame()) {
        if (std::exchange(last, step()) != step()) waited = 0;
        const bool isPlayerAsked = _loadingMonitor->IsPlayerAsked || _isConnectionLost;
        if (!isPlayerAsked) waited += world().time().unscaledDelta;
    }
    if (step() != GameCodes::Complete) offerNewStart(slow);
    co_await until([step] { return step() == GameCodes::Complete; });
    if (_offer) _offer->dismiss();
}

void LoginSubsystem::offerNewStart(std::string message) {
    if (_offer) return;
    const auto begin = [this](AlertActionType) {
        if (_loadingMonitor->getCurrentLoadingStep() != GameCodes::Complete) _rebootSignal->dispatch();
    };
    _offer = _uiManager
                 ->present(WidgetName::DialogAlert, Additive | Animated,
                           ShowAlertArgs{.Message = std::move(message),
                                         .Callback = begin,
                                         .PositiveButtonText = "TRY AGAIN",
                                         .Title = "ONE MOMENT",
                                         .Symbol = "lantern",
                                         .IgnoreOutsideClick = true})
                 ->result();
}

// Several calls may fail in one session's end.
void LoginSubsystem::onSessionEnded(const SessionTokenExpiredSignalArgs& args) {
    if (_login.isRunning() || args.ExpiredToken != _sessionInfo->sessionToken()) return;
    if (args.ErrorCode == ResponseCodes::SessionReplaced) {
        makeRoom();
    } else {
        _login = start(logInAgain());
    }
}

// The player goes on in another window. Here the game waits before its start until they want to come back: if it logged
// in by itself, the windows would push each other out for ever. The games of this one are kept until then.
void LoginSubsystem::makeRoom() {
    if (!_notice.Message.empty()) return;
    _notice = {.Message = replaced,
               .Type = AlertDialogType::Negative,
               .NegativeButtonText = "RELOAD",
               .IgnoreOutsideClick = true};
    _rebootSignal->dispatch();
}

// The games that were played since wait for the new session, so only success ends this. Who deletes their account needs
// none.
Routine LoginSubsystem::logInAgain() {
    for (;;) {
        co_await until([this] { return _network->connected() && !_sessionInfo->IsBeingDeleted; });
        const auto login = _commands->execute<LoginCmd>(false, _deviceId);
        co_await login;
        if (!login->isError()) break;
        co_await ask(*_uiManager, {.Message = closed, .PositiveButtonText = "TRY AGAIN"});
    }
    co_await takePlayMoney();
}

// Each day brings some to whoever logs in. Whatever else the player has, this game knows best: part of it may be on its
// way to its counter.
Routine LoginSubsystem::takePlayMoney() {
    co_await until([this] { return !_purchasing->isBuying(); });
    const auto resources = _api->ask(calls::getResources);
    co_await resources;
    if (resources->isError() || !resources->result().Data) co_return;
    _resources->setResource(ResourcesKeys::PLAY_MONEY, sum(resources->result().Data->Items, ResourcesKeys::PLAY_MONEY));
}

// Asked to look again, the network tells what it finds, so that this comes back if nothing has changed.
void LoginSubsystem::onConnectionLost() {
    if (!_isAccountOpen || _offer || std::exchange(_isConnectionLost, true)) return;  // the player knows
    _showNoConnectionSignal->dispatch({.ManualRetryAllowed = true, .OnManualRetry = [this] {
                                           _isConnectionLost = false;
                                           _network->forceVerifyConnection();
                                           start(holdMachine());
                                       }});
}

// Whoever tries again too early has the same message back in a moment: a game that began by itself meanwhile would be
// played behind it.
Routine LoginSubsystem::holdMachine() {
    const Guard machine = _guards->holdAutoSpin();
    co_await until([this] { return _network->connected(); });
}

// Who has been away for long finds the casino as it is now, unless they are about to buy something.
void LoginSubsystem::resume() {
    const bool isBackLate = _leftAt && Clock::seconds() - *_leftAt > longestAbsence;
    _leftAt.reset();
    if (isBackLate && !_purchasing->isBuying()) _rebootSignal->dispatch();
}

}  // namespace pyxa
