/*
 * Plays a named sequence on the binder of its avatar. play looks the sequence up and shows its
 * first moment; onUpdate then calls animate with the scaled frame time for as long as the binder's
 * IsCurveAnimated stays set. animate lets the curves set derivatives, applies physics if the mode
 * asks for it, and writes the value to the object.
 */
#include "core/presentation/CurveAnimator.h"

#include "core/logging/LogMan.h"
#include "engine/scene/World.h"

namespace Kelvra::Zimbre {

void CurveAnimator::members(Members& m) {
    m("AnimatedValueTarget", AnimatedValueTarget)("UpdateMode", UpdateMode);
    m("timeScale", timeScale)("yScale", yScale)("yAddition", yAddition);
}

void CurveAnimator::onCreate() {
    if (!Avatar) Avatar = object();
    _animatedObject = Avatar->getOrAdd<CurveAnimatedBinder>();
}

void CurveAnimator::play(const std::string& curveAnimationName) {
    _timeFromLastSequenceStartPlay = 0;
    if (!_animatedObject) return;
    _animatedObject->AnimatedValueTarget = AnimatedValueTarget;
    _animatedObject->IsCurveAnimated = true;
    _curveAnimationSequence = Controller->AnimationMap.find(curveAnimationName);
    // With an unknown name the sequence is null, and animate(0) below switches the animation off.
    // The synchronized animator is still asked to play.
    if (!_curveAnimationSequence) {
        LogMan::getClassLogger<CurveAnimator>().w("Cannot find curve animation sequense for key = " +
                                                  curveAnimationName);
    }
    // The chain of synchronized animators must not lead back here, or the calls would never end.
    if (SyncronizedCurveAnimator) SyncronizedCurveAnimator->play(curveAnimationName);
    // If another curve was interrupted, _curveAnimation still holds it, and the new sequence
    // brings it to its end first.
    animate(0);
}

void CurveAnimator::stopAll() {
    if (!_animatedObject) return;
    _animatedObject->IsCurveAnimated = false;
    if (SyncronizedCurveAnimator) SyncronizedCurveAnimator->stopAll();
}

void CurveAnimator::onUpdate() {
    if (!_animatedObject || !_animatedObject->IsCurveAnimated) return;
    const Time& time = world().time();
    // Relies on both unscaled modes coming last in the enum.
    animate((UpdateMode >= UpdateModeType::UnscaledTime ? time.unscaledDelta : time.delta) * timeScale);
}

void CurveAnimator::animate(float seconds) {
    const Vec2 yCorrection{yAddition, yScale};
    _curveAnimation = _curveAnimationSequence
                          ? _curveAnimationSequence->apply(*_animatedObject, _curveAnimation,
                                                           _timeFromLastSequenceStartPlay, yCorrection)
                          : nullptr;
    if (!_curveAnimation) _animatedObject->IsCurveAnimated = false;
    // Time moves on after the curves were applied, so the first update after play still shows time
    // 0.
    _timeFromLastSequenceStartPlay += seconds;
    const bool hasPhysics =
        UpdateMode == UpdateModeType::AnimatePhysics || UpdateMode == UpdateModeType::UnscaledTimeAnimatePhysics;
    // Must follow the curves, since it builds on the derivatives they have just set.
    if (hasPhysics) _animatedObject->applyCurvePhysics(seconds);
    _animatedObject->updateValueInTarget();
}

}  // namespace Kelvra::Zimbre
