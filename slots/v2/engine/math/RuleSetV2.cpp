/*
 * Checks lines and rules before a RuleMatcher is built from them, and offers helpers that reorder
 * or scale rules. The matcher relies on these limits, since it keeps lines and rules as bits of
 * 64-bit masks and uses cells as array indexes. A violation throws std::invalid_argument, so no
 * rule set comes into being.
 */
#include "slots/v2/engine/math/RuleSetV2.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "slots/v2/engine/math/RuleMatcher.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {
namespace {

void checkLines(const std::vector<Line>& lines) {
    if (lines.size() > RuleMatcher::MOST_LINES) throw std::invalid_argument("A rule set holds at most 64 lines");
    // The views point into the names held by the lines, which outlive this set.
    std::set<std::string_view> names;
    for (const Line& line : lines) {
        if (!names.insert(line->Name).second) {
            throw std::invalid_argument("Line: " + line->Name + " is already added!");
        }
        // The matcher counts in six binary digits, which reach 63 at most.
        if (line->Cells.size() > RuleMatcher::MOST_CELLS)
            throw std::invalid_argument("Line: " + line->Name + " is too long");
        for (Cell cell : line->Cells) {
            // Reel 31 exists in the Window array but is kept for NOWHERE, so a line may use reels
            // 0 to 30.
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
    // Written as a negation so that NaN is refused too; 0 passes.
    if (!(Factor >= 0)) throw std::invalid_argument(Name + ": Factor should have positive value");
    if (Count < 1) throw std::invalid_argument(Name + ": Symbol count should have positive value");
    if (Symbols.empty()) throw std::invalid_argument(Name + ": Rule should have at least one symbol!");
}

std::vector<SlotRuleV2> sortRulesByFactorDescending(std::vector<SlotRuleV2> rules) {
    // Stability matters because the first matching rule pays: factors 5, 10, 5 become 10, then the
    // two fives in their old order.
    std::ranges::stable_sort(rules, std::greater{}, &SlotRuleV2::Factor);
    return rules;
}

std::vector<SlotRuleV2> sortRulesByCountDescending(std::vector<SlotRuleV2> rules) {
    std::ranges::stable_sort(rules, std::greater{}, &SlotRuleV2::Count);
    return rules;
}

// Works on its own copy, so a caller that passes an lvalue keeps the old pays.
std::vector<SlotRuleV2> multiplyRules(std::vector<SlotRuleV2> rules, double by) {
    for (SlotRuleV2& rule : rules) rule.Factor *= by;
    return rules;
}

// Members are initialised in the order of their declaration, so Lines and Rules are filled before
// Matcher reads them. The comma operator runs both checks ahead of the matcher's constructor.
// Matcher must stay declared after the two lists.
RuleSetV2::RuleSetV2(int id, std::vector<Line> lines, std::vector<SlotRuleV2> rules, RuleSetMatchType matchType)
    : Id(id),
      Lines(std::move(lines)),
      Rules(std::move(rules)),
      MatchType(matchType),
      Matcher((checkLines(Lines), checkRules(Rules), std::make_unique<RuleMatcher>(Lines, Rules))) {}

// Defined here because the header only declares RuleMatcher, and unique_ptr needs the complete
// type to delete it.
RuleSetV2::~RuleSetV2() = default;

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
