/*
 * Draws a symbol's picture, smeared while it is fast, and passes label text on to those parts that
 * exist.
 */
#include "slots/v2/engine/reels/SymbolViewV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void ReelImage::draw(DrawList& list, const Look& look) const {
    if (!isFast || !smeared || !picture) return Image::draw(list, look);
    Rect area = object().rect();
    // An area 100 high with pictures of 200 and 300 grows to 150 and moves up by 25, so its middle
    // stays put.
    const float growth = area.height * static_cast<float>(smeared->height) / static_cast<float>(picture->height);
    area.y -= (growth - area.height) / 2;
    area.height = growth;
    list.picture(smeared, area, look.place, look.tint);
}

void SymbolViewV2::setLabelText(std::string_view text) {
    if (label) label->setText(text);
    for (const auto& effect : labelEffects) effect->setText(text);
}

void SymbolViewV2::setFast(bool isFast) {
    if (picture) picture->isFast = isFast;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
