#pragma once
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// Great golden letters on an arc that slam into the screen one after another and then hop in a wave: MEGA WIN, JACKPOT.
// They are as high as their object and no wider. The colour is that of their sides.
SceneObject& addHeadline(SceneObject& parent, std::string_view text, Vec2 at, Vec2 size, std::string_view color);

}  // namespace pyxa
