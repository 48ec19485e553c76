#pragma once
#include "game/ui/DialogsSignals.h"
#include "core/commands/Command.h"
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "core/ui/Widget.h"
#include "engine/base/Clock.h"

namespace Kelvra::Zimbre {
class IHttpNetworkService;
}

namespace Kelvra::Pyxa {

struct FTUEResponseData;
struct GlobalBenefitsData;
struct InvalidSessionTokenSignal;
struct LoginRequestData;
struct SessionTokenExpiredSignalArgs;
struct ShowStoreData;
struct ShowStoreSignal;
class IProgressivesService;
class IPyxaUIManager;
class IServerAPIv1;
class IServerAPIv2;
class ISlotSubsystem;
class LoadingMonitor;
class Navigation;
class Rewards;
class SessionInfoModel;
class SlotWinReactionsSubsystem;

// Begins a session for the player of this device.
class LoginCmd : public AsyncCommand {
    Routine ExecAsync() override;

    Argument<std::string> _deviceId{this};
    Inject<IServerAPIv1> _api{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
};

// Which bets and jackpots the player's world offers, and how their first games end.
class FetchWorldCmd : public AsyncCommand {
    Routine ExecAsync() override;

    Inject<IServerAPIv2> _api{this};
    Inject<ISlotSubsystem> _slots{this};
    Inject<IProgressivesService> _progressives{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<FTUEResponseData> _firstSpins{this};
};

// Lets the player in, and in again when their session has ended. It tells them what keeps them from playing.
class LoginSubsystem : public Service {
public:
    // The notice is for the player, before they are let in; mostly there is none.
    LoginSubsystem(std::string deviceId, std::string notice)
        : _deviceId(std::move(deviceId)), _notice(std::move(notice)) {}

    Routine initialize_co() override;
    void pause() override { _leftAt = Clock::seconds(); }
    void resume() override;

protected:
    void Construct() override;

private:
    Routine watchStart();
    void offerNewStart(std::string message);
    void onSessionEnded(const SessionTokenExpiredSignalArgs& args);
    Routine logInAgain();
    void onConnectionLost();
    void onStoreWanted(const ShowStoreData& data);
    Routine helpOut();

    const std::string _deviceId;
    const std::string _notice;
    RoutineHandle _login;  // during the game
    WidgetMonitor _offer;
    bool _isConnectionLost = false;
    std::optional<double> _leftAt;

    Inject<CommandsExecutor> _commands{this};
    Inject<IHttpNetworkService> _network{this};
    Inject<IServerAPIv2> _api{this};
    Inject<Navigation> _navigation{this};
    Inject<Rewards> _rewards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<SessionInfoModel> _sessionInfo{this};
    Inject<SlotWinReactionsSubsystem> _winReactions{this};
    Inject<ConnectionLostSignal> _connectionLostSignal{this};
    Inject<InvalidSessionTokenSignal> _invalidSessionTokenSignal{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<ShowStoreSignal> _showStoreSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<ShowNoConnectionSignal> _showNoConnectionSignal{this};
};

}  // namespace Kelvra::Pyxa
