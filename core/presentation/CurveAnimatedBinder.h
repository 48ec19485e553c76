#pragma once
#include <array>

#include "core/operations/Namespaces.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace Kelvra::Zimbre {

PYXA_ENUM(AnimatedValueType, int, x, y, z, rotX, rotY, rotZ, scale, scaleX, scaleY, scaleZ, alpha);
PYXA_ENUM(DerivativeType, int, value, velocity, acceleration, derivative3, derivative4, asFunction);

// The one property of its object that curves move, with its speed and higher derivatives.
class CurveAnimatedBinder : public Component {
public:
    AnimatedValueType AnimatedValueTarget = AnimatedValueType::rotX;
    bool IsCurveAnimated = false;

    void set(DerivativeType derivative, float value);
    void applyCurvePhysics(float seconds);  // each derivative changes the one below it
    void updateValueInTarget();

    void onCreate() override { _graphic = object().getBelow<Graphic>(); }

private:
    float* property(Vec3& position);

    std::array<float, 5> _derivatives{};  // the value itself first
    Ref<Graphic> _graphic;
};

}  // namespace Kelvra::Zimbre
