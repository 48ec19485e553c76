/*
 * Sets up strips, lines and scatter field for the evaluation in the order they depend on each
 * other: reels and rule sets first, then the context that joins them, then its activation.
 */
#include "slots/machines/Machine197/Machine197MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine197 {

// The base class takes the symbol list first, so that the member S can be looked up in it before
// this body runs.
Machine197MathConfig::Machine197MathConfig() : StandardMathConfig("W B C D E A K Q J T N S") {
    auto reels = addReels(R"(
        base_reel_1  11 | Q A D J K E Q N S A K B T E N K S J T D Q T D Q A E C J N D
        base_reel_2   2 | A T W K Q E A T C J N S J A C T Q C N K E Q N B J D K C A D
        base_reel_3  12 | K T B A K S N D A E Q C J A D Q J D N Q D J T D Q E T N E
        base_reel_4   2 | J A W T Q E N A E K T C Q N C J A B Q J C T N D A K S K T C
        base_reel_5  16 | K N D A Q D T K A E N Q J B N Q C K N S A J E A Q E K T J E
    )");

    // Of two rules that pay the same, the one for more symbols comes first.
    auto linePays = sortRulesByCountDescending(payTable("W", R"(
        any   5    4    3
        B     100  30   10
        C     60   15   4
        D     40   5    2
        E     40   5    2
        A     25   4    1
        K     25   4    1
        Q     20   3    0.8
        J     20   3    0.8
        T     16   2    0.4
        N     16   2    0.4
    )"));
    // This sort has to keep the order of equals from the first one. T W T W D fits four T and
    // three D, both at 2, and the four T must stay ahead.
    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x3(5), sortRulesByFactorDescending(linePays));
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(5, 3)}, payTable("", R"(
        any   5    4    3
        S     50   5    2
    )"));
    addContext({BASE_CONTEXT_ID, reels, {lines, field}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine197
