#pragma once
#include <array>
#include <cstdint>

#include "slots/engine/math/RuleSet.h"
#include "slots/engine/math/SlotReel.h"

namespace pyxa {

// The kinds of the symbols that a spin shows: for each reel a byte a row, the top row in the lowest; 0 where it shows
// none.
struct Window {
    static constexpr std::size_t MOST_REELS = 31;
    static constexpr Cell NOWHERE{MOST_REELS, 0};

    std::array<std::uint64_t, MOST_REELS + 1> Kinds{};

    // The same cell by its byte, which is quicker to find.
    static std::uint8_t byteOf(Cell cell) { return static_cast<std::uint8_t>(cell.Reel * 8 + cell.Row); }
    std::uint8_t kindAt(std::uint8_t byte) const { return reinterpret_cast<const std::uint8_t*>(Kinds.data())[byte]; }
    std::uint8_t operator[](Cell cell) const { return kindAt(byteOf(cell)); }

    void fill(std::size_t reel, std::uint8_t kind, std::size_t rows) {
        Kinds[reel] = (kind * 0x0101010101010101ULL) & ((std::uint64_t{1} << 8 * rows) - 1);
    }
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

    RuleMatcher(const std::vector<Line>& lines, const std::vector<SlotRule>& rules);

    // The rules that accept a symbol of that kind.
    Mask accepting(std::uint8_t kind) const { return _accepting[kind]; }

    // The lines that win, bit i for line i, and the rules that match each of them.
    struct Matches {
        std::uint64_t Lines = 0;
        std::array<Mask, MOST_LINES> Rules;

        void add(std::uint64_t lines, Mask rules);
    };
    void match(const Window& window, Matches& matches) const;

private:
    // The next cell of all lines that have begun alike.
    struct Step {
        std::uint8_t cell;  // its byte in the window
        std::uint64_t lines;
        Mask satisfied;  // the rules that win when their run ends before this cell
        std::vector<Step> next;
    };
    std::vector<Step> stepsOf(const std::vector<Line>& lines, std::uint64_t alike, std::size_t length) const;

    // The first two cells of lines that begin alike; where one cell can win, that cell twice.
    struct Opening {
        std::uint8_t first;
        std::uint8_t second;
        std::vector<Step> next;
    };
    void addOpenings(Step first);

    // A line reel by reel, for rules that don't care about the order of its cells.
    struct Column {
        std::uint8_t reel;
        std::uint64_t rows;  // 255 in the byte of each row that belongs to the line
    };
    using Field = std::vector<Column>;
    static Field fieldOf(const SlotLine& line);

    Mask& familyOf(const SlotRule& rule);

    void matchRuns(const Window& window, Matches& matches) const;
    void follow(const std::vector<Step>& steps, Mask running, Mask matched, const Window& window,
                Matches& matches) const;
    using Matching = Mask (RuleMatcher::*)(const Field&, const Window&) const;
    void matchFields(Matching matching, const Window& window, Matches& matches) const;
    Mask matchingWays(const Field& field, const Window& window) const;
    Mask matchingCounts(const Field& field, const Window& window) const;

    std::vector<Opening> _openings;
    std::vector<Field> _fields;
    std::array<Mask, MOST_KINDS> _accepting{};
    std::array<Mask, MOST_CELLS + 1> _satisfied{};  // by the length of the run, or by the count
    Mask _runs = 0, _allInLine = 0, _counts = 0, _ways = 0;
};

}  // namespace pyxa
