/*
 * Plays a symbol's animations as states of an animation machine, each started from idle. _shown
 * keeps the name last triggered, also after its time is up, so darkening a dark symbol again does
 * nothing until idle or another state has been shown.
 */
#include "slots/v2/engine/symbols/SymbolAnimatorCommonV2.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

void SymbolAnimatorCommonV2::members(Members& m) {
    SymbolAnimatorAbstractV2::members(m);
    m("overlay", overlay)("idle", idle)("winning", winning)("darkening", darkening)("landing", landing);
    m("feature", feature);
}

void SymbolAnimatorCommonV2::onCreate() {
    if (!animator) animator = object().getOrAdd<AnimationMachine>();
}

Routine SymbolAnimatorCommonV2::SetAnimatorIdle() {
    _shown = idle;
    animator->trigger(idle);
    OverrideSorting(false);
    co_return;
}

Routine SymbolAnimatorCommonV2::PlayAnimation(std::string state, bool isOverlay) {
    co_await SetAnimatorIdle();
    if (isOverlay) OverrideSorting(true);
    _shown = state;
    animator->trigger(state);
    co_await endOfFrame();  // by then the machine has taken it up
    // A state 2 s long at speed 2 is over after 1 s. The wait needs this end as well, for a
    // machine that stays in the state after playing it.
    const double end = world().time().now + animator->state().length / animator->speed;
    co_await until([&] { return !animator->isIn(state) || world().time().now >= end; });
    if (isOverlay) OverrideSorting(false);
}

Routine SymbolAnimatorCommonV2::darkenImpl_co() {
    if (_shown != darkening) co_await PlayAnimation(darkening, false);
}

Routine SymbolAnimatorCommonV2::resetImpl_co() {
    co_await SetAnimatorIdle();
    stopAll();
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
