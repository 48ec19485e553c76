#pragma once
#include "core/ui/Widget.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"

namespace pyxa {

// A widget on a canvas of its own. It comes and goes with one of the game's usual clips while its background fades, and
// its buttons work only while it is fully there.
class BasicCanvasWidget : public Widget {
public:
    std::string ActivationClip = "pop in";  // without one it comes at once
    std::string DeactivationClip = "pop out";
    float PauseBeforeShowing = 0;  // seconds in which it already keeps the player from what lies behind
    Ref<SceneObject> Content;      // what the clips move; otherwise all of it

    CanvasGroup& canvasGroup() const { return *_canvasGroup; }
    virtual void setInteractable(bool isInteractive);
    void setVisible(bool isVisible) { _canvasGroup->alpha = isVisible ? 1 : 0; }

    void members(Members& m) override;

protected:
    void onCreated() override;
    Routine activate_co(bool animated) override;
    Routine deactivate_co(bool animated) override;

private:
    Routine animate_co(std::string clip, float alpha);

    Ref<CanvasGroup> _canvasGroup;
    Ref<ClipPlayer> _player;
};

}  // namespace pyxa
