#pragma once
#include <atomic>
#include <cstdint>
#include <functional>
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

// Coloured pixels that never change once made, so that whoever draws them may share them. One that is drawn beside the
// game has its size at once, and whoever asks for its pixels waits for them.
class Picture {
public:
    const int width, height;
    const std::uint64_t number = ++_made;  // which no other picture ever has, while addresses are used again
    mutable PicturePtr redrawn;            // at another resolution, to be shown in its place

    // Row by row from the top; each pixel is 0xAARRGGBB, its colours multiplied by its opacity.
    Picture(int width, int height, std::vector<std::uint32_t> pixels);
    Picture(int width, int height, std::shared_ptr<const std::uint32_t[]> pixels);  // and readTogether more
    static constexpr std::size_t readTogether = 4;                                  // also at the end of the last row
    static std::vector<std::uint32_t> clear(int width, int height);  // pixels that a picture takes without a copy
    static PicturePtr soon(int width, int height, std::function<PicturePtr()> draw);  // none: it stays clear
    static PictureOrError decode(std::string_view file);                              // what a PNG or JPEG file holds

    bool isThere() const { return _first != nullptr; }
    const std::uint32_t* row(int y) const {
        if (!isThere()) draw();
        return _first + static_cast<std::size_t>(y) * width;
    }
    std::uint32_t at(int x, int y) const { return row(y)[x]; }

    // Of all texels in a rectangle, right and bottom included. Where it isn't known exactly it is Some.
    enum class Opacity : std::uint8_t { None, Some, Full };
    Opacity opacity(int left, int top, int right, int bottom) const;

    std::string encodePng() const;
    std::string writePng(const std::string& path) const;  // returns an error text, or nothing

    // The same at half the size, made once: what is drawn much smaller looks calm only from that.
    PicturePtr half() const;

private:
    Picture(int width, int height, std::function<PicturePtr()> draw);
    void draw() const;

    static inline std::atomic<std::uint64_t> _made = 0;
    mutable std::shared_ptr<const void> _memory;  // in which its pixels lie
    mutable std::vector<std::int8_t> _squares;    // of texels, which tell opacity() what it wants to know
    mutable std::atomic<const std::uint32_t*> _first = nullptr;
    mutable std::function<PicturePtr()> _draw;
    mutable std::once_flag _drawing;
    mutable std::once_flag _halving;
    mutable PicturePtr _half;
};

}  // namespace engine
