#pragma once
#include "app/api/records/Login.h"
#include "core/runtime/Service.h"
#include "game/ui/DialogsSignals.h"
#include "platform/store/LocalDataService.h"

namespace pyxa {

class CommandsExecutor;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IResourceParameters;
class IServerAPIv1;
class PlayerDataModel;
struct RebootSignal;
struct WorldAchievementTrackSignal;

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

    Inject<CommandsExecutor> _commands{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<IServerAPIv1> _api{this};
    Inject<LocalDataService> _localData{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<RebootSignal> _rebootSignal{this};
    Inject<WorldAchievementTrackSignal> _achievementTrackSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    mutable LocalDataService _keys;  // they outlive what the device knows
};

}  // namespace pyxa
