/*
 * Looks for a free place in growing rings around the wanted one: every 10 pixels outwards, 24
 * directions 15 degrees apart. The first that covers nothing wins; if there is none, the wanted
 * place is returned, moved onto the screen.
 */
#include "game/ui/Room.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr float step = 10, farthest = 700;  // pixels
constexpr int directions = 24;

}  // namespace

Vec2 findRoom(Vec2 wanted, Vec2 size, const std::vector<Rect>& taken) {
    const Vec2 screen = Stage::current().size, half = size * 0.5F;
    const auto isFree = [&](Vec2 at) {
        return std::ranges::none_of(taken, [&](const Rect& area) {
            // Areas that merely touch don't count as covered.
            return std::abs(at.x - area.center().x) < half.x + area.width / 2 &&
                   std::abs(at.y - area.center().y) < half.y + area.height / 2;
        });
    };
    const auto inside = [&](Vec2 at) {
        // The inner maximum keeps the limits in order for something larger than the screen, as
        // clamp requires: half 80 on a width of 100 gives 80 and 80, not 80 and 20.
        return Vec2{std::clamp(at.x, half.x, std::max(half.x, screen.x - half.x)),
                    std::clamp(at.y, half.y, std::max(half.y, screen.y - half.y))};
    };
    for (float distance = 0; distance < farthest; distance += step) {
        for (int i = 0; i < directions; i++) {
            const float angle = radians(360.0F * static_cast<float>(i) / directions);
            const Vec2 at = inside(wanted + Vec2{std::cos(angle), std::sin(angle)} * distance);
            if (isFree(at)) return at;
        }
    }
    return inside(wanted);
}

}  // namespace pyxa
