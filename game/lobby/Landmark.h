#pragma once
#include "engine/scene/SceneObject.h"
#include "game/lobby/WorldLook.h"

namespace pyxa {

class Painter;

// An open world's landmark on the map. One part of it moves.
class Landmark : public Component {
public:
    static void build(Painter& painter, SceneObject& place, const WorldLook& look);

    void onUpdate() override;

private:
    const Motion* _motion = nullptr;
    Ref<SceneObject> _part;
    Vec2 _rest;  // where the part is in the middle of its way
};

}  // namespace pyxa
