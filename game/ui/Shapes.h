#pragma once
#include <vector>

#include "engine/ui/Graphic.h"

namespace pyxa {

using namespace engine;

// Progress as the game shows it everywhere: a ring that closes from the top, clockwise.
class Ring : public Graphic {
public:
    float share = 0;
    float width = 6;

    Ring() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

// Lamps that are lit, one light after the other running through them.
class Lamps : public Graphic {
public:
    std::vector<Vec2> places;

    explicit Lamps(float size, const std::string& color = "");  // of each; warm unless one is given
    void draw(DrawList& list, const Look& look) const override;

private:
    const float _size;
    const PicturePtr _picture;
};

// A golden frame around something, with round corners and nothing inside.
class Frame : public Graphic {
public:
    Frame() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

// The sky in three colours, from the zenith to the horizon at the object's lower edge.
class Sky : public Graphic {
public:
    Color colors[3];

    Sky() { takesPointer = false; }
    void draw(DrawList& list, const Look& look) const override;
};

}  // namespace pyxa
