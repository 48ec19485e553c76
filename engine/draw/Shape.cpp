/*
 * Turns outlines and thick lines into sides, and sides into the coverage of one row of pixels.
 * addLine builds a line from rectangles and slices of discs, and all of them pass through
 * addOutline, which places the corners in the frame. coverRow cuts each side to its row and notes
 * in `cover` where coverage changes, so that a running sum gives the coverage itself.
 */
#include "engine/draw/Shape.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {

float cross(Vec2 a, Vec2 b) {
    return a.x * b.y - a.y * b.x;
}

// The slice of a disc between two of its radii, counter-clockwise.
void addSlice(std::vector<Side>& sides, Vec2 center, Vec2 from, Vec2 to, const Affine& place) {
    // The absolute value keeps the turn counter-clockwise, even for a half turn whose cross
    // product is -0. The caller decides by the order of the two radii which slice is meant.
    const float angle = std::abs(std::atan2(cross(from, to), from.x * to.x + from.y * to.y));
    const float pixels = std::hypot(place.a, place.b) * from.length();
    // Larger discs get more corners: a quarter of one with a radius of 16 pixels takes 1 +
    // int(1.57 * 4) = 7 steps.
    const int steps = 1 + static_cast<int>(angle * std::sqrt(pixels));
    std::vector<Vec2> corners{center};
    for (int i = 0; i <= steps; i++) {
        const Affine turn =
            Affine::place(center, degrees(angle * static_cast<float>(i) / static_cast<float>(steps)), {1, 1});
        corners.push_back(turn(from));
    }
    addOutline(sides, corners, place);
}

// Where a side crosses a row, from x0 to x1, it covers everything to its right and a part of the pixels it crosses.
void addCrossing(std::span<float> cover, float x0, float x1, float height) {
    auto add = [&](float center, float part) {
        const auto pixel = static_cast<std::size_t>(center);
        // A side at 2.5 with a part of 1 adds 0.5 to pixel 2 and 0.5 to pixel 3. The running sum
        // is then 0.5 in pixel 2 and 1 from there on.
        const float covered = part * (static_cast<float>(pixel + 1) - center);
        cover[pixel] += covered;
        cover[pixel + 1] += part - covered;
    };
    const auto width = static_cast<float>(cover.size() - 1);
    if (x0 > x1) std::swap(x0, x1);
    // A side beyond the right end changes nothing in this row, while one before the left end
    // counts in full from pixel 0.
    if (x0 >= width) return;
    if (x1 <= 0) return add(0, height);
    if (x1 - x0 < 1e-4F) return add(std::max(x0, 0.F), height);

    const float perPixel = height / (x1 - x0);
    if (x0 < 0) add(0, -x0 * perPixel);
    x1 = std::min(x1, width);
    for (float from = std::max(x0, 0.F), to; from < x1; from = to) {
        to = std::min(x1, std::floor(from) + 1);
        add((from + to) / 2, (to - from) * perPixel);
    }
}

}  // namespace

void addOutline(std::vector<Side>& sides, std::span<const Vec2> corners, const Affine& place) {
    if (corners.size() < 3) return;
    // Starting at the last corner closes the outline.
    Vec2 from = place(corners.back());
    for (Vec2 corner : corners) {
        const Vec2 to = place(corner), low = from.y < to.y ? from : to, high = from.y < to.y ? to : from;
        // Level sides cover nothing, and their slope would mean a division by almost zero.
        if (high.y - low.y > 1e-4F) {
            sides.push_back({low.x, low.y, high.y, (high.x - low.x) / (high.y - low.y), from.y < to.y ? 1.F : -1.F});
        }
        from = to;
    }
}

void addLine(std::vector<Side>& sides, std::span<const Vec2> points, float width, const Affine& place) {
    // All pieces run around counter-clockwise, so that they never cancel each other where they overlap.
    Vec2 before;  // from the last piece's middle to its left edge
    for (std::size_t i = 0; i + 1 < points.size(); i++) {
        const Vec2 from = points[i], to = points[i + 1], along = to - from;
        if (along.length() == 0) continue;
        const Vec2 left = Vec2{-along.y, along.x} * (width / 2 / along.length());
        // The first piece acts as if the line had come back on itself, which makes the joint below
        // a half disc: the round start.
        if (before == Vec2{}) before = left * -1;
        // A bend leaves a gap on its outer side only. After a left turn that is the right edge,
        // after a right turn the left one, and the order of the radii keeps both slices
        // counter-clockwise.
        if (cross(before, left) > 0) {
            addSlice(sides, from, before * -1, left * -1, place);
        } else {
            addSlice(sides, from, left, before, place);
        }
        addOutline(sides, std::array{from - left, to - left, to + left, from + left}, place);
        before = left;
    }
    if (before != Vec2{}) addSlice(sides, points.back(), before * -1, before, place);
}

void coverRow(std::span<const Side> sides, int row, int left, std::span<float> cover) {
    const auto bottom = static_cast<float>(row), top = bottom + 1, start = static_cast<float>(left);
    for (const Side& side : sides) {
        const float from = std::max(side.bottom, bottom), to = std::min(side.top, top);
        if (from >= to) continue;
        // The two sides of a shape have opposite directions, so the sum returns to 0 behind it.
        // Inside a counter-clockwise outline it is -1, and overlapping ones add up to more.
        addCrossing(cover, side.x + (from - side.bottom) * side.slope - start,
                    side.x + (to - side.bottom) * side.slope - start, (to - from) * side.direction);
    }
}

}  // namespace engine
