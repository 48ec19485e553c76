#include "engine/animation/Pose.h"

#include <cmath>

namespace engine {

Pose lerp(const Pose& from, const Pose& to, float t) {
    constexpr float Pose::* parts[] = {&Pose::x,     &Pose::y,    &Pose::wide, &Pose::tall,   &Pose::red,
                                       &Pose::green, &Pose::blue, &Pose::glow, &Pose::opacity};
    Pose result = to;  // a band of light and a picture's number don't blend
    for (float Pose::* part : parts) result.*part = std::lerp(from.*part, to.*part, t);
    result.turn = to.turn + std::remainder(from.turn - to.turn, 360.0F) * (1 - t);  // the short way
    return result;
}

}  // namespace engine
