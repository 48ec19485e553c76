/*
 * Combines poses that act in the same frame, and blends one pose into another. Combining adds
 * shifts, turns and glow but multiplies sizes and colours, so a pose left at its defaults has no
 * effect on those.
 */
#include "engine/scene/Pose.h"

#include <algorithm>
#include <cmath>

namespace engine {

Pose operator*(const Pose& a, const Pose& b) {
    return {a.x + b.x,
            a.y + b.y,
            a.turn + b.turn,
            a.wide * b.wide,
            a.tall * b.tall,
            a.red * b.red,
            a.green * b.green,
            a.blue * b.blue,
            a.opacity * b.opacity,
            a.glow + b.glow,
            std::max(a.shine, b.shine),
            a.frame + b.frame};
}

Pose lerp(const Pose& from, const Pose& to, float t) {
    constexpr float Pose::* parts[] = {&Pose::x,     &Pose::y,    &Pose::wide, &Pose::tall,   &Pose::red,
                                       &Pose::green, &Pose::blue, &Pose::glow, &Pose::opacity};
    Pose result = to;  // a band of light and a picture's number don't blend
    for (float Pose::* part : parts) result.*part = std::lerp(from.*part, to.*part, t);
    // From 350 to 10 degrees the remainder is -20, so t = 0.25 gives 10 - 15 = -5, not a turn back
    // through 180.
    result.turn = to.turn + std::remainder(from.turn - to.turn, 360.0F) * (1 - t);  // the short way
    return result;
}

}  // namespace engine
