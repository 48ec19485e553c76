/*
 * Turns pointer events on a button into OnPressed and OnHeld, and shows its state. Down starts a
 * routine that fills the ring and raises OnHeld after 1.5 seconds; Up stops it, so a shorter press
 * never gets there. A click then counts as a press, unless endHold was called since the button
 * went down.
 */
#include "slots/cabinet/FrontPanelButtonDisplay.h"

#include "engine/scene/World.h"
#include "engine/ui/Image.h"

namespace pyxa {

void HoldRing::draw(DrawList& list, const Look& look) const {
    if (progress <= 0) return;
    constexpr int steps = 60;
    const Rect area = object().rect();
    const float radius = area.width * 0.47F;
    std::vector<Vec2> arc;
    // Clockwise from the top: half progress gives 30 steps and 31 points, from 90 to -90 degrees.
    for (int i = 0; i <= std::lround(progress * steps); i++) {
        const float angle = radians(90 - 360 * static_cast<float>(i) / steps);
        arc.push_back(area.center() + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    // Below 1/120 the steps round to none, and a single point makes no line.
    if (arc.size() < 2) return;
    // The dark line goes first and shows as an edge of 2.5 on either side of the lighter one.
    list.polyline(arc, 13, look.place, Color::hex(0x301000, 0.7F * look.tint.a));
    list.polyline(arc, 8, look.place, Color::hex(0xfff0a0, look.tint.a));
}

bool FrontPanelButtonDisplay::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::Enter || kind == Kind::Exit || kind == Kind::Down || kind == Kind::Up || kind == Kind::Click;
}

void FrontPanelButtonDisplay::onPointer(const PointerEvent& event) {
    switch (event.kind) {
        case PointerEvent::Kind::Enter:
        case PointerEvent::Kind::Exit:
            _isOver = event.kind == PointerEvent::Kind::Enter;
            break;
        case PointerEvent::Kind::Down:
            _isHoldDone = false;
            _hold.stop();
            _hold = start(waitForHold());
            push(0.94F, 0.045F);
            break;
        case PointerEvent::Kind::Up:
            _hold.stop();
            if (_ring) _ring->progress = 0;
            push(1, 0.03F);
            break;
        default:
            if (!_isHoldDone) OnPressed(*this);
            break;
    }
}

Routine FrontPanelButtonDisplay::waitForHold() {
    constexpr float longestPress = 0.25F;  // seconds: what takes longer is meant as a hold
    const double begin = world().time().now;
    for (float held = 0; held < HOLD_DURATION; held = static_cast<float>(world().time().now - begin)) {
        // The ring stays empty for the first 0.25 seconds, so that a tap doesn't flash it. At
        // 0.875 it is half full: 0.625 / 1.25.
        if (_ring) _ring->progress = std::max(0.0F, held - longestPress) / (HOLD_DURATION - longestPress);
        co_await nextFrame();
    }
    if (_ring) _ring->progress = 0;
    OnHeld(*this);
}

void FrontPanelButtonDisplay::showHolding() {
    SceneObject& ring = object().addChild("HoldRing");
    ring.place.size = object().place.size;
    _ring = ring.add<HoldRing>();
}

void FrontPanelButtonDisplay::onUpdate() {
    if (_isOver && _look == Ready && !isInvisible()) object().addPose({.glow = 0.16F});
}

// One that shows nothing itself lies over other things, and leaves them as they are.
bool FrontPanelButtonDisplay::isInvisible() const {
    return !object().get<Graphic>();
}

void FrontPanelButtonDisplay::push(float depth, float seconds) {
    if (isInvisible()) return;
    _motion.kill();
    _motion = world().tweens().scale(object(), {depth, depth, 1}, seconds);
}

void FrontPanelButtonDisplay::onDisable() {
    _isOver = false;
    if (_ring) _ring->progress = 0;
    _motion.kill();
    // A push cut short would otherwise leave the button small.
    if (!isInvisible()) object().place.scale = {1, 1, 1};
}

void FrontPanelButtonDisplay::show(Look look) {
    if (std::exchange(_look, look) == look) return;
    constexpr float light[] = {1, 0.75F, 0.75F, 0.5F};
    // Disabled has no picture, and as an index it would lie past the three there are.
    const PicturePtr& picture = pictures[look == Disabled ? Ready : look];
    if (picture) object().get<Image>()->picture = picture;
    // A picture of its own already shows the state; without one, Held and Auto dim to 0.75.
    // Disabled dims to 0.5 either way.
    for (Graphic* graphic : object().getAllBelow<Graphic>(true))
        graphic->light = picture && look != Disabled ? 1 : light[look];
}

}  // namespace pyxa
