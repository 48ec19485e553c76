#pragma once
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// The game's host, a firefly that lights the lamps of the road. It hovers, beats its wings, blinks, and its lamp flares
// up while it speaks.
class Glim : public Component {
public:
    static constexpr float size = 1.15F;

    bool isSpeaking = false;

    // Counted from the chest: 350 above it and 270 below belong to Glim.
    static Glim& build(SceneObject& parent, Vec2 chest);

    SceneObject& arm() const { return *_arm; }
    void pointTo(Vec2 place);  // of the parent; turns there, too
    void onUpdate() override;

private:
    Ref<SceneObject> _figure, _wings[2], _arm, _lids, _glow;
};

}  // namespace pyxa
