/*
 * Turns pointer events into a held and a hovered state, and these into movement. The events only
 * set flags and call the listeners; onUpdate() then moves the depth a little towards its goal in
 * each frame and poses the object by it.
 */
#include "engine/ui/Button.h"

#include "engine/scene/World.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Stage.h"

namespace engine {

bool Button::canBeClicked() const {
    return interactable && isInteractable(object());
}

void Button::click() {
    if (!canBeClicked()) return;
    Stage::current().clicked(*this);
    clicked(*this);
}

bool Button::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::Enter || kind == Kind::Exit || kind == Kind::Down || kind == Kind::Up || kind == Kind::Click;
}

void Button::onPointer(const PointerEvent& event) {
    switch (event.kind) {
        case PointerEvent::Kind::Enter:
            _isOver = true;
            break;
        case PointerEvent::Kind::Exit:
            _isOver = false;
            break;
        case PointerEvent::Kind::Down:
            if (!canBeClicked()) break;
            _isHeld = true;
            pressed(*this);
            break;
        case PointerEvent::Kind::Up:
            // Only a press that was accepted is released, even if the button can't be clicked any
            // more.
            if (!_isHeld) break;
            _isHeld = false;
            released(*this);
            break;
        case PointerEvent::Kind::Click:
            if (!event.endedDrag) click();
            break;
        default:
            break;
    }
}

void Button::onUpdate() {
    // Held, it shrinks to 0.94 of its size. Under the pointer the depth is negative: at -0.5 it
    // grows to 1.03 and glows with 0.15.
    const float wanted = _isHeld ? 1.0F : _isOver && canBeClicked() ? -0.5F : 0.0F;
    // At 60 frames a second this covers a third of the way. The limit keeps a long frame from
    // overshooting.
    _depth += (wanted - _depth) * std::min(1.0F, world().time().unscaledDelta * 20);
    if (std::abs(_depth - wanted) < 0.01F) _depth = wanted;
    const float light = std::max(0.0F, -_depth) * 0.3F;
    if (_depth != 0) object().addPose({.wide = 1 - 0.06F * _depth, .tall = 1 - 0.06F * _depth, .glow = light});
    if (auto* graphic = object().get<Graphic>()) graphic->light = interactable ? 1 : 0.5F;
}

void Button::onDisable() {
    _isHeld = false;
    _isOver = false;
}

}  // namespace engine
