/*
 * Sets up the strips and two rule sets, one for the nine lines and one for the whole window, and
 * joins them in a single context. Because both belong to that context, one spin is priced by lines
 * and by window. The context is activated last, when everything it refers to exists.
 */
#include "slots/machines/Machine143/Machine143MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine143 {

// The base class receives the symbols before the member WILD looks up its own, so that name must
// stay in the list.
Machine143MathConfig::Machine143MathConfig() : StandardMathConfig("BLANK MONEY WILD H7 L7 BAR3 BAR2 BAR1 CHERRY") {
    auto reels = addReels(R"(
        base_reel_1  18 | CHERRY:5 BLANK:4 BAR2:10 BLANK:5 H7:8 BLANK:5 BAR1:15 BLANK:12 BAR3:12 BLANK:6 BAR2:12
                          BLANK:20 BAR1:15 BLANK:8 BAR2:12 BLANK:6 H7:5 MONEY:6 WILD:2 MONEY:6 L7:5 BLANK:4
        base_reel_2  18 | CHERRY:8 BLANK:5 BAR2:12 BLANK:6 BAR3:10 BLANK:6 BAR2:12 BLANK:8 L7:12 BLANK:8 BAR1:25 BLANK:8
                          BAR3:10 BLANK:10 BAR2:12 BLANK:7 L7:8 MONEY:6 WILD:2 MONEY:6 H7:5 BLANK:6
        base_reel_3  18 | CHERRY:9 BLANK:6 BAR3:10 BLANK:6 H7:8 BLANK:25 L7:10 BLANK:8 BAR1:15 BLANK:6 BAR2:12 BLANK:6
                          BAR1:15 BLANK:6 BAR3:10 BLANK:6 H7:5 MONEY:7 WILD:2 MONEY:7 L7:5 BLANK:6
    )");
    // BAR3 WILD BAR2 fits neither bar's own rule and pays 0.5 as ANY BAR.
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(9), rules(R"(
        WILD       100  all    WILD
        H7         10   all    H7 WILD
        L7         6    all    L7 WILD
        BAR3       5    all    BAR3 WILD
        CHERRY x3  4    any=3  CHERRY
        BAR2       2.5  all    BAR2 WILD
        ANY 7      2    all    H7 L7 WILD
        BAR1       1    all    BAR1 WILD
        CHERRY x2  1    any=2  CHERRY
        ANY BAR    0.5  all    BAR3 BAR2 BAR1 WILD
        CHERRY x1  0.1  any=1  CHERRY
    )"));
    // Wilds count as money here. With all three wilds in the middle the window holds 6 MONEY and 3
    // WILD, which makes 9 and pays 900.
    auto field = addRuleSet(FIELDS_RULE_SET_ID, {createField(3, 3)}, rules(R"(
        MONEY x9  900  any=9  MONEY WILD
        MONEY x8  250  any=8  MONEY WILD
        MONEY x7  75   any=7  MONEY WILD
        MONEY x6  25   any=6  MONEY WILD
        MONEY x5  15   any=5  MONEY WILD
        MONEY x4  5    any=4  MONEY WILD
        MONEY x3  1    any=3  MONEY WILD
    )"));
    addContext({0, reels, {lines, field}, Evaluator::Multiplicative});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine143
