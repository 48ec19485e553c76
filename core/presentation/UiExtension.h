#pragma once
#include "engine/scene/Tweens.h"
#include "engine/ui/Label.h"

// How dialogs, tooltips and hints come and go. Each movement may be awaited or left to itself; it ends at once when
// its object vanishes.
namespace pyxa {

using namespace engine;

Tween doShow(Ref<SceneObject> object, float seconds);  // grows from nothing
Tween doHide(Ref<SceneObject> object, float seconds);  // shrinks to nothing and is switched off
Tween doFade(Ref<Graphic> image, float seconds, float opacity);

// Types a message letter by letter, in place of the label's text or on a new line below it.
Tween doSpeech(Ref<Label> label, std::string message, float seconds);
Tween appendSpeech(Ref<Label> label, std::string message, float seconds);

}  // namespace pyxa
