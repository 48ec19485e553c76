/*
 * Finds the symbols of a circular strip that show in a window, by walking up from the centred one
 * until the top is covered, then down to the bottom.
 */
#include "slots/services/SlotGeomUtils.h"

#include "core/operations/Namespaces.h"
#include "core/ui/MathUtility.h"

namespace Kelvra::Pyxa {

SlotGeomUtils::VisibleSymbols SlotGeomUtils::getVisibleSymbols(const std::vector<float>& heights, float windowSize,
                                                               int centerSymbolIndex) {
    const int count = static_cast<int>(heights.size());
    const auto heightOf = [&](int index) { return heights[static_cast<std::size_t>(index)]; };
    int index = centerSymbolIndex;
    // With heights of 100 and a window of 300, top goes from 100 to 0 and three symbols are
    // listed.
    float top = (windowSize - heightOf(index)) / 2;
    while (top > 0) {
        index = MathUtility::wrapIndex(index - 1, count);
        top -= heightOf(index);
    }
    VisibleSymbols visible{{index}, top};
    for (float bottom = top + heightOf(index); bottom < windowSize; bottom += heightOf(index)) {
        index = MathUtility::wrapIndex(index + 1, count);
        visible.Indexes.push_back(index);
    }
    return visible;
}

}  // namespace Kelvra::Pyxa
