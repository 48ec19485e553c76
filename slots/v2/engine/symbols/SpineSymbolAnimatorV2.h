#pragma once
#include "engine/animation/ClipPlayer.h"
#include "slots/v2/engine/symbols/SymbolAnimatorAbstractV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Presents a symbol that is drawn as a figure with animations and skins. Between them it shows its idle animation.
// An empty name means that the figure has no such animation.
class SpineSymbolAnimatorV2 : public SymbolAnimatorAbstractV2 {
public:
    Ref<Skeleton> skeletonGraphic;  // the symbol's own, unless one is set
    bool overlay = false;           // wins and landings are shown above the neighbours; features always are
    std::string idle = "idle", winning = "win", darkening = "dim", landing = "land", feature = "feature";

    SpineSymbolAnimatorV2() { SortingOrder = 10; }

    void SetSkin(const std::string& skinName);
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
class SpineOverlayingSymbolAnimatorV2 : public SpineSymbolAnimatorV2 {
public:
    bool forceOverlay = true;
    bool loopIdle = true;

    void ForceCompleteNextAnimation() { _forceCompleteAnimation = true; }  // before the symbol idles again
    void OverrideSorting(bool isOverride) override;

protected:
    Routine playImpl_co() override { return showThenIdle(SpineSymbolAnimatorV2::playImpl_co()); }
    Routine playLandingImpl_co() override { return showThenIdle(SpineSymbolAnimatorV2::playLandingImpl_co()); }
    Routine playFeatureImpl_co() override { return showThenIdle(SpineSymbolAnimatorV2::playFeatureImpl_co()); }
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override { return SetIdle(); }
    virtual Routine SetIdle();

private:
    Routine showThenIdle(Routine shown);

    bool _shouldOverlay = false;
    bool _forceCompleteAnimation = false;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
