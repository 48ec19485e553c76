#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/kit/ReelsKit.h"

// Builds a machine's full presentation around its game controller. A machine that shows nothing of its own needs no
// more than that:
//
//   dressMachine(machine.add<FreeSpinsGameController>(createEvaluation()), look);
namespace Kelvra::Pyxa::Slots {

// Reels, wins, background, music and, where there are free spins, their pop-up and counter. What the caller has set
// on the controller already stays.
void dressMachine(FreeSpinsGameController& controller, const SlotThinConfigAsset& look, ReelsLook reels = {});

// A light around each reel, switched off.
std::vector<Ref<SceneObject>> addReelLights(SceneObject& machine, const SlotReelsGroupController& reels,
                                            std::string_view color);

// Behind a win, too, where they usually turn dark.
void keepReelsBright(const SlotReelsGroupController& reels);

// What lies behind the symbols of a reel.
PicturePtr drawReelBackground(const SlotReelsGroupController& reels, std::string_view paper);

}  // namespace Kelvra::Pyxa::Slots
