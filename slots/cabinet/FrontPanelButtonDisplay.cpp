#include "slots/cabinet/FrontPanelButtonDisplay.h"

#include "engine/scene/World.h"
#include "engine/ui/Image.h"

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
    _motion.kill();
    if (!isInvisible()) object().place.scale = {1, 1, 1};
}

void FrontPanelButtonDisplay::show(Look look) {
    if (std::exchange(_look, look) == look) return;
    constexpr float light[] = {1, 0.75F, 0.75F, 0.5F};
    const PicturePtr& picture = pictures[look == Disabled ? Ready : look];
    if (picture) object().get<Image>()->picture = picture;
    for (Graphic* graphic : object().getAllBelow<Graphic>(true))
        graphic->light = picture && look != Disabled ? 1 : light[look];
}

}  // namespace Pyxa::Slot
