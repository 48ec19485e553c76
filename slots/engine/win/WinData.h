#pragma once
#include "slots/engine/rules/Spin.h"

namespace pyxa {

// What one presentation of a win shows: the cells whose symbols have won, and the pay lines through them.
struct WinData {
    std::vector<const SlotLine*> Lines;
    std::vector<Cell> Hits;
    bool ShowLines = true;

    bool hits(Cell cell) const { return std::ranges::find(Hits, cell) != Hits.end(); }
    bool hitsReel(int reel) const { return std::ranges::find(Hits, reel, &Cell::Reel) != Hits.end(); }

    static WinData of(const Combo& combo, bool showLines = true);
    static WinData merge(const std::vector<WinData>& data);
};

}  // namespace pyxa
