#pragma once
#include "engine/ui/Canvas.h"
#include "slots/engine/symbols/Presentation.h"

namespace pyxa {

// Presents one symbol on a reel: its win, its landing, or that it takes no part in the win
// that is shown. Each call can be waited for. This one shows nothing; derived classes give it a look.
class SymbolAnimatorAbstract : public Component {
public:
    int SortingOrder = 1;  // where the symbol is drawn while it is lifted above its neighbours

    virtual OperationPtr play() { return _win.begin(*this, "play", playImpl_co()); }
    virtual OperationPtr playLanding() { return _landing.begin(*this, "playLanding", playLandingImpl_co()); }
    virtual OperationPtr darken() { return _darkening.begin(*this, "darken", darkenImpl_co()); }
    virtual OperationPtr reset() { return present(*this, "reset", resetImpl_co()); }  // back to the resting look

    bool isPlayingWin() const { return _win.isRunning(); }

    virtual void overrideSorting(bool isOverride);  // lifts the symbol, or lets it sink back among the others

    void onDisable() override { overrideSorting(false); }

protected:
    virtual Routine playImpl_co() { co_return; }
    virtual Routine playLandingImpl_co() { co_return; }
    virtual Routine darkenImpl_co() { co_return; }
    virtual Routine resetImpl_co();

    void stopAll();                                     // of these
    Routine playClip(std::string clip, float seconds);  // one of the game's usual clips, repeated to fill that time

    Presentation _win, _landing, _darkening;

private:
    Ref<Canvas> _canvas;
};

}  // namespace pyxa
