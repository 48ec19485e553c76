#pragma once
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Picture;
using PicturePtr = std::shared_ptr<const Picture>;

// A picture, or why there is none.
struct PictureOrError {
    PicturePtr picture;
    std::string error;
};

// Coloured pixels that never change once made, so that whoever draws them may share them.
class Picture {
public:
    const int width, height;
    mutable PicturePtr redrawn;  // at another resolution, to be shown in its place

    // Row by row from the top; each pixel is 0xAARRGGBB, its colours multiplied by its opacity.
    Picture(int width, int height, std::vector<std::uint32_t> pixels);
    static PictureOrError decode(std::string_view file);  // what a PNG or JPEG file holds

    const std::uint32_t* row(int y) const { return _pixels.data() + static_cast<std::size_t>(y) * width; }
    std::uint32_t at(int x, int y) const { return row(y)[x]; }
    std::string encodePng() const;
    std::string writePng(const std::string& path) const;  // returns an error text, or nothing

    // The same at half the size, made once: what is drawn much smaller looks calm only from that.
    PicturePtr half() const;

private:
    std::vector<std::uint32_t> _pixels;
    mutable std::once_flag _halving;
    mutable PicturePtr _half;
};

}  // namespace engine
