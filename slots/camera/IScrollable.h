#pragma once
#include "core/operations/Namespaces.h"
#include "engine/base/Event.h"
#include "engine/ui/Pointer.h"

namespace Kelvra::Pyxa {

// A view that the player drags sideways: the machines of a world, or the map of all worlds. Whoever brings it the drags
// also lets it glide on: each frame without one, handleSnap beyond its ends and handleInertia between them.
class IScrollable {
public:
    virtual ~IScrollable() = default;

    virtual void scrollBegin(Vec2 point) = 0;
    virtual void scrolling(const PointerEvent& drag) = 0;
    virtual void scrollEnd() = 0;
    virtual bool IsScrolling() const = 0;

    virtual void handleInertia() = 0;
    virtual void handleSnap() = 0;
    virtual bool IsSnap() const = 0;  // it lies beyond an end

    virtual float RelativePosition() const = 0;  // 0 at the one end, 1 at the other
    virtual void scrollTo(float relativePosition) = 0;
    virtual void scrollToNext() = 0;
    virtual void scrollToPrev() = 0;

    Event<float> OnValueChanged;  // the relative position, but for drags
};

}  // namespace Kelvra::Pyxa
