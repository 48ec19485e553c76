#include "engine/draw/Surface.h"

#include "engine/draw/DrawCall.h"
#include "engine/draw/Workers.h"

namespace engine {

Surface::Surface(int width, int height)
    : width(width), height(height), _pixels(Picture::clear(width, height)) {}

void Surface::draw(const DrawList& list) {
    // A band of rows stays in a core's own memory while everything is drawn into it.
    constexpr int kRows = 16;
    auto row = [this](int y) {
        return std::span(_pixels).subspan(static_cast<std::size_t>(height - 1 - y) * width, width);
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
    return std::make_shared<Picture>(width, height, _pixels);
}

}  // namespace engine
