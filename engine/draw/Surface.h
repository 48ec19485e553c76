#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/draw/DrawList.h"

namespace engine {

// The frame itself: pixels that draw lists are drawn into, by all processor cores together. The result is the same
// on every machine, in a window and without one. Each small tile of it remembers what it shows, and is drawn again only
// when that changes.
class Surface {
public:
    const int width, height;

    Surface(int width, int height);

    void draw(const DrawList& list);
    std::vector<Box> changed() const;  // where the last list looks different from the one before
    PicturePtr picture() const&;       // a copy of what stands on it
    PicturePtr picture() &&;
    const std::uint32_t* pixels() const { return _pixels.get(); }  // row by row from the top

private:
    struct Tile {
        std::uint64_t layers = 0;        // a fingerprint of all that lies there, seen or not
        std::uint64_t layersBefore = 0;  // of what lay there until the last list
        std::uint64_t fingerprint = 0;   // of what it shows
        std::uint64_t before = 0;        // of what it showed until the last list
        int first = 0;                   // of the layers that must be drawn

        bool isNew() const { return fingerprint != before; }
    };
    struct Layer {
        const DrawCall* call;
        std::uint64_t fingerprint;
    };
    void compare(const std::vector<Layer>& layers, const Box& band, std::uint64_t nothing, std::span<Tile> row) const;
    void look(const std::vector<Layer>& layers, const Box& band, Tile* tiles) const;
    void drawBand(const DrawList& list, int number);

    std::shared_ptr<std::uint32_t[]> _pixels;
    std::vector<Tile> _tiles;                // band by band, from the bottom
    std::vector<std::vector<Layer>> _bands;  // what reaches into each, from back to front
};

}  // namespace engine
