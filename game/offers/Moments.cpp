/*
 * Turns three signals, the end of a game, a change of level and a finished move, into popup
 * triggers that go out on one shared signal. One event may send several triggers, one after the
 * other. Moves are judged against the last place and the last world, which onMoved keeps between
 * calls.
 */
#include "game/offers/Moments.h"

#include "game/worlds/WorldMapSubSystem.h"
#include "slots/services/LevelConfigSubsystem.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

using enum TriggerType;

void Moments::construct() {
    _slotGameEndSignal->addListener<&Moments::onGameEnded>(*this);
    _levelChangedSignal->addListener<&Moments::onLevelChanged>(*this);
    _navigationMoveFinishedSignal->addListener<&Moments::onMoved>(*this);
}

void Moments::onGameEnded(const SlotGamePlaySignalArgs&) {
    _triggeredSignal->dispatch({spin});
    _triggeredSignal->dispatch({bankroll_under_x});
}

void Moments::onLevelChanged(const LevelChangedArgs& level) {
    // A jump from level 4 to 6 sends both triggers for 5, then both for 6. A level that isn't
    // higher sends nothing.
    for (std::int32_t reached = level.PreviousLevel + 1; reached <= level.NewLevel; reached++) {
        _triggeredSignal->dispatch({level_reached, reached});
        _triggeredSignal->dispatch({level_x_reached, reached});
    }
}

// Inside a machine the player is still in its world. Whoever looks at a promotion has neither left one nor come to one.
void Moments::onMoved(const WorldNavigationMoveArgs& place) {
    if (std::exchange(_place, place).Destination == NavigationState::Slot) _triggeredSignal->dispatch({slot_exit});
    const WorldData* world = _worldMap->getWorldData(place.DestinationId);
    const bool isPromotion = world && world->IsPreviewWorld;
    if (place.Destination == NavigationState::Slot || isPromotion || place.DestinationId == _worldId) return;
    const std::string left = std::exchange(_worldId, place.DestinationId);
    for (const auto& [world, any, one] :
         {std::tuple(left, world_exit, world_exit_id), {_worldId, world_enter, world_enter_id}}) {
        // Empty on the first move and for the map, which has no triggers of its own.
        if (world.empty()) continue;
        _triggeredSignal->dispatch({.Trigger = any, .WorldId = world});
        _triggeredSignal->dispatch({.Trigger = one, .WorldId = world});
    }
}

}  // namespace pyxa
