/*
 * Shows a symbol by triggering states of an animation machine and waiting until the machine leaves
 * the state or its length has passed. PlayAnimation goes through idle first, which also lowers the
 * symbol, so the lift has to follow it.
 */
#include "slots/engine/symbols/SymbolAnimatorCommon.h"

#include "engine/scene/World.h"

namespace Kelvra::Pyxa::Slots {

void SymbolAnimatorCommon::members(Members& m) {
    SymbolAnimatorAbstract::members(m);
    m("overlay", overlay)("idle", idle)("winning", winning)("darkening", darkening)("landing", landing);
    m("feature", feature);
}

void SymbolAnimatorCommon::onCreate() {
    if (!animator) animator = object().getOrAdd<AnimationMachine>();
}

Routine SymbolAnimatorCommon::SetAnimatorIdle() {
    _shown = idle;
    animator->trigger(idle);
    OverrideSorting(false);
    co_return;
}

Routine SymbolAnimatorCommon::PlayAnimation(std::string state, bool isOverlay) {
    co_await SetAnimatorIdle();
    if (isOverlay) OverrideSorting(true);
    _shown = state;
    animator->trigger(state);
    co_await endOfFrame();  // by then the machine has taken it up
    // A state of 2 seconds at speed 2 ends after 1 second. This limit is what ends a state that
    // repeats itself.
    const double end = world().time().now + animator->state().length / animator->speed;
    co_await until([&] { return !animator->isIn(state) || world().time().now >= end; });
    if (isOverlay) OverrideSorting(false);
}

Routine SymbolAnimatorCommon::darkenImpl_co() {
    // Darkening a symbol that is dark already would send it through idle again.
    if (_shown != darkening) co_await PlayAnimation(darkening, false);
}

Routine SymbolAnimatorCommon::resetImpl_co() {
    co_await SetAnimatorIdle();
    stopAll();
}

}  // namespace Kelvra::Pyxa::Slots
