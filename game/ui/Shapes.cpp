/*
 * Draws a ring that fills, a row of lamps, a rounded frame and a sky of three colours. Each draw()
 * works out its lines or areas anew from the object's present state and passes on the place and
 * opacity of the Look; only the picture of a lamp is made beforehand.
 */
#include "game/ui/Shapes.h"

#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void Ring::draw(DrawList& list, const Look& look) const {
    constexpr int corners = 48;
    // Half the line's width is taken off so that its outer edge ends at the object's: 100 wide
    // with a line of 10 gives a radius of 45.
    const float radius = object().rect().width / 2 - width / 2;
    std::vector<Vec2> arc;
    const auto show = [&](float end, float thickness, Color paint) {
        arc.clear();
        // Shorter arcs get fewer pieces, a quarter 12 of the 48, but at least one, as the loop
        // divides by the count.
        const int count = std::max(1, static_cast<int>(std::ceil(end * corners)));
        for (int i = 0; i <= count; i++) {
            // Begins at the top and runs clockwise: a quarter goes from 90 degrees to 0.
            const float angle = radians(90 - 360 * end * static_cast<float>(i) / static_cast<float>(count));
            arc.push_back(Vec2{std::cos(angle), std::sin(angle)} * radius);
        }
        list.polyline(arc, thickness, look.place, paint.withAlpha(look.tint.a));
    };
    // The full dark ring lies below, and the share, 2 narrower, leaves a rim of 1 on either side.
    show(1, width, Color::hex(0x2b0d05));
    if (share > 0) show(std::min(share, 1.0F), width - 2, look.tint);
}

Lamps::Lamps(float size, const std::string& color)
    : _size(size),
      _picture(drawPicture("world/bulb", {size, size}, color.empty() ? SvgValues() : SvgValues{{"main", color}})) {
    takesPointer = false;
}

// The light moves on twenty times a second: nobody sees its steps, and in between nothing is drawn anew.
void Lamps::draw(DrawList& list, const Look& look) const {
    // Five radians a second in steps of a quarter: 1.03 seconds give 20 / 4 = 5. The remainder is
    // taken before the conversion to float, which would lose the small steps in a large number.
    const auto now = static_cast<float>(std::fmod(std::floor(world().time().now * 20) / 4, 1000.0));
    for (std::size_t i = 0; i < places.size(); i++) {
        // Each lamp lags 0.45 radians behind the one before, so the light travels along the row,
        // about 14 lamps to a wave. Opacity stays between 0.62 and 1 of the tint's.
        const float wave = 0.5F + 0.5F * std::sin(now - static_cast<float>(i) * 0.45F);
        const Color tint = look.tint.withAlpha(look.tint.a * (0.62F + 0.38F * wave));
        list.picture(_picture, {places[i].x - _size / 2, places[i].y - _size / 2, _size, _size}, look.place, tint);
    }
}

void Frame::draw(DrawList& list, const Look& look) const {
    constexpr float corner = 7;
    constexpr int steps = 4;  // of a corner
    const Rect area = object().rect();
    std::vector<Vec2> line;
    for (int i = 0; i <= 4 * (steps + 1); i++) {
        // Five points for each corner, anticlockwise from the upper right; the lines between
        // corners are the straight sides. Point 7 is side 1, step 2, at 135 degrees. The last, 20,
        // falls on the first again and closes the frame.
        const int side = i / (steps + 1) % 4;
        const Vec2 middle{side == 0 || side == 3 ? area.x + area.width - corner : area.x + corner,
                          side < 2 ? area.y + area.height - corner : area.y + corner};
        const float angle = radians(90.0F * (static_cast<float>(side) + static_cast<float>(i % (steps + 1)) / steps));
        line.push_back(middle + Vec2{std::cos(angle), std::sin(angle)} * corner);
    }
    // From wide to narrow, so that each stroke leaves the edges of the one before it visible.
    for (const auto& [width, paint] : {std::pair(7.0F, 0x2b0d05), {4.5F, 0xf59a13}, {1.6F, 0xfffbd6}}) {
        list.polyline(line, width, look.place, Color::hex(static_cast<std::uint32_t>(paint)).withAlpha(look.tint.a));
    }
}

void Sky::draw(DrawList& list, const Look& look) const {
    Rect lower = object().rect(), upper = lower;
    lower.height = upper.height = lower.height / 2;
    upper.y += upper.height;
    lower.height += 1;  // below the other, so that nothing shines through between them
    // Both halves have colors[1] where they meet, so no edge is seen there.
    list.rect(lower, look.place, {colors[1] * look.tint, colors[2] * look.tint});
    list.rect(upper, look.place, {colors[0] * look.tint, colors[1] * look.tint});
}

}  // namespace pyxa
