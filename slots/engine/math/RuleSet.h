#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "slots/engine/math/SlotLine.h"
#include "slots/engine/math/SlotSymbol.h"

namespace pyxa {

// When the symbols on a line win, and what they pay in multiples of the wager. A wild stands in the list of every
// rule that it helps. A rule that pays 0 wins all the same: machines use it as a trigger.
struct SlotRule {
    enum Kind {
        AllInLine,           // every cell of the line holds one of the symbols
        CountInLine,         // exactly so many cells do, wherever they stand
        MinCount,            // at least so many cells do
        CountInSequential,   // exactly so many cells do from the line's beginning on
        MinCountInSequence,  // at least so many
        Ways,                // so many reels from the first on hold the symbols; pays for each way to combine them
        MinWays,             // at least so many
    };

    SlotRule(Kind type, std::string name, double factor, int count, std::vector<Symbol> symbols);

    Kind Type;
    std::string Name;
    double Factor;
    int Count;
    std::vector<Symbol> Symbols;
    bool IsFixed = false;  // whatever the factors of its symbols

    bool paysWays() const { return Type == Ways || Type == MinWays; }
};

enum class RuleSetMatchType { FIND_FIRST_COMBO, FIND_ALL_COMBOS, FIND_ONLY_COMBO };

class RuleMatcher;

// Pay lines and the rules that are tried on each of them, in order.
class RuleSet {
public:
    RuleSet(int id, std::vector<Line> lines, std::vector<SlotRule> rules, RuleSetMatchType matchType);
    ~RuleSet();

    const int Id;
    const std::vector<Line> Lines;
    const std::vector<SlotRule> Rules;
    const RuleSetMatchType MatchType;  // one win a line, all of them, or one in place of all that other sets would find
    const std::unique_ptr<const RuleMatcher> Matcher;
    bool isScattered() const;  // wherever symbols lie, and not on lines
};

}  // namespace pyxa
