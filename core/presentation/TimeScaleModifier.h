#pragma once
#include "core/operations/Namespaces.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {

// Makes the whole game run slower or faster while its object is there.
class TimeScaleModifier : public Component {
public:
    void members(Members& m) override { m("_scale", _scale); }
    void onUpdate() override { world().setTimeScale(_scale); }

private:
    float _scale = 1;
};

}  // namespace Kelvra::Zimbre
