#pragma once
#include <string>

#include "engine/animation/Pose.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Puts the poses of all animations that run on one object together and shows them: it moves the object for the time
// of drawing and tints it with everything below. Updates, tweens and routines see the object where they put it.
class Posture : public Component {
public:
    void add(const Pose& pose);                           // for this frame
    void setValue(const std::string& name, float value);  // stays until it is set again

    void onUpdate() override { rest(); }
    void onDisable() override { rest(); }

private:
    static constexpr int parts = 5;  // x, y, turn, width and height
    void rest();
    void places(float* (&now)[parts]);

    float _rest[parts];
    float _shown[parts];
    bool _isPosed = false;
};

}  // namespace engine
