#pragma once
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace engine {

// Moves and adorns the objects of a template by a text, so that nobody compiles to shift a button:
//
//   # what            how
//   Popup/_counter    at 0 300   size 200 60   picture panel main=#802010   text "{0} free spins"
//   Popup/_counter    fontSize 40   color #ffd040   order 20   scale 1.2   active no
//
// Paths name children from the template's own object, which is "."; objects that are missing are made. Any other
// word names a member of one of the object's components. A faulty line is logged with its number and skipped.
void applyLayout(SceneObject& object, std::string_view text, std::string_view fileName);

}  // namespace engine
