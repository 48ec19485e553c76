/*
 * Puts the bingo subsystem, icon and tutorial into the given layer, then registers the prefabs of
 * the hall and of the dialogs.
 */
#include "game/bingo/Bingo.h"

#include "app/session/ContextLayer.h"
#include "game/bingo/BingoDialogs.h"
#include "game/bingo/BingoIcon.h"
#include "game/bingo/BingoSubsystem.h"
#include "game/bingo/BingoTutorial.h"
#include "game/bingo/BingoWidget.h"

namespace pyxa {

void addBingo(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.add<BingoSubsystem>();
    layer.add<BingoIcon>();
    layer.add<BingoTutorial>();
    registerBingoHall(widgets);
    registerBingoDialogs(widgets);
}

}  // namespace pyxa
