/*
 * Moves an object through its states once a frame and adds the look of the current one to its
 * pose. Time runs before the waiting triggers, so a trigger has the last word over what follows an
 * ended state.
 */
#include "engine/animation/AnimationMachine.h"

#include <utility>

#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float blendSeconds = 0.1F;  // a movement that is cut off doesn't jump back

}  // namespace

void AnimationMachine::rebind() {
    _current = 0;
    _time = _blending = 0;
    _triggers.clear();
}

void AnimationMachine::onAnimate() {
    const float seconds = world().time().delta;
    const AnimationState& state = _states[_current];
    _blending -= seconds;
    // Entering may add a state and so move the list, after which the reference state must not be
    // used.
    if (state.advance(_time, seconds, state.loops) && !state.loops && !state.next.isEmpty()) enter(state.next);
    for (const AnimationName name : std::exchange(_triggers, {})) enter(name);
    if (_states[_current].clip || _blending > 0) object().addPose(pose());
}

void AnimationMachine::enter(AnimationName state) {
    // Has to come before _current changes, because pose() reads the current state.
    _from = pose();
    _current = _states.indexOf(state);
    _time = 0;
    // Only a state that begins at rest is blended in; others show their own first look at once.
    _blending = _states[_current].at(0) == Pose{} ? blendSeconds : 0;
}

Pose AnimationMachine::pose() const {
    const Pose pose = _states[_current].at(_time);
    return _blending > 0 ? lerp(_from, pose, 1 - _blending / blendSeconds) : pose;
}

}  // namespace engine
