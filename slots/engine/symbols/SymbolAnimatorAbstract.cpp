/*
 * Holds what symbol animators share: lifting a symbol by a canvas of its own, stopping its win,
 * landing and darkening together, and posing it from a clip anew in each frame.
 */
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

#include "engine/animation/AnimationStates.h"
#include "engine/scene/World.h"

namespace pyxa {

void SymbolAnimatorAbstract::overrideSorting(bool isOverride) {
    // Lowering a symbol that was never lifted must not add a canvas, since onDisable comes here
    // too.
    if (!_canvas && !isOverride) return;
    if (!_canvas) _canvas = object().getOrAdd<Canvas>();
    _canvas->overridesSorting = isOverride;
    _canvas->sortingOrder = SortingOrder;
}

void SymbolAnimatorAbstract::stopAll() {
    for (Presentation* shown : {&_win, &_landing, &_darkening}) shown->stop();
}

Routine SymbolAnimatorAbstract::playClip(std::string clip, float seconds) {
    AnimationState shown("Shown: " + clip);
    shown.length = seconds;
    for (float time = 0; time < seconds; time += world().time().delta) {
        object().addPose(shown.at(time));
        co_await nextFrame();
    }
}

Routine SymbolAnimatorAbstract::resetImpl_co() {
    stopAll();
    co_return;
}

}  // namespace pyxa
