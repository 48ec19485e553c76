#include "slots/engine/rules/Evaluators.h"

#include <gmock/gmock.h>

#include <sstream>

#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

struct Tables : StandardMathConfig {
    Tables() { addSymbols("A B C W2=2 W3=3 W5=5 NIL=0 1 0"); }
};

struct Case {
    std::string window;  // row by row, from the top
    std::string rules;
    std::vector<std::string> wins;  // name, factor and, reel by reel, an x for each cell that belongs to the win
    Evaluator evaluator = Evaluator::NoSymbolFactor;
    RuleSetMatchType matchType = RuleSetMatchType::FIND_FIRST_COMBO;
};

// The reels stop so that the window shows their whole strips.
void show(const SlotReelsSet& reels, Window& window, Spin& spin) {
    for (const SlotReel& reel : reels.Reels) {
        spin.Reels.emplace_back(reel).stopAt(-reel.Offsets.front());
        window.Kinds[spin.Reels.size() - 1] = spin.Reels.back().kinds();
    }
}

// Tries the rules on the whole window.
std::vector<std::string> evaluate(const Case& test) {
    Tables tables;
    const auto rows = split(test.window, "/");
    std::vector<std::string> strips(split(rows[0]).size());
    for (std::string_view row : rows) {
        for (std::size_t reel = 0; reel < strips.size(); reel++) strips[reel] += std::string(split(row)[reel]) + " ";
    }
    std::string table;
    for (const std::string& strip : strips) table += "0 | " + strip + "\n";
    const int height = static_cast<int>(rows.size());
    const SlotReelsSet* reels = tables.addReels("", table, height);
    const Line field = createField(static_cast<int>(strips.size()), height);

    Window window;
    Spin spin;
    show(*reels, window, spin);
    RuleMatcher::Matches matches;
    evaluateRules({"", reels, {tables.addRuleSet({field}, tables.rules(test.rules), test.matchType)}, test.evaluator},
                  window, matches, spin);

    std::vector<std::string> wins;
    for (const Combo& combo : spin.allCombos()) {
        std::ostringstream win;
        win << combo.RuleName << ' ' << combo.Factor << ' ';
        for (Cell cell : field->Cells) win << (combo.hits(cell) ? 'x' : '-');
        wins.push_back(win.str());
    }
    return wins;
}

TEST(Evaluators, PayWhatTheRulesSay) {
    const auto additive = Evaluator::Additive;
    const auto multiplicative = Evaluator::Multiplicative;
    const auto reading = Evaluator::ReadSymbol;
    const Case cases[] = {
        // A run has exactly the length of its rule, or at least that.
        {"A A A A B", "R 1 run=3 A", {}},
        {"A A A A B", "R 1 run=4 A", {"R 1 xxxx-"}},
        {"A A A A B", "R 1 run>=3 A", {"R 1 xxxx-"}},
        {"B A A A A", "R 1 run>=1 A", {}},
        // A count takes the cells wherever they stand.
        {"B A A B A", "R 1 any=3 A", {"R 1 -xx-x"}},
        {"B A A B A", "R 1 any=2 A", {}},
        {"B A A B A", "R 1 any>=2 A", {"R 1 -xx-x"}},
        {"A B A A B", "R 1 all A B", {"R 1 xxxxx"}},
        {"A B A A C", "R 1 all A B", {}},
        // The first rule pays, or all of them do. A pay of 0 is a trigger.
        {"A A A", "X 0 all A B\n Y 9 all A", {"X 0 xxx"}},
        {"A A A", "X 0 all A B\n Y 9 all A", {"X 0 xxx", "Y 9 xxx"}, additive, RuleSetMatchType::FIND_ALL_COMBOS},
        // Ways multiply reel by reel, as long as a reel takes part.
        {"A B A B A / A A A B A / B B A B A", "R 0.5 ways=3 A", {"R 3 xx--x-xxx------"}},
        {"A B A B A / A A A B A / B B A B A", "R 0.5 ways=4 A", {}},
        {"B A A / B A A", "R 1 ways=2 A", {}},
        // The factors of all accepted symbols count, also behind the run.
        {"A A A B W2", "R 5 run=3 A W2", {"R 10 xxx--"}, multiplicative},
        {"W3 A W5", "R 2 all A W3 W5", {"R 30 xxx"}, multiplicative},
        {"W3 A W5", "R 2 all A W3 W5", {"R 16 xxx"}, additive},
        {"A A A", "R 2 all A", {"R 2 xxx"}, additive},
        {"W3 W3 W3", "R 7! all W3", {"R 7 xxx"}, multiplicative},  // but a fixed pay is what it says
        {"W3 NIL W5", "R 2 all NIL W3 W5", {"R 0 xxx"}, multiplicative},
        {"W3 NIL W5", "R 2 all NIL W3 W5", {"R 16 xxx"}, additive},
        {"1 0 0", "R 2 all 1 0", {"R 200 xxx"}, reading},
        {"A 0 0", "R 2 all A 0", {"R 0 xxx"}, reading},
    };
    for (const Case& test : cases)
        EXPECT_THAT(evaluate(test), testing::ElementsAreArray(test.wins)) << test.window << ": " << test.rules;
}

// Whether the rule wins on the symbols of a line, said as simply as can be.
bool wins(const SlotRule& rule, const std::vector<Symbol>& line) {
    auto accepts = [&](Symbol symbol) { return std::ranges::find(rule.Symbols, symbol) != rule.Symbols.end(); };
    const auto count = std::ranges::count_if(line, accepts);
    const auto run = std::ranges::find_if_not(line, accepts) - line.begin();
    switch (rule.Type) {
        case SlotRule::AllInLine:
            return run == std::ssize(line);
        case SlotRule::CountInLine:
            return count == rule.Count;
        case SlotRule::MinCount:
            return count >= rule.Count;
        case SlotRule::MinCountInSequence:
            return run >= rule.Count;
        default:  // on lines with one cell a reel
            return run == rule.Count;
    }
}

// The evaluator looks at all rules and at lines of one beginning together. Here they are tried one by one.
TEST(Evaluators, FindWhatSingleRulesFind) {
    engine::Random random(1);
    for (int round = 0; round < 300; round++) {
        Tables tables;
        std::string strips;
        for (int reel = 0; reel < 5; reel++) {
            strips += "0 |";
            for (int stop = 0; stop < 3; stop++) strips += std::string(" ") + "ABC"[random.below(3)];
            strips += "\n";
        }
        // Some sets hold runs of two or more alone, which lets the evaluator skip lines.
        const bool isMixed = round % 2 == 0;
        std::string rules;
        for (int i = 0; i < 12; i++) {
            const char* conditions[] = {"run=", "run>=", "any=", "any>=", "ways="};
            rules += "R" + std::to_string(i) + " 1 " + conditions[random.below(isMixed ? 5 : 2)];
            rules += std::to_string(random.between(isMixed ? 1 : 2, 6)) + " " + "ABC"[random.below(3)] + "\n";
        }
        const SlotReelsSet* reels = tables.addReels("", strips);
        const RuleSet* set = tables.addRuleSet(createLines_5x3(25), tables.rules(rules));
        Window window;
        Spin spin;
        show(*reels, window, spin);

        std::vector<std::string> expected;
        for (const Line& line : set->Lines) {
            std::vector<Symbol> symbols;
            for (Cell cell : line->Cells) symbols.push_back(spin.Reels[cell.Reel].symbols()[cell.Row]);
            auto rule = std::ranges::find_if(set->Rules, [&](const SlotRule& r) { return wins(r, symbols); });
            if (rule != set->Rules.end()) expected.push_back(line->Name + rule->Name);
        }
        RuleMatcher::Matches matches;
        evaluateRules({"", reels, {set}}, window, matches, spin);
        std::vector<std::string> found;
        for (const Combo& combo : spin.allCombos()) found.push_back(combo.Line->Name + std::string(combo.RuleName));
        ASSERT_EQ(found, expected) << strips << rules;
    }
}

}  // namespace
}  // namespace pyxa
