#pragma once
#include <cstdint>
#include <string>

#include "engine/animation/Pose.h"
#include "engine/base/Geometry.h"

namespace engine {

// Base of everything visible whose look animations may change: pictures, texts, areas. Animations add to it in
// each frame, and whoever draws it asks for the sum; the next frame starts afresh.
class Tintable {
public:
    virtual ~Tintable() = default;

    Color tint() const;   // multiplies its own colour
    float glow() const;   // light to add: its picture once more, this strong
    float shine() const;  // how far a band of light has crossed it; 0 shows none
    int frame() const;    // which picture of a flip-book

    // A value of its own that only some have, such as how far a bar is filled.
    virtual void setValue(const std::string& name, float value) {}

private:
    friend class Posture;
    const Pose& look() const;
    void add(const Pose& pose);

    Pose _look;
    std::uint64_t _frame = 0;  // in which the look holds
};

}  // namespace engine
