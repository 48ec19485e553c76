#pragma once
#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Something that a scene object shows, and where it takes the pointer.
class Graphic : public Component {
public:
    Color color;
    float light = 1;  // less darkens it, whatever its colour
    bool takesPointer = true;

    Graphic() { role = Role::Graphic; }
    void members(Members& m) override;

    // place maps the object's plane into the frame; tint is its colour faded with its ancestors.
    virtual void draw(DrawList& list, const Affine& place, Color tint) const = 0;
    virtual bool covers(Vec2 point) const { return object().rect().contains(point); }
};

}  // namespace engine
