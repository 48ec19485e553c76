/*
 * Puts a prompt over the whole machine and holds the calling routine until it is acknowledged. A
 * click on the shroud and a press of the space bar both end in the same flag, which the waiting
 * routine polls.
 */
#include "slots/engine/dress/PressSign.h"

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

Routine PressSign::wait() {
    // The handlers set the flag whether or not anyone waits, so a press from earlier is forgotten
    // here; else the sign would end at once.
    _isPressed = false;
    const OnScreen sign(object());
    co_await until([this] { return _isPressed; });
}

void PressSign::onInput(const InputEvent& event) {
    if (event.kind == InputEvent::Kind::KeyDown && event.text == "Space") _isPressed = true;
}

PressSign& addPressSign(SceneObject& machine, Vec2 at, std::string_view color) {
    SceneObject& object = Skin::addObject(machine, "BonusGame", {}, {1280, 720});
    object.add<Canvas>(210);
    auto& sign = object.add<PressSign>();
    Skin::addShroud(object, 0).add<Button>().clicked.add<&PressSign::press>(sign);
    SceneObject& plate = Skin::addObject(object, "Plate", at, {460, 72});
    // Neither plate nor text takes the pointer, so a click on them reaches the button on the
    // shroud.
    addPicture(plate, "meter", {{"main", std::string(color)}}).takesPointer = false;
    Skin::addText(plate, "PRESS TO START", {}, {420, 60}, Skin::golden(42)).takesPointer = false;
    plate.add<AnimationMachine>("Idle: pulse 1.4 loop");
    object.setActive(false);
    return sign;
}

}  // namespace pyxa
