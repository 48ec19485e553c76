/*
 * Fills the layer in one call. What addUserInterface returns goes straight on to registerPaytable,
 * and the navigation comes last, after the two signals, with a screen for the map and one for the
 * slot. The templates are bound, not made here.
 */
#include "game/boot/Shell.h"

#include "app/session/ContextLayer.h"
#include "engine/ui/Templates.h"
#include "game/lobby/MachineMenu.h"
#include "game/machine/MachineScreen.h"
#include "game/machine/MachineSides.h"
#include "game/topbar/GameMenu.h"
#include "game/ui/UserInterface.h"
#include "slots/engine/paytable/PaytableWidget.h"

namespace pyxa {

void addShell(ContextLayer& layer, Templates& machines) {
    layer.bind(machines);
    registerPaytable(addUserInterface(layer));
    layer.add<GameMenu>();
    layer.add<MachineSides>();
    layer.add<MachineWardrobe>();

    layer.addSignals<NavigationMoveStartedSignal, PlayerArrivedSignal>();
    auto& navigation = layer.add<Navigation>();
    navigation.add<MachineMenu>(NavigationState::Map);
    navigation.add<MachineScreen>(NavigationState::Slot);
}

}  // namespace pyxa
