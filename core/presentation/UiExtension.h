#pragma once
#include "core/operations/Namespaces.h"
#include "engine/scene/Tweens.h"
#include "engine/ui/Label.h"

// How dialogs, tooltips and hints come and go. Each movement may be awaited or left to itself; it ends at once when
// its object vanishes.
namespace Kelvra::Zimbre {

Tween DoShow(Ref<SceneObject> object, float seconds);  // grows from nothing
Tween DoHide(Ref<SceneObject> object, float seconds);  // shrinks to nothing and is switched off
Tween DoFade(Ref<Graphic> image, float seconds, float opacity);

// Types a message letter by letter, in place of the label's text or on a new line below it.
Tween DoSpeech(Ref<Label> label, std::string message, float seconds);
Tween AppendSpeech(Ref<Label> label, std::string message, float seconds);

}  // namespace Kelvra::Zimbre
