/*
 * Puts the parts of the mini-game into the given layer, MiniGameSubsystem also as its
 * IMiniGameData, and registers the widgets of the pick-a-box screen.
 */
#include "game/boxes/Boxes.h"

#include "app/session/ContextLayer.h"
#include "game/boxes/BoxesPanel.h"
#include "game/boxes/MiniGamePickABox.h"
#include "game/boxes/MiniGameSubsystem.h"
#include "game/boxes/PickABoxScreen.h"

namespace pyxa {

void addBoxes(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<MiniGamePickABox>();
    layer.add<MiniGameSubsystem, IMiniGameData>();
    layer.add<BoxesPanel>();
    registerPickABox(widgets);
}

}  // namespace pyxa
