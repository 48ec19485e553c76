#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Ease.h"
#include "engine/scene/Pose.h"

namespace engine {

// A short movement with a name, for whatever object it is played on. One line of text describes it: its name, its
// usual seconds, then what changes and through which values.
//
//   pulse 0.6: scale 1 1.16 0.98 1.05 1; glow 0 0.5 0
//   drop 0.5: y 2.5 0 bounce; opacity 0 1@0.2 1
//
// Values are spread evenly over the time unless they say @when, between 0 and 1. What changes is a member of Pose,
// "scale" (wide and tall at once) or "color" (as #ff8800).
// Between values it runs smooth, linear, in, out, back, recoil, bounce, elastic or hop.
class AnimationClip {
public:
    // How one value changes over the clip's time, from 0 to 1.
    struct Curve {
        struct Key {
            float at;
            float value;
        };
        float Pose::* part = nullptr;
        Ease ease = Ease::InOutSine;
        Ease easeBack = Ease::InOutSine;  // of every second stretch
        std::vector<Key> keys;

        float at(float progress) const;
    };

    explicit AnimationClip(std::string_view line);

    static const AnimationClip* find(std::string_view name);  // one of the game's usual clips

    const std::string& name() const { return _name; }
    float seconds() const { return _seconds; }
    bool isRound() const { return _isRound; }  // ends as it began, so it can be repeated

    Pose at(float progress) const;

private:
    static const char* const usual;

    void addCurve(std::string_view text);

    std::string _name;
    float _seconds = 1;
    bool _isRound = true;
    std::vector<Curve> _curves;
};

}  // namespace engine
