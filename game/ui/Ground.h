#pragma once
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// What stands behind all else on a full screen, drawn for the usual shape of a window. In a higher one it grows until
// it fills it.
SceneObject& addGround(SceneObject& screen);

}  // namespace pyxa
