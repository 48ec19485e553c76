#pragma once
#include <vector>

#include "engine/base/Geometry.h"

namespace pyxa {

using namespace engine;

// Whatever speaks for a moment leaves free what can be pressed: the place nearest to the wanted one where something of
// that size covers none of these areas. All are counted on the screen, places by their middle.
Vec2 findRoom(Vec2 wanted, Vec2 size, const std::vector<Rect>& taken);

}  // namespace pyxa
