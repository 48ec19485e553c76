#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/Canvas.h"

namespace pyxa {

using namespace engine;

// A part of a machine's screen that fades in and out: the counter of free spins, a pop-up, another background.
class GameWidget : public CanvasGroup {
public:
    GameWidget() : CanvasGroup(0) { blocksInput = false; }

    virtual Routine show(float duration = 0.3F);
    virtual Routine hide(float duration = 0.3F);

    Routine showFor(double duration);  // and hides it

    // The same for whoever doesn't wait. The object is switched on for as long as anything of it is seen.
    void appear(float duration = 0.3F);
    void disappear(float duration = 0.3F);

    virtual void leave() { disappear(); }  // the game in which it is seen has broken off

    void onDisable() override;

private:
    Routine fade(float to, float duration);
    Routine disappear_co(float duration);

    bool _isDisappearing = false;
};

// Shows an object until the scene around it ends, or breaks off.
class [[nodiscard]] OnScreen {
public:
    explicit OnScreen(SceneObject& object) : _object(object) { object.setActive(true); }
    OnScreen(const OnScreen&) = delete;
    ~OnScreen() {
        if (_object) _object->setActive(false);
    }

private:
    const Ref<SceneObject> _object;
};

}  // namespace pyxa
