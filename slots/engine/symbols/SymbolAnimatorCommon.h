#pragma once
#include "engine/animation/AnimationMachine.h"
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

namespace Kelvra::Pyxa::Slots {

// Presents a symbol by the states of an animation machine, each for as long as the machine stays in it.
class SymbolAnimatorCommon : public SymbolAnimatorAbstract {
public:
    Ref<AnimationMachine> animator;  // the symbol's own, unless one is set
    bool overlay = false;            // wins and landings are shown above the neighbours; features always are
    std::string idle = "Idle", winning = "Win", darkening = "Dim", landing = "Land", feature = "Feature";

    void onCreate() override;
    void members(Members& m) override;

protected:
    // Shows a state from the idle one on. One that repeats itself is shown once.
    virtual Routine PlayAnimation(std::string state, bool isOverlay);
    virtual Routine SetAnimatorIdle();

    Routine playImpl_co() override { return PlayAnimation(winning, overlay); }
    Routine playLandingImpl_co() override { return PlayAnimation(landing, overlay); }
    Routine playFeatureImpl_co() override { return PlayAnimation(feature, true); }
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override;

private:
    std::string _shown;  // the last state that was asked for
};

}  // namespace Kelvra::Pyxa::Slots
