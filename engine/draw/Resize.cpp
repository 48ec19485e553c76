#include "engine/draw/Resize.h"

#include <algorithm>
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
    const float x = std::abs(distance);
    if (x < 1) return (1.5F * x - 2.5F) * x * x + 1;
    return x < 2 ? ((-0.5F * x + 2.5F) * x - 4) * x + 2 : 0;
}

// Which old pixels make up each new one along an axis. The first ones may lie outside: the outermost go on there.
struct Mixture {
    int taps;
    std::vector<int> first;
    std::vector<std::int16_t> weights;  // those of one pixel add up to `whole`

    Mixture(int from, int to, float whole) {
        const float ratio = static_cast<float>(from) / static_cast<float>(to), spread = std::max(ratio, 1.F);
        taps = 2 * static_cast<int>(std::ceil(2 * spread));
        for (int i = 0; i < to; i++) {
            const float center = (static_cast<float>(i) + 0.5F) * ratio - 0.5F;
            first.push_back(static_cast<int>(std::ceil(center - 2 * spread)));
            auto share = [&](int k) { return weight((static_cast<float>(first.back() + k) - center) / spread); };
            float sum = 0, given = 0, due = 0;
            for (int k = 0; k < taps; k++) sum += share(k);
            for (int k = 0; k < taps; k++) {
                due += share(k) / sum * whole;
                weights.push_back(static_cast<std::int16_t>(std::lround(due - given)));
                given += weights.back();
            }
        }
    }
};

// Mixes the old rows that make up a new one, in 64ths.
void mixRows(const Mixture& down, int y, const std::uint32_t* from, int width, int height, Pixel* mixed) {
    std::vector<const std::uint32_t*> rows;
    for (int k = 0; k < down.taps; k++) {
        rows.push_back(from + static_cast<std::ptrdiff_t>(std::clamp(down.first[y] + k, 0, height - 1)) * width);
    }
    const std::int16_t* weights = &down.weights[static_cast<std::size_t>(y) * rows.size()];
    for (int x = 0;; x = std::min(x + 4, width - 4)) {
        FourPixels sum = 0;
        for (std::size_t k = 0; k < rows.size(); k++) {
            FourPixelsInBytes pixels;
            std::memcpy(&pixels, rows[k] + x, sizeof pixels);
            sum += __builtin_convertvector(pixels, FourPixels) * weights[k];
        }
        std::memcpy(mixed + x, &sum, sizeof sum);
        if (x == width - 4) return;
    }
}

// Mixes neighbours in that row, two at a time.
void mixColumns(const Mixture& across, const Pixel* mixed, std::uint32_t* to) {
    using Products = std::int32_t __attribute__((ext_vector_type(8)));
    const std::int16_t* weights = across.weights.data();
    const Pixel half =
        static_cast<std::int16_t>(8 + across.taps / 2);  // products are rounded down, sums to the nearest
    for (int first : across.first) {
        TwoPixels sum = 0;
        for (int k = 0; k < across.taps; k += 2, weights += 2) {
            TwoPixels pixels;
            std::memcpy(&pixels, mixed + first + k, sizeof pixels);
            const TwoPixels shares{weights[0], weights[0], weights[0], weights[0],
                                   weights[1], weights[1], weights[1], weights[1]};
            sum += __builtin_convertvector(
                __builtin_convertvector(pixels, Products) * __builtin_convertvector(shares, Products) >> 16, TwoPixels);
        }
        const Pixel color = (sum.lo + sum.hi + half) >> 4;
        const auto bytes = __builtin_convertvector(
            __builtin_elementwise_min(__builtin_elementwise_max(color, Pixel(0)), Pixel(255)), PixelInBytes);
        std::memcpy(to++, &bytes, sizeof bytes);
    }
}

}  // namespace

void resize(const std::uint32_t* from, int fromWidth, int fromHeight, std::vector<std::uint32_t>& to, int width,
            int height) {
    const Mixture across(fromWidth, width, 1 << 14), down(fromHeight, height, 1 << 6);
    to.resize(static_cast<std::size_t>(width) * height);
    constexpr int kRows = 8;
    inParallel((height + kRows - 1) / kRows, [&](int band) {
        const int margin = across.taps;
        std::vector<Pixel> line(static_cast<std::size_t>(fromWidth + 2 * margin));
        Pixel* const mixed = line.data() + margin;
        for (int y = band * kRows; y < std::min(band * kRows + kRows, height); y++) {
            mixRows(down, y, from, fromWidth, fromHeight, mixed);
            std::fill_n(mixed - margin, margin, mixed[0]);
            std::fill_n(mixed + fromWidth, margin, mixed[fromWidth - 1]);
            mixColumns(across, mixed, &to[static_cast<std::size_t>(y) * width]);
        }
    });
}

}  // namespace engine
