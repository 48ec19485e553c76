#pragma once
#include <array>
#include <bit>
#include <cstdint>

#include "slots/v2/engine/math/RuleSetV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The kinds of the symbols that a spin shows, by reel and row; 0 where it shows none.
struct Window {
    static constexpr std::size_t MOST_REELS = 32;
    static constexpr std::size_t MOST_ROWS = 8;

    std::array<std::array<std::uint8_t, MOST_ROWS>, MOST_REELS> Kinds{};

    std::uint8_t operator[](Cell cell) const { return Kinds[cell.Reel][cell.Row]; }
};

// Tries all rules of a set on a line at once. Bit i of a mask stands for rule i, so the lowest bit of the answer is
// the rule that pays first. Simulations spend most of their time here.
class RuleMatcher {
public:
    using Mask = std::uint64_t;
    static constexpr std::size_t MOST_RULES = 64;
    static constexpr std::size_t MOST_LINES = 64;
    static constexpr std::size_t MOST_CELLS = 63;  // of one line
    static constexpr std::size_t MOST_KINDS = 256;

    RuleMatcher(const std::vector<Line>& lines, const std::vector<SlotRuleV2>& rules);

    // The rules that accept a symbol of that kind.
    Mask accepting(std::uint8_t kind) const { return _accepting[kind]; }

    // The lines that some rule may match, judged by their first two cells alone. Bit i stands for line i.
    std::uint64_t promisingLines(const Window& window) const {
        std::uint64_t lines = _otherLines;
        for (const Beginning& beginning : _beginnings) {
            if (accepting(window[beginning.first]) & accepting(window[beginning.second])) lines |= beginning.lines;
        }
        return lines;
    }

    Mask matching(const SlotLineV2& line, const Window& window) const {
        Mask matched = _runs ? matchingRuns(line, window) : 0;
        if (_counts) matched |= matchingCounts(line, window);
        if (_ways) matched |= matchingWays(line, window);
        return matched;
    }

private:
    // Lines that begin with the same two cells.
    struct Beginning {
        Cell first, second;
        std::uint64_t lines;
    };

    Mask& familyOf(const SlotRuleV2& rule);
    void groupLines(const std::vector<Line>& lines);

    // Cell by cell, those rules drop out whose run of symbols ends there.
    Mask matchingRuns(const SlotLineV2& line, const Window& window) const {
        Mask running = _runs;
        Mask matched = 0;
        std::size_t length = 0;
        for (Cell cell : line.Cells) {
            const Mask next = running & accepting(window[cell]);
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
            for (; cell != line.Cells.end() && cell->Reel == reel; ++cell) next |= running & accepting(window[*cell]);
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
            Mask carry = accepting(window[cell]) & _counts;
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

    std::array<Mask, MOST_KINDS> _accepting{};
    std::array<Mask, MOST_CELLS + 1> _satisfied{};  // by the length of the run, or by the count
    Mask _runs = 0, _allInLine = 0, _counts = 0, _ways = 0;
    std::vector<Beginning> _beginnings;
    std::uint64_t _otherLines = 0;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
