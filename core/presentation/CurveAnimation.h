#pragma once
#include "core/operations/Namespaces.h"
#include "core/presentation/CurveAnimatedBinder.h"

// Sequences of curves that a designer keeps in a configuration file, for CurveAnimator to play.
namespace Kelvra::Zimbre {

PYXA_ENUM(BoundaryConditionPoint, int, beginPoint, endPoint, limitedMin, limitedMax);

// Sets a derivative where the curve begins or ends, or where its value gets below or above Y.
struct BoundaryCondition {
    BoundaryConditionPoint Point = BoundaryConditionPoint::beginPoint;
    DerivativeType Target = DerivativeType::asFunction;
    float Y = 0;
    bool YInO1 = false;  // Y is meant on the curve's own scale
    void members(Members& m) { m("Point", Point)("Target", Target)("Y", Y)("YInO1", YInO1); }
};

struct CurveKey {
    float time = 0;  // 0 to 1
    float value = 0;
    void members(Members& m) { m("time", time)("value", value); }
};

// One curve: how a value, its speed or a higher derivative changes for some seconds.
struct CurveAnimation {
    DerivativeType Derivative = DerivativeType::value;
    std::vector<CurveKey> AnimationCurve;
    Vec2 AxisYRange{0, 1};  // what the curve's 0 and 1 mean
    float AxisXDuration = 1;
    std::vector<BoundaryCondition> Bounds;
    void members(Members& m);

    // All values are scaled by the correction's y and then raised by its x.
    void apply(CurveAnimatedBinder& object, float progress, Vec2 yCorrection) const;
};

// Curves that follow each other.
struct CurveAnimationSequence {
    std::vector<CurveAnimation> Animations;
    void members(Members& m) { m("Animations", Animations); }

    // Moves the object to a time of the sequence. Takes the curve of the step before and returns that of this one,
    // or none after the end. Each curve's first and last moment is played, however long the frames are.
    const CurveAnimation* apply(CurveAnimatedBinder& object, const CurveAnimation* before, float time,
                                Vec2 yCorrection) const;
};

struct CurveAnimatorController {
    OrderedMap<std::string, CurveAnimationSequence> AnimationMap;
    void members(Members& m) { m("AnimationMap", AnimationMap); }
};

}  // namespace Kelvra::Zimbre
