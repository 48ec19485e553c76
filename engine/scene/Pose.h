#pragma once
#include "engine/base/Geometry.h"

namespace engine {

// What animations add to an object, and to the look of all below it, for one frame. A new one changes nothing.
struct Pose {
    float x = 0, y = 0;                               // shift, in the object's own widths and heights
    float turn = 0;                                   // degrees
    float wide = 1, tall = 1;                         // factors of the size
    float red = 1, green = 1, blue = 1, opacity = 1;  // factors of the colour
    float glow = 0;                                   // light added: 1 adds the picture once more
    float shine = 0;                                  // how far a band of light has crossed it, up to 1
    float frame = 0;                                  // which picture of a flip-book

    bool operator==(const Pose&) const = default;
};

Pose operator*(const Pose& a, const Pose& b);  // both at once
Pose lerp(const Pose& from, const Pose& to, float t);

}  // namespace engine
