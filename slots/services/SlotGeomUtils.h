#pragma once
#include <vector>

namespace Kelvra::Pyxa::SlotGeomUtils {

// What a reel's window shows of its strip.
struct VisibleSymbols {
    std::vector<int> Indexes;       // on the strip, from the top down
    float FirstSymbolPosition = 0;  // of the first one's upper edge: 0 at the window's own, negative above it
};

// Around the symbol in the middle of the window. Symbols may differ in height.
VisibleSymbols getVisibleSymbols(const std::vector<float>& heights, float windowSize, int centerSymbolIndex);

}  // namespace Kelvra::Pyxa::SlotGeomUtils
