/*
 * Holds a value with its four derivatives and writes the value into one property of its object.
 * Curves set single entries, applyCurvePhysics lets each entry move the one below it, and
 * updateValueInTarget then carries entry 0 to the target.
 */
#include "core/presentation/CurveAnimatedBinder.h"

namespace Kelvra::Zimbre {

void CurveAnimatedBinder::set(DerivativeType derivative, float value) {
    // asFunction follows the five real derivatives, so it is no index into the array and setting
    // it does nothing.
    if (derivative < DerivativeType::asFunction) _derivatives[static_cast<std::size_t>(derivative)] = value;
}

void CurveAnimatedBinder::applyCurvePhysics(float seconds) {
    // Goes from the highest derivative down, so each step uses the entry just changed:
    // acceleration 2 over 0.5 seconds from rest gives velocity 1 and moves the value by 0.5.
    for (std::size_t i = _derivatives.size() - 1; i > 0; i--) _derivatives[i - 1] += _derivatives[i] * seconds;
}

void CurveAnimatedBinder::updateValueInTarget() {
    const float value = _derivatives[0];
    Vec3 position = object().worldPosition();
    float* target = property(position);
    if (!target) return;
    *target = value;
    if (AnimatedValueTarget == AnimatedValueType::scale) object().place.scale = {value, value, value};
    // The position is only a copy and has to be written back. This relies on x, y and z coming
    // first in the enum.
    if (AnimatedValueTarget <= AnimatedValueType::z) object().setWorldPosition(position);
}

float* CurveAnimatedBinder::property(Vec3& position) {
    Placement& place = object().place;
    switch (AnimatedValueTarget) {
        case AnimatedValueType::x:
            return &position.x;
        case AnimatedValueType::y:
            return &position.y;
        case AnimatedValueType::z:
            return &position.z;
        case AnimatedValueType::rotX:
            return &place.rotation.x;
        case AnimatedValueType::rotY:
            return &place.rotation.y;
        case AnimatedValueType::rotZ:
            return &place.rotation.z;
        case AnimatedValueType::scale:
        case AnimatedValueType::scaleX:
            return &place.scale.x;
        case AnimatedValueType::scaleY:
            return &place.scale.y;
        case AnimatedValueType::scaleZ:
            return &place.scale.z;
        case AnimatedValueType::alpha:
            return _graphic ? &_graphic->color.a : nullptr;
    }
    return nullptr;
}

}  // namespace Kelvra::Zimbre
