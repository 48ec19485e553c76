#pragma once
#include "engine/scene/Tweens.h"
#include "engine/ui/Label.h"

// How dialogs, tooltips and hints come and go. Each movement may be awaited or left to itself; it ends at once when
// its object vanishes.
namespace pyxa {

using namespace engine;

Tween doShow(Ref<SceneObject> object, float seconds);  // grows from nothing

// Types a message letter by letter.
Tween doSpeech(Ref<Label> label, std::string message, float seconds);

}  // namespace pyxa
