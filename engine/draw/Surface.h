#pragma once
#include <cstdint>
#include <memory>

#include "engine/draw/DrawList.h"

namespace engine {

// The frame itself: pixels that draw lists are drawn into, by all processor cores together. The result is the same
// on every machine, in a window and without one.
class Surface {
public:
    const int width, height;

    Surface(int width, int height);

    void draw(const DrawList& list);
    PicturePtr picture() const&;  // a copy of what stands on it
    PicturePtr picture() &&;
    const std::uint32_t* pixels() const { return _pixels.get(); }  // row by row from the top

private:
    std::shared_ptr<std::uint32_t[]> _pixels;
};

}  // namespace engine
