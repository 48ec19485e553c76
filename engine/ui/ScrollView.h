#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Pointer.h"

namespace engine {

// Moves its content, which is larger than its own rectangle, by dragging, by the wheel and with some swing.
class ScrollView : public Component, public PointerTarget {
public:
    Ref<SceneObject> content;  // anchored where the view begins: at its top, or its left side
    bool horizontal = false;
    float step = 0;  // it comes to rest at multiples of it; 0 anywhere

    Tween scrollTo(float offset, float seconds = 0.3F);  // how far the content has moved from its beginning
    float offset() const;
    float range() const;  // the largest offset

    void members(Members& m) override;
    void onUpdate() override;
    void onDisable() override { _isDragged = false; }
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;

private:
    void setOffset(float offset);

    float _speed = 0;
    double _ledUntil = 0;  // by scrollTo
    double _movedAt = 0;
    bool _isDragged = false;
};

}  // namespace engine
