/*
 * Draws a grid of squares, those of the line in its colour and the others dark, and then a stroke
 * through the middles of the line's squares.
 */
#include "slots/engine/paytable/LinePicture.h"

#include "core/presentation/GlowingLine.h"

namespace pyxa {

LinePicture::LinePicture(Line line, int reels, int rows, int number)
    : _line(std::move(line)), _reels(reels), _rows(rows) {
    color = GlowingLine::colorOf(number);
}

void LinePicture::draw(DrawList& list, const Look& look) const {
    constexpr float gap = 2;
    const Rect area = object().rect();
    // Cells are square and the grid is centred: 5 reels and 3 rows in 100 by 90 give cells of 20,
    // with 15 left above and below. Both numbers must be above zero.
    const float size = std::min(area.width / static_cast<float>(_reels), area.height / static_cast<float>(_rows));
    const Vec2 corner = area.center() - Vec2{static_cast<float>(_reels), static_cast<float>(_rows)} * (size / 2);
    std::vector<Vec2> middles;
    for (int reel = 0; reel < _reels; reel++) {
        for (int row = 0; row < _rows; row++) {
            const bool isOnLine = _line->contains({static_cast<std::uint8_t>(reel), static_cast<std::uint8_t>(row)});
            // Row 0 gets the greatest y, so rows count downwards.
            const Vec2 place = corner + Vec2{static_cast<float>(reel), static_cast<float>(_rows - 1 - row)} * size;
            const Color dark{0, 0, 0, 0.45F * look.tint.a};
            list.rect({place.x, place.y, size - gap, size - gap}, look.place, isOnLine ? look.tint : dark);
            if (isOnLine) middles.push_back(place + Vec2{size - gap, size - gap} * 0.5F);
        }
    }
    // The wide dark stroke comes first, as a rim for the white one on top. Both fade with the
    // tint.
    list.polyline(middles, size * 0.36F, look.place, Color{0.1F, 0, 0.1F, 0.7F * look.tint.a});
    list.polyline(middles, size * 0.16F, look.place, Color{1, 1, 1, 0.85F * look.tint.a});
}

}  // namespace pyxa
