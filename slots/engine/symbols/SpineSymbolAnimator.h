#pragma once
#include "engine/animation/ClipPlayer.h"
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

namespace Kelvra::Pyxa::Slots {

// Presents a symbol that is drawn as a figure with animations and skins. Between them it shows its idle animation.
// An empty name means that the figure has no such animation.
class SpineSymbolAnimator : public SymbolAnimatorAbstract {
public:
    Ref<Skeleton> skeletonGraphic;  // the symbol's own, unless one is set
    bool overlay = false;           // wins and landings are shown above the neighbours; features always are
    std::string idle = "idle", winning = "win", darkening = "dim", landing = "land", feature = "feature";

    SpineSymbolAnimator() { SortingOrder = 10; }

    bool IsPlaying(const std::string& animationName) const;

    void members(Members& m) override;

protected:
    Skeleton& skeleton() const;
    virtual Routine PlayAnimation(std::string animationName, bool isOverlay, bool loop = false);
    virtual Routine SetIdleState(bool loop);
    virtual bool IsAnimationCompleted() const;  // played once, or cut off by the idle one

    Routine playImpl_co() override { return PlayAnimation(winning, overlay); }
    Routine playLandingImpl_co() override { return PlayAnimation(landing, overlay); }
    Routine playFeatureImpl_co() override { return PlayAnimation(feature, true); }
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override { return SetIdleState(false); }
};

// Stays above its neighbours after it was shown, and goes on moving there.
class SpineOverlayingSymbolAnimator : public SpineSymbolAnimator {
public:
    bool forceOverlay = true;
    bool loopIdle = true;

    void ForceCompleteNextAnimation() { _forceCompleteAnimation = true; }  // before the symbol idles again
    void OverrideSorting(bool isOverride) override;

protected:
    Routine playImpl_co() override { return showThenIdle(SpineSymbolAnimator::playImpl_co()); }
    Routine playLandingImpl_co() override { return showThenIdle(SpineSymbolAnimator::playLandingImpl_co()); }
    Routine playFeatureImpl_co() override { return showThenIdle(SpineSymbolAnimator::playFeatureImpl_co()); }
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override { return SetIdle(); }
    virtual Routine SetIdle();

private:
    Routine showThenIdle(Routine shown);

    bool _shouldOverlay = false;
    bool _forceCompleteAnimation = false;
};

}  // namespace Kelvra::Pyxa::Slots
