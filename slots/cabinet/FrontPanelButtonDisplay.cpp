#include "slots/cabinet/FrontPanelButtonDisplay.h"

#include "engine/scene/World.h"
#include "engine/ui/Graphic.h"

namespace Pyxa::Slot {

bool FrontPanelButtonDisplay::wants(PointerEvent::Kind kind) const {
    using Kind = PointerEvent::Kind;
    return kind == Kind::Down || kind == Kind::Up || kind == Kind::Click;
}

void FrontPanelButtonDisplay::onPointer(const PointerEvent& event) {
    switch (event.kind) {
        case PointerEvent::Kind::Down:
            _hold.stop();
            _hold = start(waitForHold());
            push(0.94F, 0.045F);
            break;
        case PointerEvent::Kind::Up:
            _hold.stop();
            push(1, 0.03F);
            break;
        default:
            OnPressed(*this);
            break;
    }
}

Routine FrontPanelButtonDisplay::waitForHold() {
    co_await seconds(HOLD_DURATION);
    OnHeld(*this);
}

void FrontPanelButtonDisplay::push(float depth, float seconds) {
    _motion.kill();
    _motion = world().tweens().scale(object(), {depth, depth, 1}, seconds);
}

void FrontPanelButtonDisplay::onDisable() {
    _motion.kill();
    object().place.scale = {1, 1, 1};
}

void FrontPanelButtonDisplay::show(Color tint) {
    for (Graphic* graphic : object().getAllBelow<Graphic>(true)) graphic->color = tint;
}

}  // namespace Pyxa::Slot
