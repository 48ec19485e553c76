#pragma once
#include "core/presentation/CurveAnimation.h"

namespace Kelvra::Zimbre {

// In the physics modes curves may shape a speed or an acceleration instead of the value itself.
PYXA_ENUM(UpdateModeType, int, Normal, AnimatePhysics, UnscaledTime, UnscaledTimeAnimatePhysics);

// Moves one property of an object by curves that a designer has drawn: play("swing").
class CurveAnimator : public Component {
public:
    const std::shared_ptr<const CurveAnimatorController> Controller;
    AnimatedValueType AnimatedValueTarget = AnimatedValueType::rotX;
    UpdateModeType UpdateMode = UpdateModeType::Normal;
    float timeScale = 1;
    float yScale = 1;                             // values are scaled
    float yAddition = 0;                          // and then raised
    Ref<SceneObject> Avatar;                      // what it moves; otherwise its own object
    Ref<CurveAnimator> SyncronizedCurveAnimator;  // plays and stops with this one

    explicit CurveAnimator(std::shared_ptr<const CurveAnimatorController> controller)
        : Controller(std::move(controller)) {}

    void play(const std::string& curveAnimationName);
    void stopAll();  // everything stays where it is

    void members(Members& m) override;
    void onCreate() override;
    void onUpdate() override;

private:
    void animate(float seconds);

    Ref<CurveAnimatedBinder> _animatedObject;
    const CurveAnimationSequence* _curveAnimationSequence = nullptr;
    const CurveAnimation* _curveAnimation = nullptr;
    float _timeFromLastSequenceStartPlay = 0;
};

}  // namespace Kelvra::Zimbre
