#include "game/bingo/Bingo.h"

#include "app/session/ContextLayer.h"
#include "game/bingo/BGSubsystem.h"

namespace Kelvra::Pyxa {

void addBingo(ContextLayer& layer, Navigation& navigation, WidgetPrefabs& widgets) {
    layer.add<BGSubsystem>();
}

}  // namespace Kelvra::Pyxa
