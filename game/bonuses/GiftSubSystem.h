#pragma once
#include <deque>

#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "slots/services/IGiftSubSystem.h"

namespace pyxa {

class ClaimFaults;
struct GlobalBenefitsData;
class Guards;
class IAnalyticsProvider;
class IPlayerResources;
class IPyxaUIManager;
class IServerAPIv2;
class LoadingMonitor;
struct NavigationMoveFinishedSignal;
class Rewards;
struct WorldNavigationMoveArgs;

// Opens the player's gift bags one after another, and at the game's start those that were left over. Whoever waits for
// a bag goes on in any case; one that can't be opened now stays with the player.
class GiftSubSystem : public Service, public IGiftSubSystem {
public:
    void claimGift(ClaimGiftSignalArgs gift) override;

protected:
    void construct() override;

private:
    Routine openAll();
    Routine openFully(ClaimGiftSignalArgs gift);
    Routine open(ClaimGiftSignalArgs gift);
    Routine openLeftOvers();
    void onMoved(const WorldNavigationMoveArgs&);

    Inject<IServerAPIv2> _api{this};
    Inject<ClaimFaults> _faults{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<Guards> _guards{this};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<Rewards> _rewards{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::deque<ClaimGiftSignalArgs> _waiting;
    RoutineHandle _opening;
    bool _isHere = false;  // the player
};

}  // namespace pyxa
