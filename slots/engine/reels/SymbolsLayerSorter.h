#pragma once
#include "slots/engine/reels/SlotReelController.h"

namespace Kelvra::Pyxa::Slots {

// Numbers the symbols that a reel shows, so that lifted ones of one kind are drawn above those of another.
class SymbolsLayerSorter {
public:
    void Add(int startIndex, std::vector<Symbol> symbols) { _layers.push_back({startIndex, std::move(symbols)}); }
    void Update(const SlotReelController& reel) const;

private:
    struct Layer {
        int startIndex;
        std::vector<Symbol> symbols;
    };
    std::vector<Layer> _layers;
};

}  // namespace Kelvra::Pyxa::Slots
