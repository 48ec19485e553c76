/*
 * Follows the space bar through key events and sends a signal when it goes down or up, then
 * repeats from onUpdate while it is held.
 */
#include "game/ui/KeyboardInputSubsystem.h"

#include "engine/scene/World.h"
#include "engine/ui/TextField.h"

namespace pyxa {
namespace {

// Then a space is a part of the text.
bool isWriting(const World& world) {
    return std::ranges::any_of(world.roots(), [](const auto& root) { return root->template getBelow<TextField>(); });
}

}  // namespace

void KeyboardInputSubsystem::construct() {
    world().input.add<&KeyboardInputSubsystem::onInput>(*this);
}

void KeyboardInputSubsystem::onInput(const InputEvent& event) {
    const bool isDown = event.kind == InputEvent::Kind::KeyDown;
    // A second KeyDown without a release changes nothing and is dropped, so repeats come from
    // onUpdate alone.
    if ((!isDown && event.kind != InputEvent::Kind::KeyUp) || event.text != "Space" || isDown == _isSpaceBarDown)
        return;
    // Just the press is swallowed. A release still gets through, so a bar held since before the
    // text field appeared doesn't stay down.
    if (isDown && isWriting(world())) return;
    _isSpaceBarDown = isDown;
    _spaceTime = 0;
    _spaceBarSignal->dispatch({.IsDown = isDown});
}

void KeyboardInputSubsystem::onUpdate() {
    if (!_isSpaceBarDown) return;
    _spaceTime += world().time().unscaledDelta;
    // The time isn't set back, so after 0.3 seconds this is sent on every update.
    if (_spaceTime > SPACE_DELTA) _spaceBarSignal->dispatch({.IsDown = true, .IsRepeated = true});
}

}  // namespace pyxa
