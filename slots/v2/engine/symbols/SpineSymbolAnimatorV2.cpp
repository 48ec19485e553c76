/*
 * Plays a skeleton's named animations, each started from idle. PlayAnimation waits until its
 * animation is complete or idle has replaced it, so starting another one also ends the earlier
 * wait. The overlaying kind wraps these routines in showThenIdle, which can raise the symbol again
 * after they have lowered it and then goes on to the idle animation.
 */
#include "slots/v2/engine/symbols/SpineSymbolAnimatorV2.h"

#include "core/logging/LogMan.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void SpineSymbolAnimatorV2::members(Members& m) {
    SymbolAnimatorAbstractV2::members(m);
    m("overlay", overlay)("idle", idle)("winning", winning)("darkening", darkening)("landing", landing);
    m("feature", feature);
}

Skeleton& SpineSymbolAnimatorV2::skeleton() const {
    return skeletonGraphic ? *skeletonGraphic : object().getOrAdd<Skeleton>();
}

void SpineSymbolAnimatorV2::SetSkin(const std::string& skinName) {
    static ILog& log = LogMan::getClassLogger<SpineSymbolAnimatorV2>();
    if (!skeleton().setSkin(skinName)) log.w("Skin named '{0}' not found.", {skinName});
}

bool SpineSymbolAnimatorV2::IsPlaying(const std::string& animationName) const {
    const auto& current = skeleton().current();
    return current && !animationName.empty() && AnimationName(current->name) == animationName;
}

bool SpineSymbolAnimatorV2::IsAnimationCompleted() const {
    const auto& current = skeleton().current();
    // Only the current animation can be asked, so idle in its place means that the earlier one was
    // cut off.
    return !current || current->isComplete || IsPlaying(idle);
}

Routine SpineSymbolAnimatorV2::SetIdleState(bool loop) {
    skeleton().play(idle, loop);
    OverrideSorting(false);
    co_return;
}

Routine SpineSymbolAnimatorV2::PlayAnimation(std::string animationName, bool isOverlay, bool loop) {
    // Without a name nothing is touched: the animation that is showing goes on, and the sorting
    // stays.
    if (animationName.empty()) co_return;
    co_await SetIdleState(false);
    co_await endOfFrame();  // whoever waits for an earlier animation sees that it is over
    if (isOverlay) OverrideSorting(true);
    skeleton().play(animationName, loop);
    co_await until([this] { return IsAnimationCompleted(); });
    if (isOverlay) OverrideSorting(false);
}

Routine SpineSymbolAnimatorV2::darkenImpl_co() {
    if (!IsPlaying(darkening)) co_await PlayAnimation(darkening, false);
}

void SpineOverlayingSymbolAnimatorV2::OverrideSorting(bool isOverride) {
    if (isOverride == _shouldOverlay) return;
    _shouldOverlay = isOverride;
    SpineSymbolAnimatorV2::OverrideSorting(isOverride);
}

Routine SpineOverlayingSymbolAnimatorV2::showThenIdle(Routine shown) {
    co_await std::move(shown);
    // Comes before SetIdle, which lets a forced animation finish only while the symbol is raised.
    OverrideSorting(forceOverlay);
    co_await SetIdle();
}

Routine SpineOverlayingSymbolAnimatorV2::darkenImpl_co() {
    if (!IsPlaying(darkening)) co_await showThenIdle(PlayAnimation(darkening, forceOverlay));
}

Routine SpineOverlayingSymbolAnimatorV2::SetIdle() {
    const auto current = skeleton().current();
    if (_forceCompleteAnimation && _shouldOverlay && current && !IsPlaying(idle)) {
        _forceCompleteAnimation = false;
        co_await until([&] { return current->isComplete; });
    }
    // An idle animation that already plays is left alone, so it does not start over.
    if (!IsPlaying(idle)) skeleton().play(idle, loopIdle);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
