/*
 * Registers the mini challenges with a session layer: their progress signal, the subsystem behind
 * its interface, the icon and the prefab of the dialog.
 */
#include "game/challenges/Challenges.h"

#include "app/session/ContextLayer.h"
#include "game/challenges/MiniChallengeDialog.h"
#include "game/challenges/MiniChallengeIcon.h"

namespace pyxa {

void addChallenges(ContextLayer& layer, WidgetPrefabs& widgets) {
    layer.addSignals<MiniChallengeProgressChangedSignal>();
    layer.add<MiniChallengeSubsystem, IMiniChallengeSubsystem>();
    layer.add<MiniChallengeIcon>();
    registerMiniChallengeDialog(widgets);
}

}  // namespace pyxa
