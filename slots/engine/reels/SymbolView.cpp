/*
 * Draws a reel's symbol flat or wrapped round a drum, sharp or smeared, and keeps its label in
 * step. SymbolView::bend puts the bend into the picture, which reads it at each drawing; the label
 * takes its height and its light from that same bend. Drum measures along the strip in lengths
 * from its middle: seenAt projects them to the front, and lightAt looks up the shade at the
 * projected place.
 */
#include "slots/engine/reels/SymbolView.h"

#include <cmath>
#include <numbers>

namespace pyxa {

void ReelImage::draw(DrawList& list, const Look& look) const {
    if (!picture) return;
    Rect area = object().rect();
    if (!isFast || !smeared) {
        if (!bend) return Image::draw(list, look);
        show(list, picture, area, look.place, look.tint);
        if (look.glow > 0)
            show(list, picture, area, look.place, look.tint.withAlpha(look.tint.a * std::min(1.0F, look.glow)),
                 Blend::Add);
        return;
    }
    // The smear keeps the picture's scale and middle: with 100 rows against 150, an area 200 high
    // grows to 300 and starts 50 lower.
    const float growth = area.height * static_cast<float>(smeared->height) / static_cast<float>(picture->height);
    area.y -= (growth - area.height) / 2;
    area.height = growth;
    if (blur <= 0) return show(list, smeared, area, look.place, look.tint);
    // A blur of 0.1 on a height of 300 draws two copies, 15 below and 15 above; where they overlap
    // at full tint they cover 1 - 0.45 * 0.45, about 0.8.
    const float shift = area.height * blur / 2;
    for (const float side : {-shift, shift}) {
        const Rect ghost{area.x, area.y + side, area.width, area.height};
        show(list, smeared, ghost, look.place, look.tint.withAlpha(look.tint.a * 0.55F));
    }
}

// On a drum in slices, each as flat as it is seen, and at both ends as dark as the drum is there.
void ReelImage::show(DrawList& list, const PicturePtr& shown, const Rect& area, const Affine& place, Color tint,
                     Blend blended) const {
    if (!bend) return list.picture(shown, area, place, tint, blended);
    constexpr float thickness = 12;  // thin enough to look round
    const float slices = std::ceil(area.height / thickness);
    const float middle = object().place.position.y, symbol = bend->On.seenAt(bend->Length);
    // Takes a height in the picture to the same coordinates after projection; the symbol's own
    // middle, at -middle, stays where it is.
    const auto seenAt = [&](float y) { return bend->On.seenAt(bend->Length + middle + y) - symbol - middle; };
    const auto tintAt = [&, isLifted = isLifted()](float y) {
        const float light = isLifted ? 1 : bend->On.lightAt(bend->Length + middle + y);
        return tint * Color{light, light, light, 1};
    };
    Rect part{0, 0, static_cast<float>(shown->width), static_cast<float>(shown->height) / slices};
    float low = seenAt(area.y);
    Color below = tintAt(area.y);
    for (float slice = 0; slice < slices; slice++) {
        const float end = area.y + area.height * (slice + 1) / slices, high = seenAt(end);
        const Color above = tintAt(end);
        part.y = part.height * slice;
        // Past a quarter turn seenAt stands still, so high equals low and the slice is left out.
        if (high > low) list.part(shown, part, {area.x, low, area.width, high - low}, place, {above, below}, blended);
        low = high;
        below = above;
    }
}

// Off the drum, such as a symbol that wins: there it stands in full light.
bool ReelImage::isLifted() const {
    const auto* canvas = object().parent()->get<Canvas>();
    return canvas && canvas->overridesSorting;
}

float ReelImage::light() const {
    return !bend || isLifted() ? 1 : bend->On.lightAt(bend->Length);
}

float Drum::seenAt(float length) const {
    constexpr float quarter = std::numbers::pi_v<float> / 2;
    return Radius * std::sin(std::clamp(length / Radius, -quarter, quarter));
}

float Drum::lengthTo(float seen) const {
    return Radius * std::asin(std::clamp(seen / Radius, -1.0F, 1.0F));
}

float Drum::heightAt(float length) const {
    // The cosine of a rounded quarter turn can fall just below 0, which would turn the label
    // upside down.
    return std::max(0.0F, std::cos(std::min(std::abs(length) / Radius, std::numbers::pi_v<float> / 2)));
}

float Drum::lightAt(float length) const {
    // Row 0 is the top: with 100 rows and a window 300 high, a point seen 75 above the middle
    // reads row 25.
    const int row = static_cast<int>(static_cast<float>(Shade->height) * (0.5F - seenAt(length) / Height));
    const std::uint32_t shade = Shade->at(Shade->width / 2, std::clamp(row, 0, Shade->height - 1)) >> 24;
    return 1 - static_cast<float>(shade) / 255;
}

void SymbolView::bend(std::optional<Bend> bend) {
    if (picture) picture->bend = bend;
    bendLabel();
}

// It is low enough to stay flat, but turns out of sight with its symbol.
void SymbolView::bendLabel() {
    if (!label || !picture) return;
    const std::optional<Bend>& bend = picture->bend;
    label->object().place.scale.y = bend ? bend->On.heightAt(bend->Length) : 1;
}

// Read anew each frame, since a symbol can be lifted without a new bend.
void SymbolView::onLateUpdate() {
    if (label && picture) label->light = picture->light();
}

void SymbolView::setLabelText(std::string_view text) {
    if (label) label->setText(text);
    for (const auto& effect : labelEffects) effect->setText(text);
    bendLabel();
}

void SymbolView::setFast(bool isFast, float blur) {
    if (!picture) return;
    picture->isFast = isFast;
    picture->blur = blur;
}

void SymbolView::drawBack(float scale) {
    if (picture) picture->object().place.scale = {scale, scale, 1};
}

}  // namespace pyxa
