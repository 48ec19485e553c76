#pragma once
#include <string>

#include "engine/base/Geometry.h"

namespace engine {

// What the player did. Positions are pixels of the picture, from its lower left corner.
struct InputEvent {
    enum class Kind { PointerMove, PointerDown, PointerUp, Wheel, KeyDown, KeyUp, Text, Focus, Pause, Quit };

    Kind kind;
    Vec2 position;     // pointer events
    Vec2 wheel;        // notches to the right and up
    std::string text;  // a key's name ("Space", "Return", "F1", "A") or typed text
    bool on = false;   // Focus, Pause: gained or lost
};

}  // namespace engine
