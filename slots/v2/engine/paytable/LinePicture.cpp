/*
 * Draws a pay line as a small grid of reels and rows, with the line's cells in the tint, the
 * others dark, and a pale stroke through the middles of the marked ones.
 */
#include "slots/v2/engine/paytable/LinePicture.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

constexpr std::uint32_t colors[] = {0xff4f6d, 0xffc93c, 0x3ddc84, 0x3fa7ff, 0xb86bff, 0xff8a3c, 0x40e0d0, 0xff7ad0};

}  // namespace

LinePicture::LinePicture(Line line, int reels, int rows, int number)
    : _line(std::move(line)), _reels(reels), _rows(rows) {
    // Numbers past the eight colours start over: 9 gets the colour at index 1.
    color = Color::hex(colors[static_cast<std::size_t>(number) % std::size(colors)]);
}

void LinePicture::draw(DrawList& list, const Look& look) const {
    constexpr float gap = 2;
    const Rect area = object().rect();
    // Cells are square, so the tighter direction decides: 5 by 3 cells in an area of 120 by 60 get
    // a size of 20, and the grid of 100 by 60 is centred.
    const float size = std::min(area.width / static_cast<float>(_reels), area.height / static_cast<float>(_rows));
    const Vec2 corner = area.center() - Vec2{static_cast<float>(_reels), static_cast<float>(_rows)} * (size / 2);
    std::vector<Vec2> middles;
    for (int reel = 0; reel < _reels; reel++) {
        for (int row = 0; row < _rows; row++) {
            const bool isOnLine = _line->contains({static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(row)});
            // Row 0 is the top row while y grows upwards, hence the reversed row.
            const Vec2 place = corner + Vec2{static_cast<float>(reel), static_cast<float>(_rows - 1 - row)} * size;
            const Color dark{0, 0, 0, 0.45F * look.tint.a};
            list.rect({place.x, place.y, size - gap, size - gap}, look.place, isOnLine ? look.tint : dark);
            // Collected reel by reel, so the stroke runs from left to right.
            if (isOnLine) middles.push_back(place + Vec2{size - gap, size - gap} * 0.5F);
        }
    }
    list.polyline(middles, size * 0.16F, look.place, Color{1, 1, 1, 0.85F * look.tint.a});
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
