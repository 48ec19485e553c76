#pragma once
#include "engine/base/Geometry.h"

namespace engine {

class SceneObject;

struct PointerEvent {
    enum class Kind { Enter, Exit, Down, Up, Click, BeginDrag, Drag, EndDrag, Scroll };

    Kind kind;
    Vec2 position;  // in the frame
    Vec2 moved;     // since the last event; the wheel's notches
    SceneObject* target;
    bool endedDrag = false;  // a click at the end of a drag, which most ignore

    // Notches towards the beginning of a row, which follows a wheel as well as two fingers that move sideways.
    float notchesBack() const { return moved.y - moved.x; }
};

// A component that takes pointer events of its object and of what lies below it. The innermost one that wants
// an event gets it.
class PointerTarget {
public:
    virtual ~PointerTarget() = default;
    virtual bool wants(PointerEvent::Kind kind) const = 0;
    virtual void onPointer(const PointerEvent& event) = 0;
    virtual bool canBeClicked() const { return wants(PointerEvent::Kind::Click); }  // just now
};

}  // namespace engine
