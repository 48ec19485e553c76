/*
 * Turns each flake's index into fixed fractions with spread, from which draw takes its size,
 * column, starting height and swing, before the clock adds the motion.
 */
#include "game/lobby/Flakes.h"

#include "engine/scene/World.h"

namespace pyxa {
namespace {

// Evenly spread over 0 to 1, however many there are, and in no pattern that the eye would find.
float spread(int flake, double step) {
    // With a step of 0.7548777, flakes 0, 1 and 2 get about 0.75, 0.51 and 0.26. Without the + 1,
    // flake 0 would get 0 for every step.
    const double sum = step * (flake + 1);
    return static_cast<float>(sum - std::floor(sum));
}

}  // namespace

void Flakes::draw(DrawList& list, const Look& look) const {
    const Rect area = object().rect();
    const double now = world().time().now;
    const float margin = _drift.Largest + _drift.Sway, width = area.width + 2 * margin,
                height = area.height + 2 * _drift.Largest;
    for (int i = 0; i < _drift.Count; i++) {
        // Squaring makes small flakes more frequent: a nearness of 0.5 between sizes 10 and 30
        // gives 15. Small ones also fall more slowly.
        const float nearness = spread(i, 0.7548777),
                    size = std::lerp(_drift.Smallest, _drift.Largest, nearness * nearness);
        const double fallen = now * _drift.Fall * size / _drift.Largest + spread(i, 0.5698403) * height;
        // The way is longer than the area by Largest at both ends, so a flake starts over out of
        // sight. With a height of 740, 1500 fallen leaves 20. Only this rest becomes a float,
        // which keeps the motion smooth in long runs.
        const auto down = static_cast<float>(fallen - std::floor(fallen / height) * height);
        const float phase = 6.2831853F * spread(i, 0.8191725);
        const float sway = _drift.Sway * std::sin(static_cast<float>(std::fmod(now * 0.7, 6.2831853)) + phase);
        const Vec2 at{area.x - margin + spread(i, 0.6180340) * width + sway,
                      area.y + area.height + _drift.Largest - down};
        const auto turned = static_cast<float>(std::fmod(now * _drift.Turn, 360)) * (i % 2 == 0 ? 1.0F : -1.0F);
        list.picture(_picture, {-0.5F, -0.5F, 1, 1}, look.place * Affine::place(at, turned, {size, size}), look.tint);
    }
}

}  // namespace pyxa
