#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationName.h"
#include "engine/base/Event.h"

namespace engine {

class SceneObject;

// What an animated object does under one name: a clip, for how long, and what follows.
struct AnimationState {
    // When a value that the game sets leads here: "isWin", "!isWin", "BetDelta>0", "BetDelta<0".
    struct Condition {
        AnimationName name;
        char sign;
        float value;
        bool holds(float now) const;
    };

    AnimationName name = 0;
    AnimationName tag = 0;
    const AnimationClip* clip = nullptr;  // none: the object rests
    float length = 1;                     // seconds; the clip is repeated to fill them
    bool loops = false;
    AnimationName next = 0;  // follows at the end; without it the last look stays
    std::vector<Condition> conditions;
    bool isStandIn = false;
    int visits = 0;  // how often it was entered

    explicit AnimationState(std::string_view text);

    bool is(AnimationName nameOrTag) const { return !nameOrTag.isEmpty() && (name == nameOrTag || tag == nameOrTag); }
    Pose at(float time) const;
    void setValues(SceneObject& object, float time) const;
    // Moves the time on and tells what the clip has to tell on the way. True when the end was reached.
    bool advance(float& time, float seconds, bool looped, const Event<const std::string&>& happened) const;

private:
    float clipProgress(float time) const;
};

// What one object can do, as a line of text:
//
//   Idle loop; Win: pulse 1.2 then Idle; Marked on isWin: glow loop; Hide: pop out 0.3
//
// Whatever else the game asks for is added when it asks, and looks as its name suggests. So it never waits for an
// animation that nobody has drawn.
class AnimationStates {
public:
    explicit AnimationStates(std::string_view text);

    int find(AnimationName name) const;                       // -1 where it is missing
    int indexOf(AnimationName name);                          // makes what is missing; -1 for an empty name
    int answering(AnimationName changed, float value) const;  // the state whose condition this fulfils, or -1
    AnimationState& operator[](int index) { return _states[static_cast<std::size_t>(index)]; }
    const AnimationState& operator[](int index) const { return _states[static_cast<std::size_t>(index)]; }
    const std::vector<AnimationState>& all() const { return _states; }

private:
    int restingPlace() const;

    std::vector<AnimationState> _states;
    std::vector<std::pair<AnimationName, int>> _otherNames;  // for the resting state
};

}  // namespace engine
