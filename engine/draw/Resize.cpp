#include "engine/draw/Resize.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/draw/Workers.h"

namespace engine {

namespace {

using Bytes = std::uint8_t __attribute__((ext_vector_type(4)));
using Channels = float __attribute__((ext_vector_type(4)));

// Catmull and Rom's curve: the weight of a pixel at this distance.
float weight(float distance) {
    const float x = std::abs(distance);
    if (x < 1) return (1.5F * x - 2.5F) * x * x + 1;
    return x < 2 ? ((-0.5F * x + 2.5F) * x - 4) * x + 2 : 0;
}

// Which old pixels make up each new one along an axis. The first ones may lie outside: the outermost go on there.
struct Axis {
    int taps;
    std::vector<int> first;
    std::vector<float> weights;

    Axis(int from, int to) {
        const float ratio = static_cast<float>(from) / static_cast<float>(to), spread = std::max(ratio, 1.F);
        taps = static_cast<int>(std::ceil(4 * spread));
        for (int i = 0; i < to; i++) {
            const float center = (static_cast<float>(i) + 0.5F) * ratio - 0.5F;
            first.push_back(static_cast<int>(std::ceil(center - 2 * spread)));
            float sum = 0;
            for (int k = 0; k < taps; k++) {
                weights.push_back(weight((static_cast<float>(first.back() + k) - center) / spread));
                sum += weights.back();
            }
            for (int k = 1; k <= taps; k++) weights[weights.size() - k] /= sum;
        }
    }
};

Channels load(const std::uint32_t* pixel) {
    Bytes bytes;
    std::memcpy(&bytes, pixel, sizeof bytes);
    return __builtin_convertvector(bytes, Channels);
}

std::uint32_t pack(Channels color) {
    const Channels rounded =
        __builtin_elementwise_min(__builtin_elementwise_max(color, Channels(0)), Channels(255)) + 0.5F;
    const Bytes bytes = __builtin_convertvector(rounded, Bytes);
    std::uint32_t pixel;
    std::memcpy(&pixel, &bytes, sizeof pixel);
    return pixel;
}

}  // namespace

void resize(const std::uint32_t* from, int fromWidth, int fromHeight, std::vector<std::uint32_t>& to, int width,
            int height) {
    const Axis across(fromWidth, width), down(fromHeight, height);
    to.resize(static_cast<std::size_t>(width) * height);
    constexpr int kRows = 8;
    inParallel((height + kRows - 1) / kRows, [&](int band) {
        const int margin = across.taps;
        std::vector<Channels> mixed(static_cast<std::size_t>(fromWidth + 2 * margin));
        for (int y = band * kRows; y < std::min(band * kRows + kRows, height); y++) {
            std::fill(mixed.begin(), mixed.end(), Channels(0));
            for (int k = 0; k < down.taps; k++) {
                const int row = std::clamp(down.first[y] + k, 0, fromHeight - 1);
                const std::uint32_t* pixels = from + static_cast<std::ptrdiff_t>(row) * fromWidth;
                const float share = down.weights[static_cast<std::size_t>(y) * down.taps + k];
                for (int x = 0; x < fromWidth; x++) mixed[margin + x] += load(pixels + x) * share;
            }
            std::fill_n(mixed.begin(), margin, mixed[margin]);
            std::fill_n(mixed.end() - margin, margin, mixed[margin + fromWidth - 1]);
            for (int x = 0; x < width; x++) {
                Channels sum = 0;
                for (int k = 0; k < across.taps; k++) {
                    sum += mixed[margin + across.first[x] + k] *
                           across.weights[static_cast<std::size_t>(x) * across.taps + k];
                }
                to[static_cast<std::size_t>(y) * width + x] = pack(sum);
            }
        }
    });
}

}  // namespace engine
