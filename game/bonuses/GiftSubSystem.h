#pragma once
#include <deque>

#include "core/operations/Operation.h"
#include "core/runtime/Service.h"
#include "slots/services/IGiftSubSystem.h"

namespace pyxa {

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
    void onArrived() { start(openLeftOvers()); }

    Inject<class IServerAPI> _api{this};
    Inject<class ClaimFaults> _faults{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class Guards> _guards{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class Rewards> _rewards{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::deque<ClaimGiftSignalArgs> _waiting;
    RoutineHandle _opening;
};

}  // namespace pyxa
