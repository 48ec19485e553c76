#pragma once
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/ReelsKit.h"

namespace pyxa {

// Builds what players see of a machine: reels, wins, background, and the shows of its parts.
SlotGameController& buildMachine(SceneObject& object, const MachineEntry& machine);

// A light around each reel, switched off.
std::vector<Ref<SceneObject>> addReelLights(SceneObject& machine, const SlotReelsGroupController& reels,
                                            std::string_view color);

// What lies behind the symbols of a reel.
PicturePtr drawReelBackground(const SlotReelsGroupController& reels, std::string_view paper);

}  // namespace pyxa
