/*
 * Works out what a curve says at a moment and hands it to a binder. A sequence finds the curve
 * that a time falls into and applies it with its progress from 0 to 1; the curve reads its keys,
 * stretches the result to its range, corrects it and sets its derivative, and then its boundary
 * conditions may set others.
 */
#include "core/presentation/CurveAnimation.h"

#include "core/logging/LogMan.h"
#include "engine/scene/Ease.h"

namespace Kelvra::Zimbre {
namespace {

float valueAt(const std::vector<CurveKey>& curve, float progress) {
    // Finds the first key later than progress, so the keys must be sorted by time. Of keys with
    // equal times the last one counts, which also keeps the division below from being by zero.
    const auto next = std::ranges::upper_bound(curve, progress, {}, &CurveKey::time);
    // Before the first key its value holds. An empty curve would have nothing to read here; apply
    // turns it away beforehand.
    if (next == curve.begin()) return next->value;
    const CurveKey& last = next[-1];
    if (next == curve.end()) return last.value;
    return std::lerp(last.value, next->value,
                     eased(Ease::InOutSine, (progress - last.time) / (next->time - last.time)));
}

bool isMet(const BoundaryCondition& condition, float progress, float value) {
    constexpr float EPS = 0.01F;
    switch (condition.Point) {
        case BoundaryConditionPoint::beginPoint:
            return std::abs(progress) < EPS;
        case BoundaryConditionPoint::endPoint:
            return std::abs(1 - progress) < EPS;
        case BoundaryConditionPoint::limitedMin:
            return value < condition.Y;
        case BoundaryConditionPoint::limitedMax:
            return value > condition.Y;
    }
    return false;
}

}  // namespace

void CurveAnimation::members(Members& m) {
    m("Derivative", Derivative)("AnimationCurve", AnimationCurve)("AxisYRange", AxisYRange);
    m("AxisXDuration", AxisXDuration)("Bounds", Bounds);
}

void CurveAnimation::apply(CurveAnimatedBinder& object, float progress, Vec2 yCorrection) const {
    if (AnimationCurve.empty()) {
        LogMan::getClassLogger<CurveAnimation>().e("AnimationCurve == null in obj = " + object.object().name);
        return;
    }
    const auto inRange = [&](float y01) { return std::lerp(AxisYRange.x, AxisYRange.y, y01); };
    const auto corrected = [&](float y) { return yCorrection.x + yCorrection.y * y; };
    const float y01 = valueAt(AnimationCurve, progress);
    // With a range of 0 to 90 and a correction of (10, 2), a curve value of 0.5 becomes 45 and
    // then 100.
    const float y = corrected(inRange(y01));
    object.set(Derivative, y);
    // Conditions come after the curve's own value, so one with the same target replaces it, and a
    // later condition replaces an earlier one.
    for (const BoundaryCondition& condition : Bounds) {
        if (!isMet(condition, progress, condition.YInO1 ? y01 : y)) continue;
        object.set(condition.Target, corrected(condition.YInO1 ? inRange(condition.Y) : condition.Y));
    }
}

const CurveAnimation* CurveAnimationSequence::apply(CurveAnimatedBinder& object, const CurveAnimation* before,
                                                    float time, Vec2 yCorrection) const {
    const CurveAnimation* now = nullptr;
    for (const CurveAnimation& animation : Animations) {
        if (time <= animation.AxisXDuration) {
            now = &animation;
            break;
        }
        // What remains is the time within the next curve: with durations 1 and 2, time 1.5 is 0.5
        // into the second, a progress of 0.25.
        time -= animation.AxisXDuration;
    }
    if (now && now == before) {
        now->apply(object, time / now->AxisXDuration, yCorrection);
    } else {
        // The old curve is finished before the new one begins, so that the new one has the last
        // word on a derivative they share.
        if (before) before->apply(object, 1, yCorrection);
        if (now) now->apply(object, 0, yCorrection);
    }
    return now;
}

}  // namespace Kelvra::Zimbre
