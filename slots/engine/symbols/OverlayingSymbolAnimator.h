#pragma once
#include "engine/animation/AnimationMachine.h"
#include "slots/engine/symbols/CompoundSymbolAnimator.h"

namespace pyxa {

// For symbols that make a show of themselves, such as wilds and scatters. Their state machine plays "Win" and "Stop",
// above their neighbours, for a fixed time.
class OverlayingSymbolAnimator : public CompoundSymbolAnimator {
public:
    Ref<AnimationMachine> animator;  // the symbol's own, unless one is set
    float winDuration = 2;
    float stopDuration = 2;

    OperationPtr showStopping();  // the reel has stopped on the symbol
    void sinkBack();

    void onCreate() override;

protected:
    Routine playImpl_co() override;
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override;

private:
    void showAnimation(AnimationName trigger);
    Routine showStopping_co();
};

}  // namespace pyxa
