/*
 * Plays the entry clip, loops the idle one for showTime seconds, then plays the exit clip and
 * destroys the object; hide() cuts this short.
 */
#include "slots/engine/game/SkippableAnimationPopup.h"

#include "engine/scene/SceneObject.h"

namespace pyxa {

void SkippableAnimationPopup::onCreate() {
    _player = object().getOrAdd<ClipPlayer>();
}

OperationPtr SkippableAnimationPopup::show() {
    return _showing.begin(*this, "Show", show_co());
}

OperationPtr SkippableAnimationPopup::hide() {
    // A further tap must not start the exit clip again.
    if (_hiding.isRunning()) return Operation<>::getFinalizedOperation();
    _showing.stop();
    return _hiding.begin(*this, "Hide", hide_co());
}

Routine SkippableAnimationPopup::show_co() {
    const auto coming = _player->play(in, false);
    co_await until([&] { return coming->isComplete; });
    _player->play(idle, true);
    co_await seconds(showTime);
    // Begun through _hiding, so that hide() finds it running and leaves it alone.
    co_await _hiding.begin(*this, "Hide", hide_co());
}

Routine SkippableAnimationPopup::hide_co() {
    const auto going = _player->play(out, false);
    co_await until([&] { return going->isComplete; });
    object().destroy();
}

}  // namespace pyxa
