#pragma once
#include <string>
#include <string_view>

#include "engine/base/Geometry.h"
#include "engine/draw/Svg.h"

namespace pyxa {

using namespace engine;

// How a part of a landmark moves: it turns, or goes to and fro.
struct Motion {
    float seconds = 4;       // for one way there and back
    float turn = 0;          // degrees a second
    float angle = 0;         // degrees to each side
    Vec2 pivot{0.5F, 0.5F};  // about which it does; 0 is the left and the foot
    Vec2 drift;              // pixels to each side
    float stretch = 0;       // of its height
    float fade = 0;          // how much of its light goes
};

// What tells one world from the others: its name, sky, land and lettering. Its landmark is content/pictures/world/<id>.
struct WorldLook {
    std::string_view id;
    std::string_view name;
    std::string_view shortName;             // where a neighbour speaks of it
    std::uint32_t sky[3];                   // from the zenith to the horizon
    std::string_view land[3], edge, plant;  // from far to near
    std::string_view sign;
    std::uint32_t neon;  // of its name in its street
    Motion motion{};     // of its landmark

    // A promotion's world, "game_icon_featured_downtown", borrows the look of another. One that is unknown looks like
    // the first.
    static const WorldLook& of(std::string_view worldId);

    std::string landmark() const { return "world/" + std::string(id); }
    std::string spoken() const;  // "the Welcome Plaza", "Downtown"
    std::string music() const;   // its own, wherever a host has put it
    SvgValues groundColors() const;
};

std::string cssColor(std::uint32_t rgb);
std::string machinesText(std::size_t count);  // "5 MACHINES"

}  // namespace pyxa
