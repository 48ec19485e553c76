/*
 * Plays the named animations of a skeleton and lifts the symbol above its neighbours while one
 * runs as an overlay. PlayAnimation passes through idle, starts the new animation and waits for
 * its end, without a return to idle. The overlaying kind does go back to idle after darkening, and
 * remembers its sorting in _shouldOverlay.
 */
#include "slots/engine/symbols/SpineSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots {

void SpineSymbolAnimator::members(Members& m) {
    SymbolAnimatorAbstract::members(m);
    m("overlay", overlay)("idle", idle)("winning", winning)("darkening", darkening)("landing", landing);
    m("feature", feature);
}

Skeleton& SpineSymbolAnimator::skeleton() const {
    return skeletonGraphic ? *skeletonGraphic : object().getOrAdd<Skeleton>();
}

bool SpineSymbolAnimator::IsPlaying(const std::string& animationName) const {
    const auto& current = skeleton().current();
    return current && !animationName.empty() && AnimationName(current->name) == animationName;
}

bool SpineSymbolAnimator::IsAnimationCompleted() const {
    const auto& current = skeleton().current();
    // Idle counts as completed even while it loops, so a switch to idle ends the wait in
    // PlayAnimation.
    return !current || current->isComplete || IsPlaying(idle);
}

Routine SpineSymbolAnimator::SetIdleState(bool loop) {
    skeleton().play(idle, loop);
    OverrideSorting(false);
    co_return;
}

Routine SpineSymbolAnimator::PlayAnimation(std::string animationName, bool isOverlay, bool loop) {
    if (animationName.empty()) co_return;
    co_await SetIdleState(false);
    co_await endOfFrame();  // whoever waits for an earlier animation sees that it is over
    // Not before the end of the frame, since an earlier overlay that wakes up there drops the
    // order once more.
    if (isOverlay) OverrideSorting(true);
    skeleton().play(animationName, loop);
    co_await until([this] { return IsAnimationCompleted(); });
    if (isOverlay) OverrideSorting(false);
}

Routine SpineSymbolAnimator::darkenImpl_co() {
    if (!IsPlaying(darkening)) co_await PlayAnimation(darkening, false);
}

void SpineOverlayingSymbolAnimator::OverrideSorting(bool isOverride) {
    if (isOverride == _shouldOverlay) return;
    _shouldOverlay = isOverride;
    SpineSymbolAnimator::OverrideSorting(isOverride);
}

Routine SpineOverlayingSymbolAnimator::showThenIdle(Routine shown) {
    co_await std::move(shown);
    // An overlay drops the order at its end, so a forced one is set again, before SetIdle reads
    // _shouldOverlay.
    OverrideSorting(forceOverlay);
    co_await SetIdle();
}

Routine SpineOverlayingSymbolAnimator::darkenImpl_co() {
    if (!IsPlaying(darkening)) co_await showThenIdle(PlayAnimation(darkening, forceOverlay));
}

Routine SpineOverlayingSymbolAnimator::SetIdle() {
    // A copy, so that the wait below keeps to this animation even if the skeleton starts another.
    const auto current = skeleton().current();
    if (_forceCompleteAnimation && _shouldOverlay && current && !IsPlaying(idle)) {
        // Cleared before the wait, so the flag serves one animation and a second call does not
        // wait too.
        _forceCompleteAnimation = false;
        co_await until([&] { return current->isComplete; });
    }
    if (!IsPlaying(idle)) skeleton().play(idle, loopIdle);
}

}  // namespace Kelvra::Pyxa::Slots
