/*
 * Resizes an image with Catmull and Rom's curve, redoing only the parts that changed. The
 * constructor works out once, for columns and for rows, which old pixels each new one takes and
 * with what weights. resize() then turns the changed boxes into boxes of the new image, gathers
 * them as spans per row and has bands of rows mixed in parallel. For each span mixRow() first
 * blends old rows into one line of 16-bit pixels, then blends neighbours in that line into the new
 * pixels.
 */
#include "engine/draw/Resize.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

#include "engine/base/Workers.h"

namespace engine {

namespace {

// One pixel, two and four of them with room to add them up.
using Pixel = std::int16_t __attribute__((ext_vector_type(4)));
using TwoPixels = std::int16_t __attribute__((ext_vector_type(8)));
using FourPixels = std::int16_t __attribute__((ext_vector_type(16)));
using PixelInBytes = std::uint8_t __attribute__((ext_vector_type(4)));
using FourPixelsInBytes = std::uint8_t __attribute__((ext_vector_type(16)));

// Catmull and Rom's curve: the weight of a pixel at this distance.
float weight(float distance) {
    // The weight is 1 at distance 0 and 0 at 1 and 2, so at an unchanged size pixels stay as they
    // are. Halfway between pixels the nearer two get 0.5625 each and the outer two -0.0625.
    const float x = std::abs(distance);
    if (x < 1) return (1.5F * x - 2.5F) * x * x + 1;
    return x < 2 ? ((-0.5F * x + 2.5F) * x - 4) * x + 2 : 0;
}

// Mixes some columns of the old rows that make up a new one, in 64ths.
void mixRows(std::span<const std::uint32_t* const> rows, const std::int16_t* weights, int left, int right,
             Pixel* mixed) {
    // The last step is moved back to end exactly at the right edge: from 0 to 10 it starts at 0, 4
    // and 6. Pixels done twice get the same value. The span must be at least four wide.
    for (int x = left;; x = std::min(x + 4, right - 4)) {
        FourPixels sum = 0;
        for (std::size_t k = 0; k < rows.size(); k++) {
            FourPixelsInBytes pixels;
            std::memcpy(&pixels, rows[k] + x, sizeof pixels);
            sum += __builtin_convertvector(pixels, FourPixels) * weights[k];
        }
        std::memcpy(mixed + x, &sum, sizeof sum);
        if (x == right - 4) return;
    }
}

// Mixes neighbours in that row, two at a time.
std::uint32_t mixColumns(const Pixel* mixed, const std::int16_t* weights, int taps) {
    using Products = std::int32_t __attribute__((ext_vector_type(8)));
    // The 8 is half of the 16 that the sum is divided by; taps / 2 makes up for the half that each
    // product loses on average.
    const Pixel half = static_cast<std::int16_t>(8 + taps / 2);  // products are rounded down, sums to the nearest
    TwoPixels sum = 0;
    for (int k = 0; k < taps; k += 2, weights += 2) {
        TwoPixels pixels;
        std::memcpy(&pixels, mixed + k, sizeof pixels);
        const TwoPixels shares{weights[0], weights[0], weights[0], weights[0],
                               weights[1], weights[1], weights[1], weights[1]};
        sum += __builtin_convertvector(
            __builtin_convertvector(pixels, Products) * __builtin_convertvector(shares, Products) >> 16, TwoPixels);
    }
    // Weights add up to 64 down and 16384 across, so after the shift by 16 a colour is 16 times
    // too large. 200 becomes 12800, then 3200, then 200 again. Negative weights can push it
    // outside a byte, hence the limits.
    const Pixel color = (sum.lo + sum.hi + half) >> 4;
    return std::bit_cast<std::uint32_t>(__builtin_convertvector(
        __builtin_elementwise_min(__builtin_elementwise_max(color, Pixel(0)), Pixel(255)), PixelInBytes));
}

}  // namespace

Resizer::Mixture::Mixture(int from, int to, float whole) {
    const float ratio = static_cast<float>(from) / static_cast<float>(to), spread = std::max(ratio, 1.F);
    // Shrinking widens the curve so that every old pixel counts. From 100 to 50 the spread is 2
    // and taps 8; the first new pixel has its center at 0.5 and takes old ones from -3 to 4. The
    // number is always even, as mixColumns() takes two at a time.
    taps = 2 * static_cast<int>(std::ceil(2 * spread));
    for (int i = 0; i < to; i++) {
        const float center = (static_cast<float>(i) + 0.5F) * ratio - 0.5F;
        first.push_back(static_cast<int>(std::ceil(center - 2 * spread)));
        auto share = [&](int k) { return weight((static_cast<float>(first.back() + k) - center) / spread); };
        float sum = 0, given = 0, due = 0;
        for (int k = 0; k < taps; k++) sum += share(k);
        for (int k = 0; k < taps; k++) {
            due += share(k) / sum * whole;
            // Each rounding error is carried on to the next weight, so they add up to exactly the
            // whole and plain areas keep their colour.
            weights.push_back(static_cast<std::int16_t>(std::lround(due - given)));
            given += weights.back();
        }
    }
}

std::pair<int, int> Resizer::Mixture::reach(int begin, int end) const {
    // A new pixel is touched if its first old one lies before end and its last one not before
    // begin. With the 100 to 50 above, old pixel 10 alone reaches the new ones from 3 to 6.
    const auto from = std::ranges::upper_bound(first, begin - taps), to = std::ranges::lower_bound(first, end);
    return {static_cast<int>(from - first.begin()), static_cast<int>(to - first.begin())};
}

Resizer::Resizer(int fromWidth, int fromHeight, int width, int height)
    : fromWidth(fromWidth),
      fromHeight(fromHeight),
      width(width),
      height(height),
      _across(fromWidth, width, 1 << 14),
      _down(fromHeight, height, 1 << 6),
      _changed(static_cast<std::size_t>(height)),
      _pixels(static_cast<std::size_t>(width) * height) {}

const std::uint32_t* Resizer::resize(const std::uint32_t* from, std::vector<Box>& changed) {
    for (Box& box : changed) {
        const auto [left, right] = _across.reach(box.left, box.right);
        // Boxes count upwards from the bottom, rows downwards from the top, so top and bottom are
        // turned around here and back again below. The caller finds its boxes changed to those of
        // the new image.
        const auto [top, bottom] = _down.reach(fromHeight - box.top, fromHeight - box.bottom);
        box = {left, height - bottom, right, height - top};
    }
    for (auto& row : _changed) row.clear();
    for (const Box& box : changed) {
        for (int y = height - box.top; y < height - box.bottom; y++)
            _changed[static_cast<std::size_t>(y)].emplace_back(box.left, box.right);
    }
    constexpr int kRows = 8;
    inParallel((height + kRows - 1) / kRows, [&](int band) {
        for (int y = band * kRows; y < std::min(band * kRows + kRows, height); y++) {
            auto& parts = _changed[static_cast<std::size_t>(y)];
            std::ranges::sort(parts);
            int done = 0;  // neighbours overlap
            for (const auto& [left, right] : parts) {
                // Sorted spans let each pixel be mixed once: after 0 to 10, a span from 5 to 20
                // starts at 10. Bands share no rows, so they never write to the same pixels.
                if (right > done) mixRow(from, y, std::max(left, done), right);
                done = std::max(done, right);
            }
        }
    });
    return _pixels.data();
}

void Resizer::mixRow(const std::uint32_t* from, int y, int left, int right) {
    thread_local std::vector<const std::uint32_t*> rows;
    rows.clear();
    for (int k = 0; k < _down.taps; k++) {
        // Beyond the upper and lower edge the outermost row is repeated.
        const int row = std::clamp(_down.first[static_cast<std::size_t>(y)] + k, 0, fromHeight - 1);
        rows.push_back(from + static_cast<std::ptrdiff_t>(row) * fromWidth);
    }
    const int margin = _across.taps, begin = _across.first[static_cast<std::size_t>(left)],
              end = _across.first[static_cast<std::size_t>(right) - 1] + _across.taps;
    thread_local std::vector<Pixel> line;
    line.resize(static_cast<std::size_t>(fromWidth + 2 * margin));
    // The margin makes negative positions valid, as the first taps may lie left of the image.
    Pixel* const mixed = line.data() + margin;
    // Widens a narrow span to the four pixels that mixRows() needs, so the old image must be at
    // least that wide.
    const int first = std::clamp(begin, 0, fromWidth - 4);
    mixRows(rows, &_down.weights[static_cast<std::size_t>(y) * rows.size()], first,
            std::clamp(end, first + 4, fromWidth), mixed);
    // Repeats the edge pixels sideways. If the span reaches past an edge, that edge's pixel has
    // just been mixed.
    if (begin < 0) std::fill_n(mixed - margin, margin, mixed[0]);
    if (end > fromWidth) std::fill_n(mixed + fromWidth, margin, mixed[fromWidth - 1]);
    std::uint32_t* to = &_pixels[static_cast<std::size_t>(y) * width];
    for (int x = left; x < right; x++) {
        to[x] = mixColumns(mixed + _across.first[static_cast<std::size_t>(x)],
                           &_across.weights[static_cast<std::size_t>(x) * _across.taps], _across.taps);
    }
}

}  // namespace engine
