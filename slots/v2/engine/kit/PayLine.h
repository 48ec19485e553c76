#pragma once
#include "core/operations/Namespaces.h"
#include "engine/ui/Graphic.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// A glowing line that draws itself when its object is switched on.
class PayLine : public Graphic {
public:
    PayLine(std::vector<Vec2> corners, Color shown);

    void onEnable() override;
    void draw(DrawList& list, const Look& look) const override;

private:
    const std::vector<Vec2> _corners;
    const PicturePtr _spark;  // runs ahead
    float _length = 0;
    double _begun = 0;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
