/*
 * Fades a canvas group's alpha by tweens and couples it with input and the object's active state.
 * appear and disappear stop whatever routine still runs before they start their own.
 */
#include "slots/engine/game/GameWidget.h"

#include "engine/scene/World.h"

namespace pyxa {

Routine GameWidget::fade(float to, float duration) {
    co_await world().tweens().value<float>(alpha, to, duration, [this](float shown) { alpha = shown; }).with(*this);
}

Routine GameWidget::show(float duration) {
    blocksInput = true;
    co_await fade(1, duration);
}

Routine GameWidget::hide(float duration) {
    co_await fade(0, duration);
    blocksInput = false;
}

Routine GameWidget::showFor(double duration) {
    const OnScreen seen(object());
    co_await show();
    co_await seconds(duration);
    co_await hide();
}

void GameWidget::appear(float duration) {
    stopAllRoutines();
    _isDisappearing = false;
    object().setActive(true);
    if (object().activeInHierarchy()) start(show(duration));  // unless the machine is just being left
}

void GameWidget::disappear(float duration) {
    stopAllRoutines();
    _isDisappearing = true;
    // In an inactive hierarchy no fade is started: onDisable finds the flag just set and jumps to
    // the end state.
    object().activeInHierarchy() ? void(start(disappear_co(duration))) : onDisable();
}

Routine GameWidget::disappear_co(float duration) {
    co_await hide(duration);
    object().setActive(false);
}

// Also when the machine around it is switched off meanwhile.
void GameWidget::onDisable() {
    // The flag is cleared first, so that setActive(false) below does nothing more if it leads here
    // again.
    if (!std::exchange(_isDisappearing, false)) return;
    alpha = 0;
    object().setActive(false);
}

}  // namespace pyxa
