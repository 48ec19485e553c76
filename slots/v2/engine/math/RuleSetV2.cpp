#include "slots/v2/engine/math/RuleSetV2.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "slots/v2/engine/math/RuleMatcher.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

void checkLines(const std::vector<Line>& lines) {
    if (lines.size() > RuleMatcher::MOST_LINES) throw std::invalid_argument("A rule set holds at most 64 lines");
    std::set<std::string_view> names;
    for (const Line& line : lines) {
        if (!names.insert(line->Name).second) {
            throw std::invalid_argument("Line: " + line->Name + " is already added!");
        }
        if (line->Cells.size() > RuleMatcher::MOST_CELLS)
            throw std::invalid_argument("Line: " + line->Name + " is too long");
        for (Cell cell : line->Cells) {
            if (cell.Reel >= Window::MOST_REELS || cell.Row >= SlotReelV2::MOST_ROWS) {
                throw std::invalid_argument("Line: " + line->Name + " has a cell outside of every window");
            }
        }
    }
}

void checkRules(const std::vector<SlotRuleV2>& rules) {
    if (rules.size() > RuleMatcher::MOST_RULES) throw std::invalid_argument("A rule set holds at most 64 rules");
    std::set<std::string_view> names;
    for (const SlotRuleV2& rule : rules) {
        if (!names.insert(rule.Name).second) {
            throw std::invalid_argument("Rule: " + rule.Name + " is already added!");
        }
    }
}

}  // namespace

SlotRuleV2::SlotRuleV2(Kind type, std::string name, double factor, int count, std::vector<Symbol> symbols)
    : Type(type), Name(std::move(name)), Factor(factor), Count(count), Symbols(std::move(symbols)) {
    if (!(Factor >= 0)) throw std::invalid_argument(Name + ": Factor should have positive value");
    if (Count < 1) throw std::invalid_argument(Name + ": Symbol count should have positive value");
    if (Symbols.empty()) throw std::invalid_argument(Name + ": Rule should have at least one symbol!");
}

std::vector<SlotRuleV2> sortRulesByFactorDescending(std::vector<SlotRuleV2> rules) {
    std::ranges::stable_sort(rules, std::greater{}, &SlotRuleV2::Factor);
    return rules;
}

std::vector<SlotRuleV2> sortRulesByCountDescending(std::vector<SlotRuleV2> rules) {
    std::ranges::stable_sort(rules, std::greater{}, &SlotRuleV2::Count);
    return rules;
}

std::vector<SlotRuleV2> multiplyRules(std::vector<SlotRuleV2> rules, double by) {
    for (SlotRuleV2& rule : rules) rule.Factor *= by;
    return rules;
}

RuleSetV2::RuleSetV2(int id, std::vector<Line> lines, std::vector<SlotRuleV2> rules, RuleSetMatchType matchType)
    : Id(id),
      Lines(std::move(lines)),
      Rules(std::move(rules)),
      MatchType(matchType),
      Matcher((checkLines(Lines), checkRules(Rules), std::make_unique<RuleMatcher>(Lines, Rules))) {}

RuleSetV2::~RuleSetV2() = default;

RuleMatcher::RuleMatcher(const std::vector<Line>& lines, const std::vector<SlotRuleV2>& rules) : _lines(lines) {
    Mask bit = 1;
    for (const SlotRuleV2& rule : rules) {
        for (Symbol symbol : rule.Symbols) _accepting[symbol->Kind] |= bit;
        familyOf(rule) |= bit;
        if (rule.Type == SlotRuleV2::AllInLine) {
            _allInLine |= bit;
        } else {
            const bool orMore = rule.Type == SlotRuleV2::MinCount || rule.Type == SlotRuleV2::MinCountInSequence;
            const auto count = static_cast<std::size_t>(rule.Count);
            for (std::size_t n = count; n < (orMore ? _satisfied.size() : count + 1); n++) _satisfied.at(n) |= bit;
        }
        bit <<= 1;
    }
    if (_runs) addSteps(lines, lines.size() == MOST_LINES ? ~0ULL : (1ULL << lines.size()) - 1, 0);
}

RuleMatcher::Mask& RuleMatcher::familyOf(const SlotRuleV2& rule) {
    switch (rule.Type) {
        case SlotRuleV2::CountInLine:
        case SlotRuleV2::MinCount:
            return _counts;
        case SlotRuleV2::Ways:
            return _ways;
        default:
            return _runs;
    }
}

void RuleMatcher::addSteps(const std::vector<Line>& lines, std::uint64_t alike, std::size_t length) {
    auto cellOf = [&](std::uint64_t rest) {
        const std::vector<Cell>& cells = lines[static_cast<std::size_t>(std::countr_zero(rest))]->Cells;
        return length < cells.size() ? cells[length] : Window::NOWHERE;
    };
    while (alike) {
        const Cell cell = cellOf(alike);
        std::uint64_t together = 0;
        for (std::uint64_t rest = alike; rest; rest &= rest - 1) {
            if (cellOf(rest) == cell) together |= rest & -rest;
        }
        const bool isEnd = cell == Window::NOWHERE;
        const std::size_t step = _steps.size();
        _steps.push_back({.cell = cell,
                          .length = static_cast<std::uint8_t>(length),
                          .lines = together,
                          .satisfied = _satisfied[length] | (isEnd ? _allInLine : 0)});
        if (!isEnd) addSteps(lines, together, length + 1);
        _steps[step].after = static_cast<std::uint16_t>(_steps.size());
        alike &= ~together;
    }
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
