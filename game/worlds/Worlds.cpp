#include "game/worlds/Worlds.h"

#include "app/session/ContextLayer.h"
#include "game/worlds/FSSubsystem.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace Kelvra::Pyxa {

void addWorlds(ContextLayer& layer) {
    layer.addSignals<MapInitializedSignal, UpdateFavoritesSignal, FSNeedShowTooltipSignal>();
    layer.add<FSSubsystem>();
    layer.add<WorldMapSubSystem>();
}

}  // namespace Kelvra::Pyxa
