#include "game/boxes/Boxes.h"

#include "app/session/ContextLayer.h"
#include "game/boxes/BoxesPanel.h"
#include "game/boxes/MGPickABox.h"
#include "game/boxes/MGSubsystem.h"
#include "game/boxes/PickABoxScreen.h"

namespace Kelvra::Pyxa {

void addBoxes(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<MGPickABox>();
    layer.add<MGSubsystem, IMGData>();
    layer.add<BoxesPanel>();
    registerPickABox(widgets);
}

}  // namespace Kelvra::Pyxa
