#pragma once
#include "engine/draw/Picture.h"
#include "engine/ui/Graphic.h"

namespace pyxa {

using namespace engine;

// What is in the air of a season: snow, petals, leaves, balloons. Far ones are small and slow, and most are far.
struct Drift {
    std::string Picture;
    std::int32_t Count = 0;
    float Smallest = 4;  // pixels
    float Largest = 8;
    float Fall = 60;  // of the largest, in pixels a second; less than none rises
    float Sway = 20;  // to each side
    float Turn = 0;   // degrees a second, either way

    void members(Members& m) {
        m("Picture", Picture)("Count", Count)("Smallest", Smallest)("Largest", Largest)("Fall", Fall)("Sway", Sway);
        m("Turn", Turn);
    }
};

// Fills the object's rectangle with it. Each flake's way follows from the time alone, so that the air is full from the
// first moment on, and a frame costs no more than drawing them.
class Flakes : public Graphic {
public:
    Flakes(Drift drift, PicturePtr picture) : _drift(std::move(drift)), _picture(std::move(picture)) {
        takesPointer = false;
    }
    void draw(DrawList& list, const Look& look) const override;

private:
    const Drift _drift;
    const PicturePtr _picture;
};

}  // namespace pyxa
