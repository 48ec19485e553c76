#pragma once
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/Show.h"
#include "slots/engine/kit/ReelsKit.h"

namespace pyxa {

// Builds what players see of a machine: reels, wins, background, and the shows of its parts.
SlotGameController& buildMachine(SceneObject& object, const MachineEntry& machine);

// A light around each reel, switched off.
std::vector<Ref<SceneObject>> addReelLights(SceneObject& machine, const SlotReelsGroupController& reels,
                                            std::string_view color);

// The same where they promise that a reel is held for the next game, or a jackpot. Great wins have no such lights
// there: they would promise it, too.
std::vector<Ref<SceneObject>> addPromisingLights(const SlotGameController& game);

// The same round a jackpot on the machine's frame, where its name stands above the number.
SceneObject& addMeterLight(SceneObject& machine, const Rect& number, std::string_view color);
std::vector<Ref<SceneObject>> addMeterLights(const SlotGameController& game);  // from the lowest jackpot up

// Where neighbouring reels are seen, as the machine's own objects are placed.
Rect windowOf(const SceneObject& machine, const SlotReelsGroupController& reels, std::size_t first, std::size_t last);

// What lies behind each reel in another light: the machine's own ground, or paper of that colour.
std::vector<PicturePtr> drawGrounds(const SlotGameController& game, const std::string& light);

// The machine's place in another light, which fades in over the usual one.
GameWidget& addPlaceIn(std::string_view main, Color light, const SlotGameController& game);

}  // namespace pyxa
