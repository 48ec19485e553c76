#pragma once
#include "engine/ui/Graphic.h"

namespace pyxa {

using namespace engine;

// A glowing line that draws itself when its object is switched on.
class GlowingLine : public Graphic {
public:
    GlowingLine(std::vector<Vec2> corners, Color shown);

    static Color colorOf(int number);  // tells the lines of one machine apart
    Vec2 begin() const { return _corners.front(); }

    void onEnable() override;
    void draw(DrawList& list, const Look& look) const override;

private:
    const std::vector<Vec2> _corners;
    const PicturePtr _spark;  // runs ahead
    float _length = 0;
    double _begun = 0;
};

}  // namespace pyxa
