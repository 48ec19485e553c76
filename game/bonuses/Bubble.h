#pragma once
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// A few words beside something that was pressed, or as near to it as no button is covered.
void showBubble(SceneObject& parent, Vec2 at, std::string_view text);

}  // namespace pyxa
