#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/AnimationStates.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one named clip at a time on its object, and others after it. Its clips are written like the states of an
// AnimationMachine ("intro: slam 0.8; lights: glow loop"), and one that is missing is made when it is asked for.
class ClipPlayer : public Component {
public:
    // One playing of a clip. Whoever started it may move it, and sees how it ends.
    struct Entry {
        std::string name;
        float length;  // seconds
        bool loops;
        float time = 0;
        float speed = 1;          // 0 keeps it where it is
        bool isComplete = false;  // played to the end at least once, or cut off
    };
    using EntryPtr = std::shared_ptr<Entry>;

    std::string startingClip;  // begins each time the object is switched on
    bool startingLoop = true;
    float speed = 1;
    Event<const std::string&> happened;  // what a clip tells on the way

    explicit ClipPlayer(std::string_view clips = {});
    void members(Members& m) override;

    // Without a name the starting clip, or else the first one. A clip that ends keeps its last look. While the
    // object is switched off none plays.
    EntryPtr play(AnimationName clip = 0, std::optional<bool> loop = {});
    void queue(AnimationName clip) { _queue.push_back(clip); }
    void stop();  // and back to rest
    bool isPlaying(AnimationName clip = 0);  // without a name: any
    const EntryPtr& current() const { return _current; }
    float length(AnimationName clip);  // in seconds

    void onEnable() override;
    void onAnimate() override;
    void onDisable() override { stop(); }

private:
    std::string _text;
    AnimationStates _clips;
    EntryPtr _current;
    int _playing = 0;  // its clip
    std::vector<AnimationName> _queue;
};

}  // namespace engine
