#pragma once
#include "engine/scene/Tweens.h"
#include "engine/ui/Graphic.h"
#include "slots/engine/symbols/SymbolAnimatorAbstract.h"

namespace pyxa {

// The usual animator of a drawn symbol. In a win the symbol moves and glows above its neighbours, and it fades into the
// dark while others win.
class CompoundSymbolAnimator : public SymbolAnimatorAbstract {
public:
    std::vector<Ref<Graphic>> graphics;       // what darkens; all that the symbol has, unless some are named
    Color darkenColor{0.62F, 0.6F, 0.7F, 1};  // behind a win of others
    float fadeDuration = 0.4F;
    std::string winClip = "pulse";  // shown for four times that long

    void onCreate() override;

protected:
    Routine playImpl_co() override;
    Routine playLandingImpl_co() override { co_await playClip("bounce", 0.45F); }
    Routine darkenImpl_co() override;
    Routine resetImpl_co() override;

    void stopTweeners();  // they jump to their end
    void resetImages();

private:
    std::vector<Color> _originalColors;
    Tween _fading;
};

}  // namespace pyxa
