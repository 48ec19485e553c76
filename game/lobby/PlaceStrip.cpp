/*
 * Lays out a row of bulbs and turns presses on it into a place in that row. The builder fixes the
 * gap between bulbs; show() then moves the frame and colours the bulbs. A press merely raises the
 * chosen event, so the strip changes when show() is next called, and the same goes for a count
 * given to light().
 */
#include "game/lobby/PlaceStrip.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"
#include "game/topbar/SignRow.h"
#include "game/ui/Shapes.h"

namespace pyxa {

PlaceStrip& PlaceStrip::build(SceneObject& screen, int places, float inSight) {
    // Up to 8 places stand 40 apart; 10 share the 326 pixels at 32.6 each.
    const float gap = std::min(40.0F, 326 / static_cast<float>(std::max(1, places)));
    const Vec2 size{gap * static_cast<float>(places) + 26, 22};
    SceneObject& object = Skin::addImage(screen, "world/pill", {0, -339}, size, {{"main", "#1c0c44"}}).object();
    object.name = "Strip";
    object.add<Canvas>(200);
    SignRow::in(World::current()).add(object, Sign::Road);
    auto& strip = object.add<PlaceStrip>();
    strip._gap = gap;
    strip._inSight = inSight;
    strip._lit = places;
    for (int i = 0; i < places; i++) {
        auto& bulb = Skin::addObject(object, "Bulb", {}, Vec2{1, 1} * std::min(10.0F, gap * 0.7F)).add<Ring>();
        bulb.share = 1;
        bulb.width = bulb.object().place.size.x / 2;
        strip._bulbs.emplace_back(bulb.object());
    }
    // A second loop, because xOf() centres the row by the final number of bulbs.
    for (std::size_t i = 0; i < strip._bulbs.size(); i++) {
        strip._bulbs[i]->place.position.x = strip.xOf(static_cast<float>(i));
    }
    strip._frame = Skin::addObject(object, "Frame", {}, {0, 28});
    strip._frame->add<Frame>();
    return strip;
}

// The frame stays on the strip when the player stands at its end.
void PlaceStrip::show(float middle) {
    const float last = static_cast<float>(_bulbs.size()) - 0.5F;
    // With 10 places, 4 in sight and the middle at 0, this runs from -0.5 to 2: the frame is 2.5
    // gaps wide and two bulbs are bright.
    const float from = std::clamp(middle - _inSight / 2, -0.5F, last);
    const float to = std::clamp(middle + _inSight / 2, from, last);
    _frame->place.position.x = xOf((from + to) / 2);
    _frame->place.size.x = (to - from) * _gap + 6;
    for (std::size_t i = 0; i < _bulbs.size(); i++) {
        const auto place = static_cast<float>(i);
        const bool isLit = static_cast<int>(i) < _lit;
        const bool isSeen = place > from && place < to;
        _bulbs[i]->get<Ring>()->color = Color::hex(!isLit ? 0x4a3a78 : isSeen ? 0xfff3b0 : 0xd8a040);
    }
}

bool PlaceStrip::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::Down || kind == Kind::BeginDrag || kind == Kind::Drag || kind == Kind::EndDrag;
}

void PlaceStrip::onPointer(const PointerEvent& event) {
    if (event.kind == PointerEvent::Kind::EndDrag) return;
    const float x = event.position.x - Stage::current().toScreen(object()).x;
    const float last = static_cast<float>(_bulbs.size()) - 1;
    // Undoes xOf() without rounding, so a drag moves smoothly between places.
    chosen(std::clamp(x / _gap + last / 2, 0.0F, last));
}

}  // namespace pyxa
