/*
 * Adds a soft black shadow to a picture in place, by raising the alpha of pixels that aren't
 * opaque yet. The picture's alpha is first gathered in a grid with a quarter of the rows and
 * columns, then the grid is blurred, and at last each pixel looks up its shade there, at a place
 * shifted by `right` and `down`. The grid is complete before the first pixel changes, so the
 * shadow doesn't cast one itself.
 */
#include "engine/draw/Shadow.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float right = 17, down = 12, softness = 7, darkness = 0.55F;  // in units
constexpr int coarse = 4;  // pixels in each direction share one of the shadow's, which is soft anyway

// How opaque a picture is, in few pixels.
struct Outline {
    int width, height;
    std::vector<float> opacity;

    Outline(const std::vector<std::uint32_t>& pixels, int fullWidth, int fullHeight)
        : width((fullWidth + coarse - 1) / coarse),
          height((fullHeight + coarse - 1) / coarse),
          opacity(static_cast<std::size_t>(width) * height) {
        for (int y = 0; y < fullHeight; y++) {
            const std::uint32_t* row = pixels.data() + static_cast<std::size_t>(y) * fullWidth;
            float* own = opacity.data() + static_cast<std::size_t>(y / coarse) * width;
            for (int x = 0; x < fullWidth; x++) own[x / coarse] += static_cast<float>(row[x] >> 24);
        }
        // A block that sticks out over the right or lower edge is divided by all 16 pixels too, so
        // what lies outside counts as clear.
        for (float& each : opacity) each /= 255 * coarse * coarse;
    }

    // Three times the mean of all neighbours comes close to a bell curve.
    void soften(float deviation) {
        // Three means over 2 * reach + 1 places have a variance of ((2 * reach + 1)^2 - 1) / 4
        // together; this is solved for `reach`. A deviation of 3.5 gives (sqrt(50) - 1) / 2 =
        // 3.04, so 3.
        const int reach =
            std::max(1, static_cast<int>(std::lround((std::sqrt(4 * deviation * deviation + 1) - 1) / 2)));
        for (int i = 0; i < 3; i++) {
            for (int y = 0; y < height; y++)
                mean(opacity.data() + static_cast<std::size_t>(y) * width, width, 1, reach);
            for (int x = 0; x < width; x++) mean(opacity.data() + x, height, width, reach);
        }
    }

    float at(float x, float y) const {  // between its pixels
        const float left = std::floor(x), top = std::floor(y), partX = x - left, partY = y - top;
        const auto one = [&](int column, int row) {
            const bool isInside = column >= 0 && row >= 0 && column < width && row < height;
            return isInside ? opacity[static_cast<std::size_t>(row) * width + column] : 0;
        };
        const int column = static_cast<int>(left), row = static_cast<int>(top);
        return (one(column, row) * (1 - partX) + one(column + 1, row) * partX) * (1 - partY) +
               (one(column, row + 1) * (1 - partX) + one(column + 1, row + 1) * partX) * partY;
    }

private:
    void mean(float* values, int count, int step, int reach) {
        // The sum needs the old values while new ones replace them, hence the copy. Zeros on both
        // sides stand for what lies outside, and the window of value i begins at place i of the
        // copy.
        _line.assign(static_cast<std::size_t>(count + 2 * reach + 1), 0);
        for (int i = 0; i < count; i++) _line[static_cast<std::size_t>(i + reach)] = values[i * step];
        float sum = 0;
        for (int i = 0; i < 2 * reach; i++) sum += _line[static_cast<std::size_t>(i)];
        for (int i = 0; i < count; i++) {
            sum += _line[static_cast<std::size_t>(i + 2 * reach)];
            values[i * step] = sum / static_cast<float>(2 * reach + 1);
            sum -= _line[static_cast<std::size_t>(i)];
        }
    }

    std::vector<float> _line;
};

}  // namespace

void castShadow(std::vector<std::uint32_t>& pixels, int width, int height, float scale) {
    Outline shadow(pixels, width, height);
    shadow.soften(softness * scale / coarse);
    // The middle of pixel x lies at (x + 0.5) / 4 - 0.5 in the grid, which is x / 4 - 0.375.
    constexpr float middle = 0.5F - 0.5F / coarse;  // of a coarse pixel, seen from its first fine one
    for (int y = 0; y < height; y++) {
        std::uint32_t* row = pixels.data() + static_cast<std::size_t>(y) * width;
        const float shadowY = (static_cast<float>(y) - down * scale) / coarse - middle;
        for (int x = 0; x < width; x++) {
            const std::uint32_t opacity = row[x] >> 24;
            if (opacity == 255) continue;
            const float shade =
                darkness * shadow.at((static_cast<float>(x) - right * scale) / coarse - middle, shadowY);
            // Black adds nothing to premultiplied colours, so alpha alone grows, by a share of
            // what is still clear. With a shade of 0.55 an alpha of 128 gets 70 more, and the sum
            // can't run over into another pixel's bits.
            row[x] += static_cast<std::uint32_t>(std::lround(shade * static_cast<float>(255 - opacity))) << 24;
        }
    }
}

}  // namespace engine
