/*
 * Sets up the symbols, strips, rules and wheels from which the evaluation draws. The symbols go to
 * the base class first, because the strips and rules refer to them by name. The rules come in two
 * sets: one pays on the five lines, the other watches the whole field for the bonus.
 */
#include "slots/machines/Machine228/Machine228MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

// The -1 in the wheels is NEXT_WHEEL, written as text, so both must change together. The last
// wheel has none, which ends the chain.
Machine228MathConfig::Machine228MathConfig()
    : StandardMathConfig("WHEEL WILD RED YELLOW GREEN BAR3 BAR2 BAR1 BLANK"),
      WHEELS{
          weightedNumbers("2:5 3:5 5:5 10:5 -1:30 2:5 3:5 5:5 10:5 -1:30"),
          weightedNumbers("12:18 15:18 18:18 20:20 -1:26"),
          weightedNumbers("100:10 75:40 50:50"),
      } {
    auto reels = addReels(R"(
        base_reel_1   5 | BLANK:2 BAR1:2 BLANK:1 GREEN:1 BLANK:3 RED:3 BLANK:3 YELLOW:2 BLANK:2 BAR3:3 BLANK:3
                          YELLOW:6 BLANK:4 RED:3 BLANK:4 GREEN:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
        base_reel_2  11 | BLANK:10 BAR2:16 BLANK:10 GREEN:5 BLANK:9 RED:5 BLANK:5 YELLOW:5 BLANK:3 BAR1:5 BLANK:8
                          WILD:8 BLANK:4 BAR3:7 BLANK:3 YELLOW:8 BLANK:6 GREEN:5 BLANK:1 WHEEL:1 BLANK:1 BAR1:9
                          BLANK:9 RED:9
        base_reel_3   5 | BLANK:16 YELLOW:5 BLANK:5 GREEN:1 BLANK:1 RED:1 BLANK:1 YELLOW:1 BLANK:1 BAR1:5 BLANK:5
                          BAR3:4 BLANK:5 BAR1:6 BLANK:3 RED:3 BLANK:3 BAR1:7 BLANK:7 GREEN:7 BLANK:16 BAR2:16
    )");
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        RED       30  all  WILD RED
        YELLOW    20  all  WILD YELLOW
        GREEN     15  all  WILD GREEN
        BAR3      10  all  WILD BAR3
        BAR2      6   all  WILD BAR2
        ANYHEART  3   all  WILD RED YELLOW GREEN
        BAR1      2   all  WILD BAR1
        ANYBAR    1   all  WILD BAR3 BAR2 BAR1
    )"));
    // This rule pays 0 and serves as a signal: its set shows up in the result, and the controller
    // then turns the wheels.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("WHEEL 0 any=1 WHEEL"));
    // The context must exist before it is activated by its number.
    addContext({0, reels, {lines, field}, Evaluator::NoSymbolFactor});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine228
