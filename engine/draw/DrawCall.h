#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <span>

#include "engine/draw/Picture.h"
#include "engine/draw/Shape.h"

namespace engine {

// Whole pixels of the frame, counted from the lower left corner; right and top are the first ones outside.
struct Box {
    int left = 0, bottom = 0, right = 0, top = 0;

    bool operator==(const Box&) const = default;
    bool empty() const { return left >= right || bottom >= top; }
    Box operator&(const Box& o) const {
        return {std::max(left, o.left), std::max(bottom, o.bottom), std::min(right, o.right), std::min(top, o.top)};
    }
};

// A position among a picture's texels, from the centre of its upper left one; 1 is a texel. Whole numbers make every
// machine and every thread choose the same texels.
using Fixed = std::int64_t;
constexpr Fixed kTexel = Fixed{1} << 32;

// One thing to draw, worked out so far that each of its rows can be drawn on its own.
struct DrawCall {
    enum class Kind { Copy, Scale, Turn, Shape };

    Kind kind = Kind::Copy;
    Box box;

    // A picture: what lies under the centre of the box's lower left pixel, and how that changes from pixel to pixel.
    PicturePtr picture;
    std::array<std::uint8_t, 4> bottomTint{}, topTint{};  // factors for blue, green, red and opacity in these rows
    Fixed u = 0, v = 0, uRight = 0, vRight = 0, uUp = 0, vUp = 0;
    Fixed uFrom = 0, uTo = 0, vFrom = 0, vTo = 0;  // what a turned picture shows

    // A shape
    std::size_t firstSide = 0, sides = 0;
    Color topColor, bottomColor;  // multiplied by their opacity
    float low = 0, high = 0;      // where they apply
};

// Draws what of a call lies in a piece of one row, whose first pixel stands in column `left` of the frame. `sides` are
// those of the whole list.
void drawRow(const DrawCall& call, std::span<const Side> sides, int row, int left, std::span<std::uint32_t> pixels);

std::uint64_t mixed(std::uint64_t fingerprint, std::uint64_t value);

// Calls that have the same one look the same.
std::uint64_t fingerprint(const DrawCall& call, std::span<const Side> sides);

// How much a call hides of what lies behind a part of its box.
Picture::Opacity opacity(const DrawCall& call, const Box& part);

}  // namespace engine
