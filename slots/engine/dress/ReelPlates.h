#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// A plate above each reel for whatever it has to tell, such as a prize. The machine's own drawing may say where and
// what they are.
std::vector<Ref<SceneObject>> addReelPlates(const SlotGameController& game);

// Another one beside the reels, for what will come to the first of them.
SceneObject& addWaitingPlate(const SlotGameController& game);

}  // namespace pyxa
