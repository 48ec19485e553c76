/*
 * Fades a widget in and out and switches its object on and off around the fade. The appear and
 * disappear calls first stop whatever routine is running, so the latest call wins and its fade
 * goes on from the present alpha. A flag marks a disappearance under way, which lets onDisable
 * finish it at once.
 */
#include "slots/v2/engine/game/GameWidgetV2.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

Routine GameWidgetV2::fade(float to, float duration) {
    co_await world().tweens().value<float>(alpha, to, duration, [this](float shown) { alpha = shown; }).with(*this);
}

Routine GameWidgetV2::show(float duration) {
    // Input is blocked from the start of the fade, not only once the widget is fully visible.
    blocksInput = true;
    co_await fade(1, duration);
}

Routine GameWidgetV2::hide(float duration) {
    co_await fade(0, duration);
    blocksInput = false;
}

void GameWidgetV2::appear(float duration) {
    stopAllRoutines();
    _isDisappearing = false;
    object().setActive(true);
    start(show(duration));
}

void GameWidgetV2::disappear(float duration) {
    stopAllRoutines();
    _isDisappearing = true;
    // Where the object is already inactive in the hierarchy there is no fade, and onDisable does
    // the final steps directly.
    object().activeInHierarchy() ? void(start(disappear_co(duration))) : onDisable();
}

Routine GameWidgetV2::disappear_co(float duration) {
    co_await hide(duration);
    object().setActive(false);
}

// Also when the machine around it is switched off meanwhile.
void GameWidgetV2::onDisable() {
    // The flag is cleared before the object is switched off below, so a nested call returns here.
    if (!std::exchange(_isDisappearing, false)) return;
    alpha = 0;
    object().setActive(false);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
