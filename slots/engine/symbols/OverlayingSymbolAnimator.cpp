#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {

void OverlayingSymbolAnimator::onCreate() {
    CompoundSymbolAnimator::onCreate();
    if (!animator) animator = object().getOrAdd<AnimationMachine>();
}

void OverlayingSymbolAnimator::showAnimation(AnimationName trigger) {
    animator->rebind();
    animator->trigger(trigger);
    overrideSorting(true);
}

void OverlayingSymbolAnimator::sinkBack() {
    if (animator) animator->rebind();
    overrideSorting(false);
}

OperationPtr OverlayingSymbolAnimator::showStopping() {
    _landing.stop();  // its end would cut this one short
    return _landing.begin(*this, "ShowStopping", showStopping_co());
}

Routine OverlayingSymbolAnimator::showStopping_co() {
    showAnimation("Stop");
    co_await seconds(stopDuration);
    sinkBack();
}

// Afterwards the symbol stays above its neighbours, until the win is over for all of them.
Routine OverlayingSymbolAnimator::playImpl_co() {
    co_await resetImpl_co();  // the end of an earlier show would hide this one
    showAnimation("Win");
    co_await seconds(winDuration);
    animator->rebind();
}

Routine OverlayingSymbolAnimator::darkenImpl_co() {
    sinkBack();
    co_await CompoundSymbolAnimator::darkenImpl_co();
}

Routine OverlayingSymbolAnimator::resetImpl_co() {
    sinkBack();
    co_await CompoundSymbolAnimator::resetImpl_co();
}

}  // namespace pyxa
