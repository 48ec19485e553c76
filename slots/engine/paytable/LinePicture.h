#pragma once
#include "engine/ui/Graphic.h"
#include "slots/engine/math/SlotLine.h"

namespace pyxa {

using namespace engine;

// A pay line in a small window of reels and rows, in the colour that it has on the machine.
class LinePicture : public Graphic {
public:
    LinePicture(Line line, int reels, int rows, int number);
    void draw(DrawList& list, const Look& look) const override;

private:
    const Line _line;
    const int _reels, _rows;
};

}  // namespace pyxa
