#pragma once
#include "app/api/records/Login.h"
#include "core/runtime/Service.h"
#include "game/ui/DialogsSignals.h"
#include "platform/store/LocalDataService.h"

namespace pyxa {

// An account at another house, by whose word the casino lets the player in, so that several people can play on one
// computer and each has coins of their own. The other house is played by a file beside the casino's books: it hands out
// a key for each name. So this service is there only where the casino itself runs on this computer.
class OutsideAccount : public Service {
public:
    explicit OutsideAccount(const std::string& folder) : _keys(folder) {}

    std::string name() const;  // none where this device's guest plays
    bool bringsCoins() const;  // the first one does, and not whoever comes back to it
    LoginRequestData identity(const std::string& name) const;

    // Asks for a name; what a guest has won so far is theirs from then on. Whoever makes the game learns what has led
    // them here.
    void logIn(std::string origin);
    void logOut();  // back to this device's guest

private:
    Routine logIn_co(std::string name, std::string origin);
    Routine offerSwitch(std::string name, std::string_view question, std::string yes);
    Routine logOut_co();
    void restart(std::string_view name);

    Inject<class CommandsExecutor> _commands{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IServerAPI> _api{this};
    Inject<LocalDataService> _localData{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<struct RebootSignal> _rebootSignal{this};
    Inject<struct WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    mutable LocalDataService _keys;  // they outlive what the device knows
};

}  // namespace pyxa
