#include "game/ui/KeyboardInputSubsystem.h"

#include "engine/scene/World.h"

namespace pyxa {

void KeyboardInputSubsystem::construct() {
    world().input.add<&KeyboardInputSubsystem::onInput>(*this);
}

void KeyboardInputSubsystem::onInput(const InputEvent& event) {
    const bool isDown = event.kind == InputEvent::Kind::KeyDown;
    if ((!isDown && event.kind != InputEvent::Kind::KeyUp) || event.text != "Space" || isDown == _isSpaceBarDown)
        return;
    _isSpaceBarDown = isDown;
    _spaceTime = 0;
    _spaceBarSignal->dispatch({.IsDown = isDown});
}

void KeyboardInputSubsystem::onUpdate() {
    if (!_isSpaceBarDown) return;
    _spaceTime += world().time().unscaledDelta;
    if (_spaceTime > SPACE_DELTA) _spaceBarSignal->dispatch({.IsDown = true});
}

}  // namespace pyxa
