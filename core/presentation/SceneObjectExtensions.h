#pragma once
#include "engine/scene/SceneObject.h"

namespace pyxa {

using namespace engine;

// The rectangle of an object as another one sees it, wherever both stand and however small they are shown. Neither is
// turned.
inline Rect rectIn(const SceneObject& other, const SceneObject& object) {
    const Affine place = other.toWorld().inverse() * object.toWorld();
    const Rect own = object.rect();
    const Vec2 corner = place({own.x, own.y});
    return {corner.x, corner.y, own.width * place.a, own.height * place.d};
}

}  // namespace pyxa
