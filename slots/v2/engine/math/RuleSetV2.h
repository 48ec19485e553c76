#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "slots/v2/engine/math/SlotLineV2.h"
#include "slots/v2/engine/math/SlotSymbolV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// When the symbols on a line win, and what they pay in multiples of the wager. A wild stands in the list of every
// rule that it helps. A rule that pays 0 wins all the same: machines use it as a trigger.
struct SlotRuleV2 {
    enum Kind {
        AllInLine,           // every cell of the line holds one of the symbols
        CountInLine,         // exactly so many cells do, wherever they stand
        MinCount,            // at least so many cells do
        CountInSequential,   // exactly so many cells do from the line's beginning on
        MinCountInSequence,  // at least so many
        Ways,                // so many reels from the first on hold the symbols; pays for each way to combine them
    };

    SlotRuleV2(Kind type, std::string name, double factor, int count, std::vector<Symbol> symbols);

    Kind Type;
    std::string Name;
    double Factor;
    int Count;
    std::vector<Symbol> Symbols;
};

// Where several rules match a line, the first one pays. These put them in order; equals stay as they were.
std::vector<SlotRuleV2> sortRulesByFactorDescending(std::vector<SlotRuleV2> rules);
std::vector<SlotRuleV2> sortRulesByCountDescending(std::vector<SlotRuleV2> rules);

// The same rules with other pays, as in free games that pay double.
std::vector<SlotRuleV2> multiplyRules(std::vector<SlotRuleV2> rules, double by);

enum class RuleSetMatchType { FIND_FIRST_COMBO, FIND_ALL_COMBOS };

class RuleMatcher;

// Pay lines and the rules that are tried on each of them, in order.
class RuleSetV2 {
public:
    RuleSetV2(int id, std::vector<Line> lines, std::vector<SlotRuleV2> rules, RuleSetMatchType matchType);
    ~RuleSetV2();

    const int Id;
    const std::vector<Line> Lines;
    const std::vector<SlotRuleV2> Rules;
    const RuleSetMatchType MatchType;  // one win a line or all of them
    const std::unique_ptr<const RuleMatcher> Matcher;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
