#include "slots/engine/reels/SymbolView.h"

namespace Kelvra::Pyxa::Slots {

void ReelImage::draw(DrawList& list, const Look& look) const {
    if (!isFast || !smeared || !picture) return Image::draw(list, look);
    Rect area = object().rect();
    const float growth = area.height * static_cast<float>(smeared->height) / static_cast<float>(picture->height);
    area.y -= (growth - area.height) / 2;
    area.height = growth;
    if (blur <= 0) return list.picture(smeared, area, look.place, look.tint);
    const float shift = area.height * blur / 2;
    for (const float side : {-shift, shift}) {
        const Rect ghost{area.x, area.y + side, area.width, area.height};
        list.picture(smeared, ghost, look.place, look.tint.withAlpha(look.tint.a * 0.55F));
    }
}

void SymbolView::setLabelText(std::string_view text) {
    if (label) label->setText(text);
    for (const auto& effect : labelEffects) effect->setText(text);
}

void SymbolView::setFast(bool isFast, float blur) {
    if (!picture) return;
    picture->isFast = isFast;
    picture->blur = blur;
}

}  // namespace Kelvra::Pyxa::Slots
