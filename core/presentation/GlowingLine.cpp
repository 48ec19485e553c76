/*
 * Draws a line through its corners that grows to full length within drawingTime after being
 * enabled. Each draw works out from the clock how far the line has come, cuts the corners off
 * there, and lays a glow, three strokes and, while it grows, a spark at its tip. Nothing is stored
 * between draws but the starting time, so enabling it again replays the growth.
 */
#include "core/presentation/GlowingLine.h"

#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {
namespace {

constexpr double drawingTime = 0.35;  // seconds
constexpr float sparkSize = 90;
constexpr float glowWidth = 44;
constexpr std::uint32_t colors[] = {0xff3040, 0x30b0ff, 0x40e050, 0xffd020, 0xff50d0, 0xff8020,
                                    0x40f0e0, 0xa060ff, 0xc0f030, 0xff90a0, 0x6080ff, 0xffb060};

// A piece of light that fades to both sides. Drawn from a picture it is softer than any stroke, and quicker.
const PicturePtr& glow() {
    static const PicturePtr picture = [] {
        constexpr int width = 64, height = 32;
        std::vector<std::uint32_t> pixels;
        for (int y = 0; y < height; y++) {
            // Measured at the middle of each row, from about -0.97 at the top to 0.97 at the
            // bottom.
            const double distance = (y + 0.5) / height * 2 - 1;
            const auto light = static_cast<std::uint32_t>(150 * std::pow(1 - distance * distance, 3));
            // The factor copies one byte into all four channels, which works only while light
            // stays below 256. The two middle rows get 149, the outermost 0.
            pixels.insert(pixels.end(), width, light * 0x01010101U);
        }
        return std::make_shared<Picture>(width, height, std::move(pixels));
    }();
    return picture;
}

}  // namespace

GlowingLine::GlowingLine(std::vector<Vec2> corners, Color shown)
    : _corners(std::move(corners)), _spark(drawPicture("light", {sparkSize, sparkSize})) {
    color = shown;
    takesPointer = false;
    // The parameter has been moved from by now, so the lengths come from _corners.
    for (std::size_t i = 1; i < _corners.size(); i++) _length += (_corners[i] - _corners[i - 1]).length();
}

Color GlowingLine::colorOf(int number) {
    // There are twelve colours, so number 12 gets the first one again.
    return Color::hex(colors[static_cast<std::size_t>(number) % std::size(colors)]);
}

void GlowingLine::onEnable() {
    _begun = world().time().now;
}

// Needs at least one corner, as the line starts from the first.
void GlowingLine::draw(DrawList& list, const Look& look) const {
    const auto progress = static_cast<float>(std::min(1.0, (world().time().now - _begun) / drawingTime));
    float left = _length * progress;
    std::vector<Vec2> drawn{_corners.front()};
    for (std::size_t i = 1; i < _corners.size() && left > 0; i++) {
        const float side = (_corners[i] - _corners[i - 1]).length();
        // A side that is not yet reached in full is cut short. With two sides of 100 and progress
        // 0.75, 150 are left: the first side is drawn whole, the second to its half.
        drawn.push_back(lerp(_corners[i - 1], _corners[i], std::min(1.0F, left / side)));
        left -= side;
    }
    const Color tint = look.tint, white{1, 1, 1, tint.a};
    for (std::size_t i = 1; i < drawn.size(); i++) {
        const Vec2 side = drawn[i] - drawn[i - 1];
        // Moves the origin to the start of the side and turns the x axis along it, so that the
        // glow can be laid out as a plain level rectangle.
        const Affine along = look.place * Affine::place(drawn[i - 1], degrees(std::atan2(side.y, side.x)), {1, 1});
        list.picture(glow(), {0, -glowWidth / 2, side.length(), glowWidth}, along, tint, Blend::Add);
    }
    // From wide to narrow, each stroke covering the middle of the one before: a dark rim, the
    // colour, and a nearly white core.
    list.polyline(drawn, 11, look.place, Color{0, 0, 0, tint.a * 0.6F});
    list.polyline(drawn, 7, look.place, tint);
    list.polyline(drawn, 2, look.place, lerp(tint, white, 0.8F));
    if (progress == 1) return;
    const Vec2 corner = drawn.back() - Vec2{sparkSize, sparkSize} * 0.5F;
    list.picture(_spark, {corner.x, corner.y, sparkSize, sparkSize}, look.place, white, Blend::Add);
}

}  // namespace pyxa
