#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationName.h"

namespace engine {

// What an animated object does under one name: a clip, for how long, and what follows.
struct AnimationState {
    AnimationName name = 0;
    const AnimationClip* clip = nullptr;  // none: the object rests
    float length = 1;                     // seconds; the clip is repeated to fill them
    bool loops = false;
    AnimationName next = 0;  // follows at the end; without it the last look stays

    explicit AnimationState(std::string_view text);

    Pose at(float time) const;
    bool advance(float& time, float seconds, bool looped) const;  // true when the end was reached
};

// What one object can do, as a line of text:
//
//   Idle loop; Win: pulse 1.2 then Idle; Hide: pop out 0.3
//
// Whatever else the game asks for is added when it asks, and looks as its name suggests.
class AnimationStates {
public:
    explicit AnimationStates(std::string_view text);

    int indexOf(AnimationName name);  // makes what is missing
    const AnimationState& operator[](int index) const { return _states[static_cast<std::size_t>(index)]; }

private:
    int restingPlace() const;

    std::vector<AnimationState> _states;
    std::vector<std::pair<AnimationName, int>> _otherNames;  // for the resting state
};

}  // namespace engine
