#include "game/boot/LoginSubsystem.h"

#include "app/api/IServerAPIv1.h"
#include "app/api/IServerAPIv2.h"
#include "app/api/InvalidSessionTokenSignal.h"
#include "app/api/records/Bonuses.h"
#include "app/api/records/Lobby.h"
#include "app/api/records/Login.h"
#include "app/api/records/Progression.h"
#include "app/api/records/Slots.h"
#include "app/session/PlayerCommands.h"
#include "app/session/SessionInfoModel.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"
#include "game/boot/ConfigCommands.h"
#include "game/ui/IPyxaUIManager.h"
#include "game/navigation/Navigation.h"
#include "game/ui/LoadingScreen.h"
#include "game/ui/Question.h"
#include "game/ui/Rewards.h"
#include "core/commands/CommandsSequence.h"
#include "core/logging/LogMan.h"
#include "core/utility/StringUtil.h"
#include "platform/device/Global.h"
#include "platform/network/IHttpNetworkService.h"
#include "slots/services/IProgressivesService.h"
#include "slots/services/ISlotSubsystem.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/SlotWinReactionsSubsystem.h"

namespace Kelvra::Pyxa {

using enum WidgetDisplayOptions;

namespace {

constexpr float patience = 8;             // seconds until the player is told why it takes so long
constexpr double longestAbsence = 30 * 60;  // seconds
constexpr const char* closed = "The casino can't let you in right now. Your coins are safe there.";
constexpr const char* slow = "The casino takes longer than usual to answer. You can wait a little, or try again.";

}  // namespace

Routine LoginCmd::ExecAsync() {
    _loadingMonitor->setNewLoadingStep(GameCodes::Login);
    const auto login = _api->Login({.AuthProvider = LoginRequestData::ProvidersNames::DeviceId,
                                    .ProviderUID = *_deviceId,
                                    .ClientVersion = AppInfo::Version,
                                    .PlatformKey = Global::platform});
    co_await login;
    const std::string failure = failureOf(*login);
    if (!failure.empty() || !login->Result().Data) {
        setErrorStatus(CmdErrorCodes::LOGIN_FAILED, failure);
        co_return;
    }
    _sessionInfo->PID = login->Result().Data->PID;
    _sessionInfo->SetSessionToken(login->Result().Data->SessionToken);
}

Routine FetchWorldCmd::ExecAsync() {
    const auto benefits = _api->GetBenefits();
    const auto map = _api->GetMapConfig();
    const auto firstSpins = _api->GetFTUE();
    co_await benefits;
    co_await map;
    co_await firstSpins;
    for (const std::string& failure : {failureOf(*benefits), failureOf(*map), failureOf(*firstSpins)}) {
        if (!failure.empty()) setErrorStatus(CmdErrorCodes::GET_CONFIG_FAILED, failure);
    }
    if (Status().IsError()) co_return;
    *_benefits = benefits->Result().Data.value_or(GlobalBenefitsData());
    *_firstSpins = firstSpins->Result().Data.value_or(FTUEResponseData());

    const WorldMapResponseData worlds = map->Result().Data.value_or(WorldMapResponseData());
    _slots->setBetsSteps(worlds.BetLevels);
    const auto current = std::ranges::find(worlds.Worlds, worlds.CurrentWorldID, &WorldData::ID);
    if (current != worlds.Worlds.end()) _slots->UpdateCommonWagerMinValue(current->MinBet);
    if (!worlds.Progressives.Enabled) co_return;
    const auto jackpots = _progressives->FetchSWProgressiveValue(worlds.Progressives.Global);
    co_await jackpots;
    std::vector<ProgressiveInfo> siteWide;
    for (const ProgressiveData& each : jackpots->Result()) siteWide.push_back({each.KeyName, each.MinBet, each.MaxBet});
    _slots->setSiteWideProgressives(std::move(siteWide));
}

void LoginSubsystem::Construct() {
    _invalidSessionTokenSignal->addListener<&LoginSubsystem::onSessionEnded>(*this);
    _connectionLostSignal->addListener<&LoginSubsystem::onConnectionLost>(*this);
    _showStoreSignal->addListener<&LoginSubsystem::onStoreWanted>(*this);
}

Routine LoginSubsystem::initialize_co() {
    _uiManager->Present(WidgetName::DialogStartAppLoading, Additive,
                        LoadingScreenData{.State = _loadingMonitor->State});
    if (!_notice.empty()) co_await ask(*_uiManager, {.Message = _notice, .PositiveButtonText = "GO ON"});
    start(watchStart());
    co_await until([this] { return _network->Connected(); });
    _commands->Execute<FetchLoadingScreenDataCmd>(true);
    const auto entered = _commands->GetEmptySequence()
                             .Add<GetConfigCmd>()
                             .Add<PerformVersionCheckCmd>()
                             .Add<LoginCmd>(false, _deviceId)
                             .Add<StartBatchRequestsCmd>()
                             .Add<SyncResourceAttributesWithServerCmd>()
                             .Add<UpdateVipTierConfigCmd>()
                             .Add<FetchPlayerDataCmd>()  // knows how much the player may have
                             .Add<SyncPlayerResourcesCmd>()
                             .Add<FetchAllPlayerStatsCmd>()
                             .Add<InitLevelConfigCmd>()
                             .Add<FetchWorldCmd>()
                             .Add<DetermineBetsCmd>()
                             .Add<SlotMathTemplateCmd>()
                             .Exec();
    co_await entered;
    if (entered->IsError()) {
        offerNewStart(closed);
        co_return;
    }
    _winReactions->Init();
    co_await _navigation->goTo(NavigationState::Map);
    _commands->Execute<EndBatchRequestsCmd>(true);
}

// However slow the casino is, or silent, the player learns of it and may begin anew.
Routine LoginSubsystem::watchStart() {
    const auto step = [this] { return _loadingMonitor->getCurrentLoadingStep(); };
    for (float waited = 0; waited < patience && step() != GameCodes::Complete; co_await nextFrame()) {
        const bool isPlayerAsked = step() == GameCodes::Update || _isConnectionLost;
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
                 ->Present(WidgetName::DialogAlert, Additive | Animated,
                           ShowAlertArgs{.Message = std::move(message),
                                         .Callback = begin,
                                         .PositiveButtonText = "TRY AGAIN",
                                         .Title = "ONE MOMENT",
                                         .Symbol = "lantern",
                                         .IgnoreOutsideClick = true})
                 ->Result();
}

// Several calls may fail in one session's end.
void LoginSubsystem::onSessionEnded(const SessionTokenExpiredSignalArgs& args) {
    if (!_login.isRunning() && args.ExpiredToken == _sessionInfo->SessionToken()) _login = start(logInAgain());
}

// The games that were played since wait for the new session, so only success ends this.
Routine LoginSubsystem::logInAgain() {
    for (;;) {
        co_await until([this] { return _network->Connected(); });
        const auto login = _commands->Execute<LoginCmd>(false, _deviceId);
        co_await login;
        if (!login->IsError()) break;
        co_await ask(*_uiManager, {.Message = closed, .PositiveButtonText = "TRY AGAIN"});
    }
}

// Asked to look again, the network tells what it finds, so that this comes back if nothing has changed.
void LoginSubsystem::onConnectionLost() {
    if (_offer || std::exchange(_isConnectionLost, true)) return;  // the player knows
    _showNoConnectionSignal->dispatch({.ManualRetryAllowed = true, .OnManualRetry = [this] {
                                           _isConnectionLost = false;
                                           _network->ForceVerifyConnection();
                                       }});
}

// Who has been away for long finds the casino as it is now.
void LoginSubsystem::resume() {
    const bool isBackLate = _leftAt && Clock::seconds() - *_leftAt > longestAbsence;
    _leftAt.reset();
    if (isBackLate) _rebootSignal->dispatch();
}

void LoginSubsystem::onStoreWanted(const ShowStoreData& data) {
    start(helpOut());
}

// There is nothing to buy yet, but the casino gives some coins each hour.
Routine LoginSubsystem::helpOut() {
    const auto bonus = _api->PostHourlyBonus();
    co_await bonus;
    std::string message =
        "You don't have the coins for this bet. Choose a lower one, or come back for your next bonus.";
    if (failureOf(*bonus).empty() && bonus->Result().Data) {
        const auto& gained = bonus->Result().Data->DeltaResources;
        _rewards->give(gained, Stage::current().size * 0.5F);
        message = "You are out of coins, but your hourly bonus is here: " +
                  StringUtil::GetPriceFormat(Sum(gained, ResourcesKeys::CREDITS)) + " coins!";
    }
    _showAlertSignal->dispatch({.Message = message});
}

}  // namespace Kelvra::Pyxa
