/*
 * Sets the SortingOrder of each displayed symbol that has an animator and belongs to a layer, from
 * its reel, its layer and its turn there.
 */
#include "slots/engine/reels/SymbolsLayerSorter.h"

namespace Kelvra::Pyxa::Slots {

void SymbolsLayerSorter::Update(const SlotReelController& reel) const {
    const auto visible = reel.getCurrentDisplayedSymbols();
    const int reelStart = static_cast<int>(visible.size()) * reel.Reel().Index;
    std::vector<int> counts(_layers.size());
    for (const ReelSymbol& shown : visible) {
        SymbolAnimatorAbstract* animator = shown->View().Animator.get();
        const auto holds = [&](const Layer& layer) {
            return std::ranges::find(layer.symbols, shown->Symbol) != layer.symbols.end();
        };
        const auto layer = std::ranges::find_if(_layers, holds);
        if (!animator || layer == _layers.end()) continue;
        const int place = ++counts[static_cast<std::size_t>(layer - _layers.begin())];
        // With three symbols shown, the second of its layer on reel 2, whose layer starts at 100,
        // gets 6 + 100 + 2 = 108.
        animator->SortingOrder = reelStart + layer->startIndex + place;
    }
}

}  // namespace Kelvra::Pyxa::Slots
