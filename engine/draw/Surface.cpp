#include "engine/draw/Surface.h"

#include <algorithm>
#include <span>

#include "engine/base/Workers.h"
#include "engine/draw/DrawCall.h"

namespace engine {

// New memory takes longest when it is touched first. That is left to the cores that draw.
Surface::Surface(int width, int height)
    : width(width),
      height(height),
      _pixels(std::make_shared_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(width) * height +
                                                              Picture::readTogether)) {}

void Surface::draw(const DrawList& list) {
    // A band of rows stays in a core's own memory while everything is drawn into it.
    constexpr int kRows = 16;
    auto row = [this](int y) {
        return std::span(&_pixels[static_cast<std::ptrdiff_t>(height - 1 - y) * width],
                         static_cast<std::size_t>(width));
    };
    inParallel((height + kRows - 1) / kRows, [&](int band) {
        const int bottom = band * kRows, top = std::min(bottom + kRows, height);
        for (int y = bottom; y < top; y++) std::ranges::fill(row(y), list._background);
        for (const DrawCall& call : list._calls) {
            for (int y = std::max(bottom, call.box.bottom); y < std::min(top, call.box.top); y++) {
                drawRow(call, list._sides, y, row(y));
            }
        }
    });
}

PicturePtr Surface::picture() && {
    return std::make_shared<Picture>(width, height, std::move(_pixels));
}

PicturePtr Surface::picture() const& {
    Surface copy(width, height);
    std::copy_n(pixels(), static_cast<std::ptrdiff_t>(height) * width, copy._pixels.get());
    return std::move(copy).picture();
}

}  // namespace engine
