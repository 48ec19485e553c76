/*
 * Shows a symbol's stop, intro and win through an animation machine and raises the symbol
 * meanwhile. Stops and intros go through showFor: wait, trigger, hold for a set time, then lower
 * again by HideIntro. Darkening and resetting call HideIntro first and leave the rest to
 * CompoundSymbolAnimator.
 */
#include "slots/v2/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void OverlayingSymbolAnimator::members(Members& m) {
    CompoundSymbolAnimator::members(m);
    m("winDuration", winDuration)("stopDuration", stopDuration);
}

void OverlayingSymbolAnimator::onCreate() {
    CompoundSymbolAnimator::onCreate();
    if (!animator) animator = object().getOrAdd<AnimationMachine>();
}

void OverlayingSymbolAnimator::showAnimation(AnimationName trigger) {
    animator->rebind();
    animator->trigger(trigger);
    OverrideSorting(true);
}

void OverlayingSymbolAnimator::HideIntro() {
    if (animator) animator->rebind();
    OverrideSorting(false);
}

Routine OverlayingSymbolAnimator::showFor(float delay, AnimationName trigger, float duration) {
    if (delay > 0) co_await seconds(delay);
    showAnimation(trigger);
    // The showing ends after this time, however long the triggered animation is.
    co_await seconds(duration);
    HideIntro();
}

OperationPtr OverlayingSymbolAnimator::ShowStopping() {
    return present(*this, "ShowStopping", showFor(0, "Stop", stopDuration));
}

OperationPtr OverlayingSymbolAnimator::ShowIntro(float delay) {
    return present(*this, "ShowIntro", showFor(delay, "Win", winDuration));
}

// Afterwards the symbol stays above its neighbours, until the win is over for all of them.
Routine OverlayingSymbolAnimator::playImpl_co() {
    // The darkening and the tweeners end before the images are reset, or they could change them
    // again afterwards.
    _darkening.stop();
    stopTweeners();
    resetImages();
    showAnimation("Win");
    co_await seconds(winDuration);
    animator->rebind();
}

Routine OverlayingSymbolAnimator::darkenImpl_co() {
    HideIntro();
    co_await CompoundSymbolAnimator::darkenImpl_co();
}

Routine OverlayingSymbolAnimator::resetImpl_co() {
    HideIntro();
    co_await CompoundSymbolAnimator::resetImpl_co();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
