/*
 * Adds the signals and both services of the worlds to a layer, together because the services
 * inject each other.
 */
#include "game/worlds/Worlds.h"

#include "app/session/ContextLayer.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {

void addWorlds(ContextLayer& layer) {
    layer.addSignals<MapInitializedSignal, UpdateFavoritesSignal, FavoriteTooltipSignal>();
    layer.add<FavoritesSubsystem>();
    layer.add<WorldMapSubSystem>();
}

}  // namespace pyxa
