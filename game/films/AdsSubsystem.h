/*
 * Declares the service behind the rewarded films, which others use through IAdsSubsystem: ask
 * whether a film is available, then show it. Showing repeats that check itself, so the answer may
 * be out of date by then without harm to the limits.
 */
#pragma once
#include <map>

#include "core/runtime/Service.h"
#include "engine/base/Random.h"
#include "game/ui/IAdsSubsystem.h"

namespace pyxa {

struct DynamicPopupTriggeringArgs;

// Where others show adverts, the house shows films about its own machines.
class AdsSubsystem : public Service, public IAdsSubsystem {
public:
    // False means that nothing was started. True comes back at once, long before the film ends.
    bool showRewardedVideo(AdVideoTrigger trigger) override;
    bool isRewardedVideoAvailable(AdVideoTrigger trigger) override;

protected:
    void construct() override;

private:
    // Defined in the source file, which is enough here because only references to it are passed.
    struct Limits;

    void onTriggered(const DynamicPopupTriggeringArgs& moment);
    Routine show(AdVideoTrigger trigger);
    Routine reward(std::int64_t credits);
    std::vector<std::string> chooseMachines();
    static const Limits& limitsOf(AdVideoTrigger trigger);

    Inject<class ClaimFaults> _faults{this};
    Inject<class CommandsExecutor> _commands{this};
    Inject<class LevelConfigSubsystem> _levelConfig{this};
    Inject<class IMusicService> _musicService{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IServerAPI> _api{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<struct ShowAlertSignal> _showAlertSignal{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    engine::Random _random;
    // Panel and popup are counted apart, so films watched from one don't use up the other's limit.
    std::map<AdVideoTrigger, std::int32_t> _watched;  // to the end, since the game was started
    // Runs from the start of a film until its reward is done, and no other film is available
    // meanwhile.
    RoutineHandle _showing;
};

}  // namespace pyxa
