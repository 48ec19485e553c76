#pragma once
#include "core/commands/Command.h"
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/Widget.h"
#include "engine/base/Clock.h"
#include "engine/scene/Task.h"
#include "game/ui/DialogsSignals.h"

namespace pyxa {

struct LoginRequestData;
struct SessionTokenExpiredSignalArgs;

// Begins a session for this device's guest, or for the player who has logged in here.
class LoginCmd : public AsyncCommand {
    Routine execAsync() override;

    Argument<std::string> _deviceId{this};
    Inject<class IServerAPI> _api{this};
    Inject<class SessionInfoModel> _sessionInfo{this};
    Inject<class LoadingMonitor> _loadingMonitor{this};
    Inject<class OutsideAccount> _account{this, InjectionObligationType::Optional};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

// Ends the purchases that the last run has left behind, before the player's coins are asked for.
class FinishPurchasesCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<class PurchasingSubsystem> _purchasing{this};
};

// The worlds with all that depends on them, and how the player's first games end.
class FetchWorldCmd : public AsyncCommand {
    Routine execAsync() override;

    Inject<class IServerAPI> _api{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct FTUEResponseData> _firstSpins{this};
};

// Lets the player in, and in again when their session has ended. It tells them what keeps them from playing.
class LoginSubsystem : public Service {
public:
    // The notice is for the player, before they are let in; mostly there is none. It outlives a new start. Where their
    // account can't be opened it says so, and they can only begin anew.
    LoginSubsystem(std::string deviceId, ShowAlertArgs& notice, bool isAccountOpen)
        : _deviceId(std::move(deviceId)), _notice(notice), _isAccountOpen(isAccountOpen) {}

    Routine initialize_co() override;
    void pause() override { _leftAt = Clock::seconds(); }
    void resume() override;

protected:
    void construct() override;

private:
    Task<bool> enter();
    void report(const CommandExecutionStatus& failure);
    Routine watchStart();
    Routine endBatch();
    Routine askAgain();
    void offerNewStart(std::string message);
    void onSessionEnded(const SessionTokenExpiredSignalArgs& args);
    void makeRoom();
    Routine logInAgain();
    Routine takePlayMoney();
    void onConnectionLost();
    Routine holdMachine();

    const std::string _deviceId;
    ShowAlertArgs& _notice;
    const bool _isAccountOpen;
    RoutineHandle _login;  // during the game
    WidgetMonitor _offer;
    bool _isConnectionLost = false;
    std::optional<double> _leftAt;

    Inject<CommandsExecutor> _commands{this};
    Inject<class CustomSkin> _skin{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class HttpNetworkService> _network{this};
    Inject<IServerAPI> _api{this};
    Inject<class LevelConfigSubsystem> _levelConfig{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class VipTierConfig> _vipTiers{this};
    Inject<PurchasingSubsystem> _purchasing{this};
    Inject<class Navigation> _navigation{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<class DeepLinkService> _links{this};
    Inject<class LoginDestinationModel> _destination{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<class SlotWinReactionsSubsystem> _winReactions{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<ConnectionLostSignal> _connectionLostSignal{this};
    Inject<struct InvalidSessionTokenSignal> _invalidSessionTokenSignal{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<ShowNoConnectionSignal> _showNoConnectionSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
};

}  // namespace pyxa
