#include "game/bingo/Bingo.h"

#include "app/session/ContextLayer.h"
#include "game/bingo/BGSubsystem.h"
#include "game/bingo/BGWidget.h"
#include "game/bingo/BingoDialogs.h"
#include "game/bingo/BingoIcon.h"
#include "game/bingo/BingoTutorial.h"

namespace Kelvra::Pyxa {

void addBingo(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<BGSubsystem>();
    layer.add<BingoIcon>();
    layer.add<BingoTutorial>();
    registerBingoHall(widgets);
    registerBingoDialogs(widgets);
}

}  // namespace Kelvra::Pyxa
