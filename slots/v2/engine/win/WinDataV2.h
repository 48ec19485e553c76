#pragma once
#include "slots/v2/engine/evaluation/SlotEvaluationDataV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// What one presentation of a win shows: the cells whose symbols have won, and the pay lines through them.
struct WinDataV2 {
    std::vector<const SlotLineV2*> Lines;
    std::vector<Cell> Hits;
    bool ShowLines = true;

    bool hits(Cell cell) const { return std::ranges::find(Hits, cell) != Hits.end(); }
    bool hitsReel(int reel) const { return std::ranges::find(Hits, reel, &Cell::Reel) != Hits.end(); }

    static WinDataV2 of(const ComboV2& combo, bool showLines = true);
    static WinDataV2 merge(const std::vector<WinDataV2>& data);
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
