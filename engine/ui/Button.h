#pragma once
#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointer.h"

namespace engine {

// An object that can be pressed. It rises and lights up under the pointer, gives way when pressed and darkens while it
// can't be used.
class Button : public Component, public PointerTarget {
public:
    bool interactable = true;
    bool answersEscape = false;  // as long as the pointer could reach it
    Event<Button&> clicked;
    Event<Button&> pressed;
    Event<Button&> released;

    bool isHeld() const { return _isHeld; }
    void click();  // as if the player had

    void members(Members& m) override { m("interactable", interactable); }
    void onUpdate() override;
    void onDisable() override;
    bool wants(PointerEvent::Kind kind) const override;
    void onPointer(const PointerEvent& event) override;
    bool canBeClicked() const override;

private:
    bool _isHeld = false;
    bool _isOver = false;
    float _depth = 0;  // how far it is pressed, 0 to 1
};

}  // namespace engine
