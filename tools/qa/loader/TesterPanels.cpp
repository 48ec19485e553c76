/*
 * Hangs a CheatBase on a new child of each machine that is entered, and injects it once it is
 * there.
 */
#include "tools/qa/loader/TesterPanels.h"

#include "app/session/PlayerDataModel.h"
#include "core/injection/Injector.h"
#include "tools/qa/loader/CheatBase.h"

namespace pyxa {

void TesterPanels::construct() {
    _slotGameEnteredSignal->addListener<&TesterPanels::onEntered>(*this);
}

void TesterPanels::onEntered(const SlotGameEnterStartArgs& args) {
    // A missing player model lets the panel through; a present one must be a test user's.
    if (_player && !_player->TestUser) return;
    SceneObject& machine = dynamic_cast<Component&>(*args.Item).object();
    _injector->inject(machine.addChild("Cheat").add<CheatBase>(*args.Item));
}

}  // namespace pyxa
