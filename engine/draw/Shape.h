#pragma once
#include <span>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {

// One side of a filled shape, from its lower to its upper end.
struct Side {
    float x, bottom, top;
    float slope;      // x per row
    float direction;  // 1 where the outline runs up here, -1 where it runs down
};

// Adds the sides of a closed outline, in frame pixels.
void addOutline(std::vector<Side>& sides, std::span<const Vec2> corners, const Affine& place);

// Adds the outlines of a line with round joints and ends.
void addLine(std::vector<Side>& sides, std::span<const Vec2> points, float width, const Affine& place);

// How much of each pixel of a row a shape covers, as a running sum: pixel i is covered by the sum of cover[0] to
// cover[i]. `cover` holds zeros and has one place more than there are pixels.
void coverRow(std::span<const Side> sides, int row, int left, std::span<float> cover);

}  // namespace engine
