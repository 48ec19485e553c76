#pragma once
#include "app/api/records/Skin.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Graphic.h"

namespace pyxa {

using namespace engine;

// Fills the object's rectangle with what is in the air of a season. Each flake's way follows from the time alone, so
// that the air is full from the first moment on, and a frame costs no more than drawing them.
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
