/*
 * Draws a list of calls into the frame and touches only the tiles that look different from before.
 * Surface::draw sorts the calls into bands of tiles, and each band is then handled on its own:
 * `compare` finds tiles whose layers differ, `look` finds out what is seen in them and where
 * drawing must begin, and drawBand draws from there to the front. The old pixels and fingerprints
 * stay from one list to the next, as unchanged tiles rely on them. changed() reads the same
 * fingerprints afterwards.
 */
#include "engine/draw/Surface.h"

#include <algorithm>
#include <span>

#include "engine/base/Workers.h"
#include "engine/draw/DrawCall.h"

namespace engine {

namespace {

constexpr int kWide = 32, kHigh = 8;  // a tile
constexpr int kBackground = -1;       // lies behind all layers

int tiles(int pixels, int size) {
    return (pixels + size - 1) / size;
}

}  // namespace

// New memory takes longest when it is touched first. That is left to the cores that draw.
Surface::Surface(int width, int height)
    : width(width),
      height(height),
      _pixels(std::make_shared_for_overwrite<std::uint32_t[]>(static_cast<std::size_t>(width) * height +
                                                              Picture::readTogether)),
      _tiles(static_cast<std::size_t>(tiles(width, kWide)) * tiles(height, kHigh)),
      _bands(static_cast<std::size_t>(tiles(height, kHigh))) {}

void Surface::draw(const DrawList& list) {
    // The layers point into the list of the last call, so they must go before anything else is
    // done with them.
    for (auto& band : _bands) band.clear();
    for (const DrawCall& call : list._calls) {
        const Box box = call.box & Box{0, 0, width, height};
        if (box.empty()) continue;
        const Layer layer{&call, fingerprint(call, list._sides)};
        // A box from 5 to 17 reaches into the bands 0, 1 and 2. Calls are added in the list's
        // order, which keeps each band sorted from back to front.
        for (int band = box.bottom / kHigh; band * kHigh < box.top; band++)
            _bands[static_cast<std::size_t>(band)].push_back(layer);
    }
    // Each band writes only its own tiles and its own rows of pixels, so the cores need no lock.
    inParallel(static_cast<int>(_bands.size()), [&](int band) { drawBand(list, band); });
}

// A band of tiles stays in a core's own memory while everything is drawn into it.
void Surface::drawBand(const DrawList& list, int number) {
    const std::vector<Layer>& layers = _bands[static_cast<std::size_t>(number)];
    const Box band{0, number * kHigh, width, std::min(number * kHigh + kHigh, height)};
    const int columns = tiles(width, kWide), count = static_cast<int>(layers.size());
    const std::span row(&_tiles[static_cast<std::size_t>(number * columns)], static_cast<std::size_t>(columns));
    // The 1 tells an empty tile apart from one that was never drawn, whose fingerprints are 0:
    // without it a background of 0 would seem to be there already. In 64 bits the sum can't wrap
    // around to 0.
    compare(layers, band, std::uint64_t{list._background} + 1, row);
    look(layers, band, row.data());
    for (Tile& tile : row) {
        // No layer has the number `count`, so nothing is drawn here. This also catches tiles where
        // something changed, but only behind what hides it.
        if (!tile.isNew()) tile.first = count;
    }

    // Neighbours that need the same layer are drawn together.
    const auto draw = [&](int layer, const Box& box, const auto& drawPiece) {
        for (int column = box.left / kWide; column * kWide < box.right; column++) {
            // A tile takes part from its `first` layer on. With 2, 0 and 5 in three tiles, layer 3
            // is drawn in one go over the first two and skips the third.
            const int from = column;
            while (column * kWide < box.right && row[static_cast<std::size_t>(column)].first <= layer) column++;
            if (column == from) continue;
            const int left = std::max(box.left, from * kWide), right = std::min(box.right, column * kWide);
            for (int y = box.bottom; y < box.top; y++) {
                // Boxes count from the bottom, but memory begins with the top row: in a frame 600
                // high, y = 0 is row 599.
                std::uint32_t* pixels = &_pixels[static_cast<std::ptrdiff_t>(height - 1 - y) * width];
                drawPiece(y, left, std::span(pixels + left, pixels + right));
            }
        }
    };
    draw(kBackground, band,
         [&](int, int, std::span<std::uint32_t> piece) { std::ranges::fill(piece, list._background); });
    for (int i = 0; i < count; i++) {
        const DrawCall& call = *layers[static_cast<std::size_t>(i)].call;
        draw(i, call.box & band,
             [&](int y, int left, std::span<std::uint32_t> piece) { drawRow(call, list._sides, y, left, piece); });
    }
}

// Most tiles have the same layers as in the last frame. Only the others need a closer look.
void Surface::compare(const std::vector<Layer>& layers, const Box& band, std::uint64_t nothing,
                      std::span<Tile> row) const {
    for (Tile& tile : row) {
        // All tiles start anew from the background's number, so another background makes every
        // tile differ even if no layer does.
        tile.layersBefore = std::exchange(tile.layers, nothing);
        tile.before = tile.fingerprint;
    }
    for (const auto& [call, fingerprint] : layers) {
        const Box box = call->box & band;
        for (int column = box.left / kWide; column * kWide < box.right; column++) {
            std::uint64_t& all = row[static_cast<std::size_t>(column)].layers;
            all = mixed(all, fingerprint);
        }
    }
    for (Tile& tile : row) {
        const bool isSame = tile.layers == tile.layersBefore;
        // For a tile that differs, kBackground means "not settled yet" to `look`, and "draw
        // everything" if no layer there hides the rest. The others keep their old fingerprint, so
        // they don't count as new.
        tile.first = isSame ? static_cast<int>(layers.size()) : kBackground;
        if (!isSame) tile.fingerprint = nothing;
    }
}

// What is seen in each tile of a band: from the front to the first layer that hides all behind it.
void Surface::look(const std::vector<Layer>& layers, const Box& band, Tile* tiles) const {
    for (int i = static_cast<int>(layers.size()); i-- > 0;) {
        const auto& [call, fingerprint] = layers[static_cast<std::size_t>(i)];
        const Box box = call->box & band;
        for (int column = box.left / kWide; column * kWide < box.right; column++) {
            Tile& tile = tiles[column];
            // Either nothing changed in this tile, or a layer further in front hides this one.
            if (tile.first != kBackground) continue;
            // A tile at the edge is cut to the frame. In one 100 wide the last tile goes from 96
            // to 100, and a layer that fills these 4 columns can hide all behind it.
            const Box whole = band & Box{column * kWide, band.bottom, column * kWide + kWide, band.top},
                      part = whole & box;
            const Picture::Opacity hides = opacity(*call, part);
            // What can't be seen stays out of the fingerprint, so a change to it alone doesn't
            // have the tile drawn again.
            if (hides == Picture::Opacity::None) continue;
            tile.fingerprint = mixed(tile.fingerprint, fingerprint);
            // An opaque layer that fills only a part of the tile still lets others show beside it,
            // so the search goes on.
            if (hides == Picture::Opacity::Full && part == whole) tile.first = i;
        }
    }
}

// Tiles beside and above each other make one part: windows take a few large ones quicker than hundreds.
std::vector<Box> Surface::changed() const {
    const int columns = tiles(width, kWide);
    std::vector<Box> result;
    for (int band = 0; band * kHigh < height; band++) {
        const Tile* row = &_tiles[static_cast<std::size_t>(band * columns)];
        for (int column = 0; column < columns; column++) {
            const int from = column;
            while (column < columns && row[column].isNew()) column++;
            if (column == from) continue;
            const Box box =
                Box{from * kWide, band * kHigh, column * kWide, band * kHigh + kHigh} & Box{0, 0, width, height};
            // Only a part that ends where this one begins, with the same left and right edges, can
            // grow upwards. If the columns 2 to 4 are new in the lowest three bands, one box from
            // 64 to 160 and 0 to 24 is left.
            const auto below = std::ranges::find_if(result, [&](const Box& part) {
                return part.top == box.bottom && part.left == box.left && part.right == box.right;
            });
            if (below == result.end()) {
                result.push_back(box);
            } else {
                below->top = box.top;
            }
        }
    }
    return result;
}

PicturePtr Surface::picture() && {
    // The pixels are handed over without a copy, so this is for a Surface that is not drawn into
    // any more.
    return std::make_shared<Picture>(width, height, std::move(_pixels));
}

PicturePtr Surface::picture() const& {
    // Later lists go on drawing into this Surface's pixels, so the picture gets memory of its own.
    Surface copy(width, height);
    std::copy_n(pixels(), static_cast<std::ptrdiff_t>(height) * width, copy._pixels.get());
    return std::move(copy).picture();
}

}  // namespace engine
