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

    // How it is to look in this frame, after all that its ancestors and animations add.
    struct Look {
        Affine place;     // maps the object's plane into the frame
        Color tint;       // its colour, faded and darkened
        float glow = 0;   // light to add: 1 shows it once more on top of itself
        float shine = 0;  // how far a band of light has crossed it, up to 1
        int frame = 0;    // which picture of a flip-book
    };
    virtual void draw(DrawList& list, const Look& look) const = 0;
    virtual bool covers(Vec2 point) const { return object().rect().contains(point); }
    virtual bool isOpaque() const { return false; }  // in its whole rectangle, unless it is faded
};

}  // namespace engine
