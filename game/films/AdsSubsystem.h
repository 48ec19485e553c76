#pragma once
#include <map>

#include "core/runtime/Service.h"
#include "engine/base/Random.h"
#include "game/ui/IAdsSubsystem.h"

namespace pyxa {

class ClaimFaults;
class CommandsExecutor;
struct DynamicPopupTriggeredSignal;
struct DynamicPopupTriggeringArgs;
class IAnalyticsProvider;
class ILevelConfigSubsystem;
class IMusicService;
class IPyxaUIManager;
class IResourceParameters;
class IServerAPIv1;
class PlayerDataModel;
class Rewards;
struct ShowAlertSignal;
class WorldMapSubSystem;

// Where others show adverts, the house shows films about its own machines.
class AdsSubsystem : public Service, public IAdsSubsystem {
public:
    bool showRewardedVideo(AdVideoTrigger trigger) override;
    bool isRewardedVideoAvailable(AdVideoTrigger trigger) override;

protected:
    void construct() override;

private:
    struct Limits;

    void onTriggered(const DynamicPopupTriggeringArgs& moment);
    Routine show(AdVideoTrigger trigger);
    Routine reward(std::int64_t credits);
    std::vector<std::string> chooseMachines();
    static const Limits& limitsOf(AdVideoTrigger trigger);

    Inject<ClaimFaults> _faults{this};
    Inject<CommandsExecutor> _commands{this};
    Inject<ILevelConfigSubsystem> _levelConfig{this};
    Inject<IMusicService> _musicService{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<IServerAPIv1> _api{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<Rewards> _rewards{this};
    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    engine::Random _random;
    std::map<AdVideoTrigger, std::int32_t> _watched;  // to the end, since the game was started
    RoutineHandle _showing;
};

}  // namespace pyxa
