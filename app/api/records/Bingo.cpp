/*
 * Works out which cells of a bingo card are covered by the balls drawn so far.
 */
#include "app/api/records/Bingo.h"

#include <algorithm>
#include <span>

namespace pyxa {

std::int32_t BingoGameResponseData::coveredCells() const {
    std::int32_t covered = 1 << FREE_CELL;
    // Step must lie between 0 and the sequence's length; first doesn't check it.
    const auto drawn = std::span(BallsSequence).first(static_cast<std::size_t>(Step));
    for (std::size_t i = 0; i < CardNumbers.size(); i++) {
        // Skips the free cell: CardNumbers[12] sets bit 13.
        if (std::ranges::count(drawn, CardNumbers[i]) > 0) covered |= 1 << cellOf(i);
    }
    return covered;
}

}  // namespace pyxa
