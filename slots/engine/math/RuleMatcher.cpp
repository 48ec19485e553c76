/*
 * Turns lines and rules into bit masks once, then matches windows by mask arithmetic, so that up
 * to 64 rules are tried together. The constructor sorts the rules into runs, ways and counts and
 * notes which run lengths or counts satisfy them. For the runs, lines that begin alike are merged
 * into a tree; ways and counts use a row mask for each reel of a line. Matching skips families
 * without rules and merges the results of the others in Matches.
 */
#include "slots/engine/math/RuleMatcher.h"

#include <algorithm>
#include <bit>
#include <ranges>

namespace pyxa {

RuleMatcher::RuleMatcher(const std::vector<Line>& lines, const std::vector<SlotRule>& rules) {
    Mask bit = 1;
    for (const SlotRule& rule : rules) {
        for (Symbol symbol : rule.Symbols) _accepting[symbol->Kind] |= bit;
        familyOf(rule) |= bit;
        if (rule.Type == SlotRule::AllInLine) {
            _allInLine |= bit;
        } else {
            const bool orMore = rule.Type == SlotRule::MinCount || rule.Type == SlotRule::MinCountInSequence ||
                                rule.Type == SlotRule::MinWays;
            const auto count = static_cast<std::size_t>(rule.Count);
            // An exact count of 3 marks entry 3 alone, while at least 3 marks entries 3 to 63.
            // Matching looks up the final length or count, so a single entry decides.
            for (std::size_t n = count; n < (orMore ? _satisfied.size() : count + 1); n++) _satisfied.at(n) |= bit;
        }
        bit <<= 1;
    }
    // Shifting by 64 would be undefined, hence the case for a full set. The steps copy from
    // _satisfied and _allInLine, so the loop over the rules has to be finished by now.
    const std::uint64_t all = lines.size() == MOST_LINES ? ~0ULL : (1ULL << lines.size()) - 1;
    for (Step& first : stepsOf(lines, all, 0)) addOpenings(std::move(first));
    for (const Line& line : lines) _fields.push_back(fieldOf(*line));
}

RuleMatcher::Mask& RuleMatcher::familyOf(const SlotRule& rule) {
    switch (rule.Type) {
        case SlotRule::CountInLine:
        case SlotRule::MinCount:
            return _counts;
        case SlotRule::Ways:
        case SlotRule::MinWays:
            return _ways;
        default:
            return _runs;
    }
}

std::vector<RuleMatcher::Step> RuleMatcher::stepsOf(const std::vector<Line>& lines, std::uint64_t alike,
                                                    std::size_t length) const {
    auto cellOf = [&](std::uint64_t rest) {
        const std::vector<Cell>& cells = lines[static_cast<std::size_t>(std::countr_zero(rest))]->Cells;
        return length < cells.size() ? cells[length] : Window::NOWHERE;
    };
    std::vector<Step> steps;
    while (alike) {
        const Cell cell = cellOf(alike);
        std::uint64_t together = 0;
        for (std::uint64_t rest = alike; rest; rest &= rest - 1) {
            if (cellOf(rest) == cell) together |= rest & -rest;
        }
        alike &= ~together;
        const bool isEnd = cell == Window::NOWHERE;
        // AllInLine rules win only where the line ends, as their run must cover all of its cells.
        steps.push_back({Window::byteOf(cell), together, _satisfied[length] | (isEnd ? _allInLine : 0), {}});
        if (!isEnd) steps.back().next = stepsOf(lines, together, length + 1);
    }
    return steps;
}

void RuleMatcher::addOpenings(Step first) {
    // Where a run of one can win, testing two cells up front would lose it. The first cell then
    // stands in twice, and follow begins at the second.
    if (std::ranges::any_of(first.next, [this](const Step& second) { return (second.satisfied & _runs) != 0; })) {
        _openings.push_back({first.cell, first.cell, std::move(first.next)});
    } else {
        for (Step& second : first.next) _openings.push_back({first.cell, second.cell, std::move(second.next)});
    }
}

RuleMatcher::Field RuleMatcher::fieldOf(const SlotLine& line) {
    Field field;
    for (Cell cell : line.Cells) {
        // Cells of one reel must follow each other to share a column. Rows 0 and 2 together give
        // 0xff00ff.
        if (field.empty() || field.back().reel != cell.Reel) field.push_back({cell.Reel, 0});
        field.back().rows |= std::uint64_t{0xff} << 8 * cell.Row;
    }
    return field;
}

void RuleMatcher::match(const Window& window, Matches& matches) const {
    matches.Lines = 0;
    if (_runs) matchRuns(window, matches);
    if (_ways) matchFields(&RuleMatcher::matchingWays, window, matches);
    if (_counts) matchFields(&RuleMatcher::matchingCounts, window, matches);
}

void RuleMatcher::matchFields(Matching matching, const Window& window, Matches& matches) const {
    std::uint64_t bit = 1;
    for (const Field& field : _fields) {
        if (const Mask matched = (this->*matching)(field, window)) matches.add(bit, matched);
        bit <<= 1;
    }
}

void RuleMatcher::Matches::add(std::uint64_t lines, Mask rules) {
    for (; lines; lines &= lines - 1) {
        const auto line = static_cast<std::size_t>(std::countr_zero(lines));
        const std::uint64_t bit = lines & -lines;
        // The first hit on a line overwrites, since match resets only Lines and Rules may still
        // hold values of an earlier window.
        Rules[line] = Lines & bit ? Rules[line] | rules : rules;
        Lines |= bit;
    }
}

// Most lines lose on their first two cells. So these are looked at first, all in one go without a branch.
void RuleMatcher::matchRuns(const Window& window, Matches& matches) const {
    auto begun = [&](const Opening& opening) {
        return _runs & accepting(window.kindAt(opening.first)) & accepting(window.kindAt(opening.second));
    };
    std::uint64_t open = 0;
    // Going backwards puts opening i at bit i. Openings cover separate groups of lines, so there
    // are at most 64 of them.
    for (const Opening& opening : std::views::reverse(_openings)) open = open << 1 | (begun(opening) != 0);
    for (; open; open &= open - 1) {
        const Opening& opening = _openings[static_cast<std::size_t>(std::countr_zero(open))];
        follow(opening.next, begun(opening), 0, window, matches);
    }
}

// Cell by cell, those rules drop out whose run of symbols ends there. Where none is left, the lines are done.
void RuleMatcher::follow(const std::vector<Step>& steps, Mask running, Mask matched, const Window& window,
                         Matches& matches) const {
    for (const Step& step : steps) {
        const Mask next = running & accepting(window.kindAt(step.cell));
        // Rules in running but not in next have their run end before this cell. With running 0b11
        // and next 0b10, rule 0 drops out and wins if this length satisfies it, while rule 1 goes
        // on.
        const Mask won = matched | ((running ^ next) & step.satisfied);
        if (next) {
            follow(step.next, next, won, window, matches);
        } else if (won) {
            matches.add(step.lines, won);
        }
    }
}

// The same reel by reel, where a reel takes part with any of its symbols.
RuleMatcher::Mask RuleMatcher::matchingWays(const Field& field, const Window& window) const {
    Mask running = _ways;
    Mask matched = 0;
    std::size_t reels = 0;
    for (const Column& column : field) {
        Mask accepted = 0;
        for (std::uint64_t kinds = window.Kinds[column.reel] & column.rows; kinds; kinds >>= 8) {
            accepted |= accepting(static_cast<std::uint8_t>(kinds));
        }
        // Here reels still counts those before this one: a rule refused on the fourth reel is
        // looked up under 3.
        matched |= running & ~accepted & _satisfied[reels++];
        running &= accepted;
        if (!running) return matched;
    }
    return matched | (running & _satisfied[reels]);
}

// Counts for every rule at once: each cell moves the rules that accept it one mask up.
RuleMatcher::Mask RuleMatcher::matchingCounts(const Field& field, const Window& window) const {
    // Starts uninitialised: an entry is cleared when most first reaches it, so entries above most
    // must not be read.
    std::array<Mask, MOST_CELLS + 2> atLeast;  // so many cells are accepted
    std::size_t most = 0;
    for (const Column& column : field) {
        for (std::uint64_t kinds = window.Kinds[column.reel] & column.rows; kinds; kinds >>= 8) {
            Mask counted = accepting(static_cast<std::uint8_t>(kinds)) & _counts;
            for (std::size_t count = 1; counted; count++) {
                if (count > most) atLeast[most = count] = 0;
                // A rule already at this level is carried up. One with two cells so far sits in
                // masks 1 and 2, so a third cell passes both and lands in mask 3.
                const Mask again = atLeast[count] & counted;
                atLeast[count] |= counted;
                counted = again;
            }
        }
    }
    // The loop below reads one mask above the highest. After 63 cells that is entry 64, for which
    // the array has room.
    atLeast[most + 1] = 0;
    Mask matched = 0;
    // A rule in mask n but not in n + 1 has exactly n cells.
    for (; most > 0; most--) matched |= atLeast[most] & ~atLeast[most + 1] & _satisfied[most];
    return matched;
}

}  // namespace pyxa
