#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/DrawCall.h"

namespace engine {

// Brings an opaque picture, row by row from the top, to another size: smooth, and sharper than the mere mixing of
// neighbours. Where the picture has changed it is mixed anew.
class Resizer {
public:
    const int fromWidth, fromHeight, width, height;

    Resizer(int fromWidth, int fromHeight, int width, int height);

    // Returns the result. Where the picture has changed becomes where the result has.
    const std::uint32_t* resize(const std::uint32_t* from, std::vector<Box>& changed);

private:
    // Which old pixels make up each new one along an axis. The first ones may lie outside: the outermost go on there.
    struct Mixture {
        int taps;
        std::vector<int> first;
        std::vector<std::int16_t> weights;  // those of one pixel add up to `whole`

        Mixture(int from, int to, float whole);
        std::pair<int, int> reach(int begin, int end) const;  // the new pixels that old ones have a part in
    };

    void mixRow(const std::uint32_t* from, int y, int left, int right);

    Mixture _across, _down;
    std::vector<std::vector<std::pair<int, int>>> _changed;  // in each row, from where to where
    std::vector<std::uint32_t> _pixels;
};

}  // namespace engine
