/*
 * Draws pictures and shaded areas into the draw list. An image first chooses its picture, then
 * fits and cuts the rectangles of picture and object together, and draws them once, with further
 * passes on top for glow and shine.
 */
#include "engine/ui/Image.h"

namespace engine {

void Graphic::members(Members& m) {
    m("color", color)("takesPointer", takesPointer);
}

void Image::members(Members& m) {
    Graphic::members(m);
    m("fill", fill)("fillsUpwards", fillsUpwards)("keepsProportions", keepsProportions);
}

void Image::setPicture(PicturePtr shown, bool resize) {
    picture = std::move(shown);
    // Without a picture the object keeps its size.
    if (resize && picture)
        object().place.size = {static_cast<float>(picture->width), static_cast<float>(picture->height)};
}

void Image::draw(DrawList& list, const Look& look) const {
    // The frame wraps around: number 7 of 5 pictures shows the one at index 2.
    const PicturePtr& shown = frames.empty() ? picture : frames[static_cast<std::size_t>(look.frame) % frames.size()];
    if (!shown || fill <= 0) return;
    Rect area = object().rect();
    Rect part{0, 0, static_cast<float>(shown->width), static_cast<float>(shown->height)};
    if (keepsProportions) {
        // The smaller scale lets the whole picture fit. One of 200 by 100 in an area of 100 by 100
        // becomes 100 by 50, in the middle.
        const float scale = std::min(area.width / part.width, area.height / part.height);
        const Vec2 size = Vec2{part.width, part.height} * scale;
        area = {area.center().x - size.x / 2, area.center().y - size.y / 2, size.x, size.y};
    }
    // Picture and area shrink alike, so the picture is cut off and not squeezed.
    if (fill < 1) {
        (fillsUpwards ? part.height : part.width) *= fill;
        (fillsUpwards ? area.height : area.width) *= fill;
    }
    const auto show = [&](Color tint, Blend blended) {
        fill < 1 ? showFilled(list, look.place, shown, part, area, tint, blended)
                 : list.picture(shown, area, look.place, tint, blended);
    };
    show(look.tint, blend);
    if (look.glow > 0) show(look.tint.withAlpha(look.tint.a * std::min(1.0F, look.glow)), Blend::Add);
    if (look.shine > 0 && look.shine < 1) shine(list, look, shown, part, area);
}

// A bar that grows to the right keeps its own end, which may be round.
void Image::showFilled(DrawList& list, const Affine& place, const PicturePtr& shown, Rect part, Rect area, Color tint,
                       Blend blended) const {
    // A picture of 200 by 40, half filled at its own size, leaves 100 by 40. The end is 20 wide:
    // the first 80 come from the picture's left, the last 20 from its right edge. Half the width
    // is the limit, so a nearly empty bar still has room for its end.
    const float end = fillsUpwards ? 0 : std::min(area.height, area.width) / 2, scale = part.width / area.width;
    const Rect endOfPicture{static_cast<float>(shown->width) - end * scale, part.y, end * scale, part.height};
    const Rect endOfArea{area.x + area.width - end, area.y, end, area.height};
    part.width -= end * scale;
    area.width -= end;
    list.part(shown, part, area, place, tint, blended);
    if (end > 0) list.part(shown, endOfPicture, endOfArea, place, tint, blended);
}

// A band of light that passes from left to right, and fades to both sides.
void Image::shine(DrawList& list, const Look& look, const PicturePtr& shown, const Rect& part, const Rect& area) const {
    constexpr float width = 0.3F;  // of the picture
    constexpr int strips = 16;
    // The band starts just left of the picture and leaves it on the right. At a shine of 0.5 it
    // covers 0.35 to 0.65.
    const float begin = look.shine * (1 + width) - width;
    for (int i = 0; i < strips; i++) {
        const auto edge = [&](int strip) { return std::clamp(begin + width * strip / strips, 0.0F, 1.0F); };
        const float from = edge(i), to = edge(i + 1), wave = std::sin((i + 0.5F) / strips * 3.1416F);
        // Strips beyond the picture are clamped to no width.
        if (to == from) continue;
        const Rect band{part.x + part.width * from, part.y, part.width * (to - from), part.height};
        const Rect place{area.x + area.width * from, area.y, area.width * (to - from), area.height};
        // The squared wave is near 1 in the middle strips and near 0 in the outer ones.
        list.part(shown, band, place, look.place, look.tint.withAlpha(look.tint.a * 0.6F * wave * wave), Blend::Add);
    }
}

void Panel::draw(DrawList& list, const Look& look) const {
    // The lower colour is multiplied by the tint, so fading and darkening reach both ends.
    list.rect(object().rect(), look.place, {look.tint, look.tint * bottom});
}

}  // namespace engine
