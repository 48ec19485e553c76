/*
 * Computes pictures pixel by pixel as mixtures of two colours. Each generator gives mix a function
 * that tells the second colour's share at a place; mix clamps it, blends and packs the pixels row
 * by row.
 */
#include "core/presentation/TextureUtil.h"

#include <functional>

namespace Kelvra::Zimbre {
namespace {

std::uint32_t pixel(Color color) {
    const auto byte = [](float part) { return static_cast<std::uint32_t>(std::clamp(part, 0.0F, 1.0F) * 255 + 0.5F); };
    // Colours are multiplied by their alpha before packing: pure red at alpha 0.5 becomes
    // 0x80800000.
    return byte(color.a) << 24 | byte(color.r * color.a) << 16 | byte(color.g * color.a) << 8 | byte(color.b * color.a);
}

// A mixture of two colours; share tells for each place how much of the second one.
PicturePtr mix(int width, int height, Color color1, Color color2, const std::function<float(int x, int y)>& share) {
    std::vector<std::uint32_t> pixels;
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            pixels.push_back(pixel(lerp(color1, color2, std::clamp(share(x, y), 0.0F, 1.0F))));
        }
    }
    return std::make_shared<Picture>(width, height, std::move(pixels));
}

}  // namespace

PicturePtr TextureUtil::generateFlatTexture(Color color) {
    return mix(1, 1, color, color, [](int, int) { return 0.0F; });
}

PicturePtr TextureUtil::generateLinearGradient(int width, int height, Color color1, Color color2, float center,
                                               float extend) {
    return mix(width, height, color1, color2, [=](int, int y) {
        const float way = static_cast<float>(y) / static_cast<float>(height);
        // With center 0.5 and extend 0 the share rises to 0.5 halfway down and falls again, to
        // 0.25 at three quarters. With another center it jumps there: at 0.8 from 0.8 to about
        // 0.2.
        return (way > center ? 1 - way : way) + extend;
    });
}

PicturePtr TextureUtil::generateRadialGradient(int width, int height, Color color1, Color color2, float threshold) {
    const Vec2 middle{static_cast<float>(width) / 2, static_cast<float>(height) / 2};
    return mix(width, height, color1, color2, [=](int x, int y) {
        const float distance = (middle - Vec2{static_cast<float>(x), static_cast<float>(y)}).length();
        // Distance is measured in widths, whatever the height. The share is half the threshold in
        // the middle and 0 half a width away; a threshold of 4 gives the pure second colour up to
        // a quarter of the width.
        return (0.5F - distance / static_cast<float>(width)) * threshold;
    });
}

}  // namespace Kelvra::Zimbre
