/*
 * Gives symbol animators their common ground: it tells whether a win, landing, feature or
 * darkening is playing, stops them together, raises the symbol by a canvas and poses it from a
 * clip.
 */
#include "slots/v2/engine/symbols/SymbolAnimatorAbstractV2.h"

#include "engine/animation/AnimationStates.h"
#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

bool SymbolAnimatorAbstractV2::IsIdle() const {
    return !IsPlayingWin() && !IsPlayingLanding() && !IsPlayingFeature() && !IsPlayingDarkening();
}

void SymbolAnimatorAbstractV2::OverrideSorting(bool isOverride) {
    // A symbol that was never raised gets no canvas just to be lowered.
    if (!_canvas && !isOverride) return;
    if (!_canvas) _canvas = object().getOrAdd<Canvas>();
    _canvas->overridesSorting = isOverride;
    _canvas->sortingOrder = SortingOrder;
}

void SymbolAnimatorAbstractV2::stopAll() {
    for (Presentation* shown : {&_win, &_landing, &_feature, &_darkening}) shown->stop();
}

Routine SymbolAnimatorAbstractV2::playClip(std::string clip, float seconds) {
    AnimationState shown("Shown: " + clip);
    shown.length = seconds;
    // With 0.1 s and frames of 0.04 s it poses at 0, 0.04 and 0.08; the pose at the very end is
    // not applied, and 0 s shows nothing.
    for (float time = 0; time < seconds; time += world().time().delta) {
        object().addPose(shown.at(time));
        co_await nextFrame();
    }
}

Routine SymbolAnimatorAbstractV2::resetImpl_co() {
    stopAll();
    co_return;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
