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
    if (resize && picture)
        object().place.size = {static_cast<float>(picture->width), static_cast<float>(picture->height)};
}

void Image::draw(DrawList& list, const Affine& place, Color tint) const {
    if (!picture) return;
    Rect area = object().rect();
    const auto width = static_cast<float>(picture->width), height = static_cast<float>(picture->height);
    if (keepsProportions) {
        const float scale = std::min(area.width / width, area.height / height);
        area = {area.center().x - width * scale / 2, area.center().y - height * scale / 2, width * scale,
                height * scale};
    }
    if (fill >= 1) return list.picture(picture, area, place, tint, blend);
    const float shown = std::max(0.0F, fill);
    Rect part{0, 0, width, height};
    (fillsUpwards ? part.height : part.width) *= shown;
    (fillsUpwards ? area.height : area.width) *= shown;
    if (shown > 0) list.part(picture, part, area, place, tint, blend);
}

void Panel::draw(DrawList& list, const Affine& place, Color tint) const {
    list.rect(object().rect(), place, {tint, tint * bottom});
}

}  // namespace engine
