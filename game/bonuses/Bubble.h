#pragma once
#include <string_view>

#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A few words beside something that was pressed, or as near to it as no button is covered. Returns them.
Label& showBubble(SceneObject& parent, Vec2 at, std::string_view text);

}  // namespace pyxa
