/*
 * Defines the machine's whole mathematics in one constructor: symbols with their factors, weighted
 * strips, the pays of the line and the rule that starts the wheel. Order matters, as later calls
 * name what earlier ones made: strips use the symbols, rules use the group WILDS, and the context
 * joins the reels with both rule sets.
 */
#include "slots/machines/Machine230/Machine230MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

Machine230MathConfig::Machine230MathConfig()
    : StandardMathConfig(R"(
          BLANK BAR3 BAR2 BAR1 H1 H2 WILD2X=2 WILD3X=3 WILD3X_W=3
          WHEEL_10=10 WHEEL_15=15 WHEEL_25=25 WHEEL_50=50 WHEEL_100=100 WHEEL_250=250 WHEEL_500=500
      )"),
      // Wilds on the first two reels, and often one right beside the line on the third.
      TeaserStops(3, 0.05, R"(
          5 1 2, 5 9 4, 5 17 14, 5 21 16, 5 9 0, 15 1 4, 15 9 2, 15 5 16, 15 7 14, 15 1 2, 5 1 20
          15 9 4, 9 1 12, 21 9 14, 9 9 14, 21 1 12, 5 10 3, 5 2 14, 15 0 16, 4 1 16, 6 9 3, 16 1 14
      )") {
    auto reels = addReels(R"(
        base_reel_1   5 | BLANK:6 BAR2:15 BLANK:6 H2:30 BLANK:10 WILD2X:15 BLANK:10 BAR1:30 BLANK:6 H1:20 BLANK:6
                          BAR3:10 BLANK:4 BAR2:15 BLANK:12 WILD3X:5 BLANK:12 BAR3:10 BLANK:6 H2:30 BLANK:6 H1:20
        base_reel_2   1 | BLANK:12 WILD3X:3 BLANK:12 BAR2:20 BLANK:8 H1:10 BLANK:10 H2:15 BLANK:12 WILD2X:8 BLANK:12
                          BAR1:25 BLANK:4 BAR3:25 BLANK:4 BAR2:20 BLANK:6 H1:10 BLANK:6 BAR1:25 BLANK:6 H2:16
        base_reel_3  15 | BLANK:8 BAR1:25 BLANK:12 WILD2X:5 BLANK:12 BAR3:25 BLANK:8 H2:12 BLANK:8 BAR2:35 BLANK:7
                          BAR1:25 BLANK:8 H1:10 BLANK:12 WILD3X_W:3 BLANK:12 H2:12 BLANK:8 H1:10 BLANK:8 BAR3:25
    )");
    // The weights add up to 144, of which the 500 has 1 and the two 10s together 40. Row offset 0
    // is the middle of the five in sight.
    BONUS_REELS_SET = addReels(
        "reel_wheel  2 | WHEEL_50:15 WHEEL_15:30 WHEEL_500:1 WHEEL_10:20 WHEEL_100:5 WHEEL_25:50 WHEEL_250:3 "
        "WHEEL_10:20",
        {-2, -1, 0, 1, 2});
    addGroup("WILDS", "WILD2X WILD3X WILD3X_W");
    // Rows overlap, since each admits the wilds: three wilds fit all eight. BLANK is in none, so
    // one blank spoils the line.
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(1), rules(R"(
        WILD   25  all  WILDS
        H1     25  all  WILDS H1
        H2     10  all  WILDS H2
        ANY_H  5   all  WILDS H1 H2
        L1     10  all  WILDS BAR3
        L2     5   all  WILDS BAR2
        L3     2   all  WILDS BAR1
        ANY_L  1   all  WILDS BAR3 BAR2 BAR1
    )"));
    // Looks at the third reel alone, the only one with WILD3X_W. Its pay is 0, so it triggers
    // without a win of its own.
    auto bonus = addRuleSet(BONUS_RULE_SET_ID, {createLine("LINE_BONUS", "--1")}, rules("WHEEL_RULE 0 any=1 WILD3X_W"));
    addContext({0, reels, {lines, bonus}, Evaluator::Multiplicative});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine230
