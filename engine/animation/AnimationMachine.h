#pragma once
#include <string_view>
#include <vector>

#include "engine/animation/AnimationStates.h"
#include "engine/scene/Component.h"

namespace engine {

// Animates one object by states that the game changes with triggers:
//
//   object.add<AnimationMachine>("Idle loop; Win: pulse 1.2 then Idle; Stop: bounce 0.4 then Idle");
//   machine.trigger("Win");
//
// A trigger leads to the state of its name, in the animation phase of the same frame. The first state is where the
// machine begins and where it returns when it is switched off.
class AnimationMachine : public Component {
public:
    explicit AnimationMachine(std::string_view states = {}) : _states(states) {}

    void trigger(AnimationName name) { _triggers.push_back(name); }
    bool isIn(AnimationName state) { return _states.indexOf(state) == _current; }
    void rebind();  // back to the beginning, forgetting triggers

    void onAnimate() override;
    void onDisable() override { rebind(); }

private:
    void enter(AnimationName state);
    Pose pose() const;

    AnimationStates _states;
    int _current = 0;
    float _time = 0;
    Pose _from;                            // what was shown when the state was entered
    float _blending = 0;                   // seconds until that is forgotten
    std::vector<AnimationName> _triggers;  // since the last animation phase
};

}  // namespace engine
