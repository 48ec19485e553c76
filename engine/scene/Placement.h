#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Members.h"

namespace engine {

// Where a scene object lies on its parent. Its pivot is placed relative to an anchor on the parent's
// rectangle; with the usual anchor, the middle, that is simply the local position. Anchors that lie
// apart stretch the rectangle with the parent's.
struct Placement {
    Vec3 position;  // of the pivot from the anchor; z only orders and projects
    Vec3 rotation;  // degrees about each axis
    Vec3 scale{1, 1, 1};
    Vec2 size;               // added to what the anchors stretch
    Vec2 pivot{0.5F, 0.5F};  // the point of the own rectangle that is placed and turned about
    Vec2 anchorMin{0.5F, 0.5F};
    Vec2 anchorMax{0.5F, 0.5F};
};

}  // namespace engine
