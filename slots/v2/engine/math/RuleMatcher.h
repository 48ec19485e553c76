#pragma once
#include <array>
#include <bit>
#include <cstdint>

#include "slots/v2/engine/math/RuleSetV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Tries all rules of a set on a line at once. Bit i of a mask stands for rule i, so the lowest bit of the answer is
// the rule that pays first.
class RuleMatcher {
public:
    using Mask = std::uint64_t;
    static constexpr std::size_t MOST_RULES = 64;
    static constexpr std::size_t MOST_REELS = 32;
    static constexpr std::size_t MOST_ROWS = 8;
    static constexpr std::size_t MOST_CELLS = 63;  // of one line

    // The rules that accept the symbol of each cell, by reel and row.
    using Window = std::array<std::array<Mask, MOST_ROWS>, MOST_REELS>;

    explicit RuleMatcher(const std::vector<SlotRuleV2>& rules);

    Mask accepting(Symbol symbol) const {
        const auto kind = static_cast<std::size_t>(symbol->Kind);
        return kind < _accepting.size() ? _accepting[kind] : 0;
    }

    Mask matching(const SlotLineV2& line, const Window& window) const {
        Mask matched = _runs ? matchingRuns(line, window) : 0;
        if (_counts) matched |= matchingCounts(line, window);
        if (_ways) matched |= matchingWays(line, window);
        return matched;
    }

private:
    Mask& familyOf(const SlotRuleV2& rule);

    // Cell by cell, those rules drop out whose run of symbols ends there.
    Mask matchingRuns(const SlotLineV2& line, const Window& window) const {
        Mask running = _runs;
        Mask matched = 0;
        std::size_t length = 0;
        for (Cell cell : line.Cells) {
            const Mask next = running & window[cell.Reel][cell.Row];
            matched |= (running ^ next) & _satisfied[length];
            if (next == 0) return matched;
            running = next;
            length++;
        }
        return matched | (running & (_satisfied[length] | _allInLine));
    }

    // The same, reel by reel.
    Mask matchingWays(const SlotLineV2& line, const Window& window) const {
        Mask running = _ways;
        Mask matched = 0;
        std::size_t reels = 0;
        for (auto cell = line.Cells.begin(); cell != line.Cells.end() && running; reels++) {
            const std::uint8_t reel = cell->Reel;
            Mask next = 0;
            for (; cell != line.Cells.end() && cell->Reel == reel; ++cell) next |= running & window[reel][cell->Row];
            matched |= (running ^ next) & _satisfied[reels];
            running = next;
        }
        return matched | (running & _satisfied[reels]);
    }

    // Counts for every rule at once: bit i of digits[d] is digit d of the binary number of cells that rule i accepts.
    Mask matchingCounts(const SlotLineV2& line, const Window& window) const {
        std::array<Mask, 6> digits{};
        Mask counted = 0;
        for (Cell cell : line.Cells) {
            Mask carry = window[cell.Reel][cell.Row] & _counts;
            counted |= carry;
            for (std::size_t d = 0; carry; d++) {
                const Mask both = digits[d] & carry;
                digits[d] ^= carry;
                carry = both;
            }
        }
        Mask matched = 0;
        for (; counted; counted &= counted - 1) {
            const int rule = std::countr_zero(counted);
            std::size_t count = 0;
            for (std::size_t d = 0; d < digits.size(); d++) count |= (digits[d] >> rule & 1) << d;
            matched |= _satisfied[count] & (Mask{1} << rule);
        }
        return matched;
    }

    std::vector<Mask> _accepting;                   // by the symbol's kind
    std::array<Mask, MOST_CELLS + 1> _satisfied{};  // by the length of the run, or by the count
    Mask _runs = 0, _allInLine = 0, _counts = 0, _ways = 0;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
