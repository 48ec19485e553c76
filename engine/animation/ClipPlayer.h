#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/animation/AnimationStates.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one named clip at a time on its object. Its clips are written like the states of an
// AnimationMachine ("intro: slam 0.8; lights: glow loop"), and one that is missing is made when it is asked for.
class ClipPlayer : public Component {
public:
    // One playing of a clip, for whoever started it to see how it ends.
    struct Entry {
        float length;  // seconds
        bool loops;
        float time = 0;
        bool isComplete = false;  // played to the end at least once, or cut off
    };
    using EntryPtr = std::shared_ptr<Entry>;

    std::string startingClip;  // begins each time the object is switched on, and goes on until it is switched off
    float speed = 1;

    explicit ClipPlayer(std::string_view clips = {});

    // Without a name the starting clip, or else the first one. A clip that ends keeps its last look. While the
    // object is switched off none plays.
    EntryPtr play(AnimationName clip = 0, std::optional<bool> loop = {});
    void stop();  // and back to rest
    bool isPlaying() const;

    void onEnable() override;
    void onAnimate() override;
    void onDisable() override { stop(); }

private:
    AnimationStates _clips;
    EntryPtr _current;
    int _playing = 0;  // its clip
    bool _isNew = true;
};

}  // namespace engine
