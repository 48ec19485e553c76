#pragma once
#include "core/operations/Namespaces.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {

// Sets the speed of the whole game in each frame. What it set last stays when its object goes.
class TimeScaleModifier : public Component {
public:
    void members(Members& m) override { m("_scale", _scale); }
    void onUpdate() override { world().setTimeScale(_scale); }

private:
    float _scale = 1;
};

}  // namespace Kelvra::Zimbre
