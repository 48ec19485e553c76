/*
 * Checks lines and rules before a RuleMatcher is built from them, so that they fit its masks and
 * arrays. A SlotRule checks its own values when it is made; a RuleSet then checks sizes, names and
 * cells of the whole. What fails a check ends in std::invalid_argument, and no object comes into
 * being.
 */
#include "slots/engine/math/RuleSet.h"

#include <set>
#include <stdexcept>

#include "slots/engine/math/RuleMatcher.h"

namespace pyxa {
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
            // Reel 31 has to stay free, as Window::NOWHERE points there to mark the end of a line.
            if (cell.Reel >= Window::MOST_REELS || cell.Row >= SlotReel::MOST_ROWS) {
                throw std::invalid_argument("Line: " + line->Name + " has a cell outside of every window");
            }
        }
    }
}

void checkRules(const std::vector<SlotRule>& rules) {
    if (rules.size() > RuleMatcher::MOST_RULES) throw std::invalid_argument("A rule set holds at most 64 rules");
    std::set<std::string_view> names;
    for (const SlotRule& rule : rules) {
        if (!names.insert(rule.Name).second) {
            throw std::invalid_argument("Rule: " + rule.Name + " is already added!");
        }
    }
}

}  // namespace

SlotRule::SlotRule(Kind type, std::string name, double factor, int count, std::vector<Symbol> symbols)
    : Type(type), Name(std::move(name)), Factor(factor), Count(count), Symbols(std::move(symbols)) {
    // The negated comparison refuses NaN too, while 0 passes.
    if (!(Factor >= 0)) throw std::invalid_argument(Name + ": Factor should have positive value");
    if (Count < 1) throw std::invalid_argument(Name + ": Symbol count should have positive value");
    if (Symbols.empty()) throw std::invalid_argument(Name + ": Rule should have at least one symbol!");
}

// Members are initialised in the order of their declaration, so Lines and Rules must stand before
// Matcher in the class. The comma operator runs both checks before the matcher is made.
RuleSet::RuleSet(int id, std::vector<Line> lines, std::vector<SlotRule> rules, RuleSetMatchType matchType)
    : Id(id),
      Lines(std::move(lines)),
      Rules(std::move(rules)),
      MatchType(matchType),
      Matcher((checkLines(Lines), checkRules(Rules), std::make_unique<RuleMatcher>(Lines, Rules))) {}

// Defined here because unique_ptr needs the complete RuleMatcher to delete it.
RuleSet::~RuleSet() = default;

// Needs at least one line, and the first decides for all. The second cell of 01210 is on another
// reel, that of a field with several rows is not.
bool RuleSet::isScattered() const {
    const std::vector<Cell>& cells = Lines.front()->Cells;
    return cells.size() > 1 && cells[0].Reel == cells[1].Reel;
}

}  // namespace pyxa
