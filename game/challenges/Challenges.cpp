#include "game/challenges/Challenges.h"

#include "app/session/ContextLayer.h"
#include "game/challenges/MCDialog.h"
#include "game/challenges/MCIcon.h"

namespace Kelvra::Pyxa {

void addChallenges(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.addSignals<MCProgressChangedSignal>();
    layer.add<MCSubsystem, IMCSubsystem>();
    layer.add<MCIcon>();
    registerMCDialog(widgets);
}

}  // namespace Kelvra::Pyxa
