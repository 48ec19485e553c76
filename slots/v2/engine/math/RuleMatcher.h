#pragma once
#include <array>
#include <bit>
#include <cstdint>

#include "slots/v2/engine/math/RuleSetV2.h"
#include "slots/v2/engine/math/SlotReelV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// The kinds of the symbols that a spin shows, by reel and row; 0 where it shows none.
struct Window {
    static constexpr std::size_t MOST_REELS = 31;
    static constexpr Cell NOWHERE{MOST_REELS, 0};

    std::array<std::array<std::uint8_t, SlotReelV2::MOST_ROWS>, MOST_REELS + 1> Kinds{};

    std::uint8_t operator[](Cell cell) const { return Kinds[cell.Reel][cell.Row]; }
};

// Tries all rules of a set at once, on all its lines. Bit i of a mask stands for rule i, so the lowest bit of an answer
// is the rule that pays first. Simulations spend most of their time here.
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

    // The lines that win, bit i for line i, and the rules that match each of them.
    struct Matches {
        std::uint64_t Lines = 0;
        std::array<Mask, MOST_LINES> Rules;

        void add(std::uint64_t lines, Mask rules) {
            for (; lines; lines &= lines - 1) {
                const auto line = static_cast<std::size_t>(std::countr_zero(lines));
                const std::uint64_t bit = lines & -lines;
                Rules[line] = Lines & bit ? Rules[line] | rules : rules;
                Lines |= bit;
            }
        }
    };
    [[gnu::always_inline]] void match(const Window& window, Matches& matches) const {
        matches.Lines = 0;
        if (_runs) matchRuns(window, matches);
        if (_counts | _ways) matchFields(window, matches);
    }

private:
    // The last of some cells that several lines have in common. The steps of their further cells come next.
    struct Step {
        Cell cell;
        std::uint8_t length;  // how many cells come before
        std::uint16_t after;  // the step that comes after all these lines
        std::uint64_t lines;
        Mask satisfied;  // the rules that win when their run ends here
    };
    void addSteps(const std::vector<Line>& lines, std::uint64_t alike, std::size_t length);
    Mask& familyOf(const SlotRuleV2& rule);

    // Cell by cell, those rules drop out whose run of symbols ends there. Where none is left, the lines are done.
    [[gnu::always_inline]] void matchRuns(const Window& window, Matches& matches) const {
        std::array<Mask, MOST_CELLS + 1> running;  // by the number of cells
        std::array<Mask, MOST_CELLS + 1> matched;
        running[0] = _runs;
        matched[0] = 0;
        for (std::size_t i = 0; i < _steps.size();) {
            const Step& step = _steps[i];
            const Mask before = running[step.length];
            const Mask next = before & accepting(window[step.cell]);
            const Mask won = matched[step.length] | ((before ^ next) & step.satisfied);
            if (next) {
                running[step.length + 1] = next;
                matched[step.length + 1] = won;
                i++;
            } else {
                if (won) matches.add(step.lines, won);
                i = step.after;
            }
        }
    }

    [[gnu::always_inline]] void matchFields(const Window& window, Matches& matches) const {
        std::uint64_t bit = 1;
        for (const Line& line : _lines) {
            Mask matched = _ways ? matchingWays(*line, window) : 0;
            if (_counts) matched |= matchingCounts(*line, window);
            if (matched) matches.add(bit, matched);
            bit <<= 1;
        }
    }

    // The same, reel by reel.
    [[gnu::always_inline]] Mask matchingWays(const SlotLineV2& line, const Window& window) const {
        const std::vector<Cell>& cells = line.Cells;
        Mask running = _ways;
        Mask matched = 0;
        std::size_t reels = 0;
        for (std::size_t i = 0; running && i < cells.size(); reels++) {
            const std::uint8_t reel = cells[i].Reel;
            Mask accepted = 0;
            for (; i < cells.size() && cells[i].Reel == reel; i++) accepted |= accepting(window[cells[i]]);
            matched |= running & ~accepted & _satisfied[reels];
            running &= accepted;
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

    const std::vector<Line> _lines;
    std::vector<Step> _steps;
    std::array<Mask, MOST_KINDS> _accepting{};
    std::array<Mask, MOST_CELLS + 1> _satisfied{};  // by the length of the run, or by the count
    Mask _runs = 0, _allInLine = 0, _counts = 0, _ways = 0;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
