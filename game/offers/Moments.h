#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "game/ui/OfferTriggers.h"

namespace pyxa {

struct LevelChangedArgs;
struct SlotGamePlaySignalArgs;

// Tells of the moments for offers that nobody else sees: a game has ended, a level is reached, the player has come to a
// place or left it.
class Moments : public Service {
protected:
    void construct() override;

private:
    void onGameEnded(const SlotGamePlaySignalArgs&);
    void onLevelChanged(const LevelChangedArgs& level);
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<DynamicPopupTriggeredSignal> _triggeredSignal{this};
    Inject<struct LevelChangedSignal> _levelChangedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<struct SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<class WorldMapSubSystem> _worldMap{this};

    WorldNavigationMoveArgs _place;  // where the player was last
    std::string _worldId;            // the last world that they were in; empty on the map
};

}  // namespace pyxa
