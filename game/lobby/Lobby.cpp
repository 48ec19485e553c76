/*
 * Puts the lobby together: it adds the services and signals to the layer, registers the dialogs,
 * binds signals to the commands that answer them, and gives navigation its two screens.
 */
#include "game/lobby/Lobby.h"

#include "app/session/ContextLayer.h"
#include "game/bonuses/Bonuses.h"
#include "game/lobby/CustomSkin.h"
#include "game/lobby/GameIcon.h"
#include "game/lobby/HigherBets.h"
#include "game/lobby/JackpotSign.h"
#include "game/lobby/LevelUpDialog.h"
#include "game/lobby/LobbyButtons.h"
#include "game/lobby/MachineList.h"
#include "game/lobby/MapScreen.h"
#include "game/lobby/Painter.h"
#include "game/lobby/TargetPopup.h"
#include "game/lobby/WorldOpenedPopup.h"
#include "game/lobby/WorldOpening.h"
#include "game/lobby/WorldScreen.h"
#include "game/progress/Progress.h"
#include "game/worlds/Worlds.h"

namespace pyxa {

void addLobby(ContextLayer& layer, Navigation& navigation, WidgetPrefabs& widgets) {
    addProgress(layer);
    addWorlds(layer);
    addBonuses(layer, widgets);
    layer.addSignals<ShowTargetPopupSignal, WorldOpeningPopupCloseSignal>();
    layer.add<Painter>();
    layer.add<CustomSkin>();
    layer.add<LobbyButtons>();
    layer.add<GameIcon>();
    layer.add<HigherBets>();
    layer.add<JackpotSign>();
    layer.add<WorldOpening>();

    // The commands present their dialogs by name, so each name needs its prefab: ShowLevelUpCmd,
    // for one, depends on registerLevelUpDialog.
    registerTargetPopup(widgets);
    registerWorldOpenedPopup(widgets);
    registerLevelUpDialog(widgets);
    registerMachineList(widgets);
    layer.bindCommand<ShowTargetPopupSignal, ShowTargetPopupCommand>();
    // From here on, dispatching the signal is enough to run the command, and the sender needn't
    // know the dialog.
    layer.bindCommand<ShowLevelUpSignal, ShowLevelUpCmd>();

    navigation.add<MapScreen>(NavigationState::Map);
    navigation.add<WorldScreen>(NavigationState::World);
}

}  // namespace pyxa
