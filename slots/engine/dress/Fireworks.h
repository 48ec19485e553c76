#pragma once
#include <span>

#include "engine/scene/SceneObject.h"
#include "slots/engine/game/SlotThinConfigAsset.h"

namespace pyxa {

// Rockets that burst at these places, one after the other, each in the next of the colours.
void raiseRockets(engine::SceneObject& parent, std::span<const engine::Vec2> places,
                  const std::vector<engine::Color>& lights);
std::vector<engine::Color> lightsOf(const SlotThinConfigAsset& look);  // the colours of a machine's lamps

}  // namespace pyxa
