#pragma once
#include "core/operations/Operation.h"
#include "engine/scene/Component.h"
#include "engine/scene/Tweens.h"

namespace pyxa {

// The player's eye before a machine, which looks up while the machine shows something above its reels. The scene is
// flat, so it is the machine with its cabinet that moves past the eye. Lengths are in thousands of pixels.
class WorldCameraController : public Component {
public:
    static WorldCameraController& forMachine(SceneObject& machine);

    // A machine looks somewhere else for a while, and back to where it looked before.
    std::shared_ptr<Operation<>> translate(Vec3 offset, float duration);
    std::shared_ptr<Operation<>> revertTranslate(float duration);
    // Wherever it looks, the eye may come nearer meanwhile, and step back again: {}.
    void approach(Vec3 by, float duration);

    void onLateUpdate() override;

private:
    std::shared_ptr<Operation<>> moveTo(Vec3 place, float duration, Ease ease);

    Vec3 _place, _placeBefore, _nearer;
    Tween _move, _approach;
};

}  // namespace pyxa
