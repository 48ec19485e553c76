/*
 * Sets up the symbols, strips and pays of a 3x3 game in its constructor. The base constructor gets
 * the symbols first, then the members in the header look them up, and only then does the body
 * below build reels and rules from them. One context joins all of it and is made the active one.
 */
#include "slots/machines/Machine081/Machine081MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine081 {

Machine081MathConfig::Machine081MathConfig()
    : StandardMathConfig(R"(
          BLANK WILD SEVEN BAR1 BAR2 BAR3
          SCAT_0_2=0.2* SCAT_0_4=0.4* SCAT_0_5=0.5* SCAT_1=1* SCAT_1_5=1.5* SCAT_2=2* SCAT_3=3* SCAT_4=4* SCAT_5=5*
          SCAT_6=6* SCAT_7=7* SCAT_8=8* SCAT_10=10* SCAT_15=15* SCAT_25=25* SCAT_50=50*
      )") {
    auto reels = addReels(R"(
        base_reel_1  16 | BAR2:13 BLANK:15 BAR1:18 BLANK:15 SEVEN:10 BLANK:12 BAR3:12 BLANK:10 BAR1:17 BLANK:6 WILD:7
                          BLANK:6 BAR2:15 BLANK:12 SEVEN:10 BLANK:2 SCAT_1:4 BLANK:4 WILD:6 BLANK:7 BAR3:11 BLANK:11
        base_reel_2  14 | WILD:8 BLANK:8 BAR1:12 BLANK:12 SEVEN:8 BLANK:10 BAR2:12 BLANK:9 BAR3:10 BLANK:3 SCAT_1:4
                          BLANK:3 BAR2:12 BLANK:6 WILD:7 BLANK:6 BAR1:12 BLANK:11 SEVEN:8 BLANK:11 BAR3:10 BLANK:6
        base_reel_3   6 | SEVEN:6 BLANK:8 BAR3:12 BLANK:15 BAR2:15 BLANK:3 SCAT_1:4 BLANK:3 BAR1:18 BLANK:8 WILD:6
                          BLANK:6 BAR3:11 BLANK:9 SEVEN:9 BLANK:10 BAR2:12 BLANK:7 WILD:6 BLANK:9 BAR1:15 BLANK:9
    )");
    // Rows overlap: three WILD fit each of them, and WILD BAR1 BAR1 fits BAR1 at 2 and ANY_BAR at
    // 0.5. Only a mix such as BAR1 BAR2 WILD is left to ANY_BAR.
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        WILD     25   all  WILD
        SEVEN    15   all  SEVEN WILD
        BAR3     5    all  BAR3 WILD
        BAR2     3    all  BAR2 WILD
        BAR1     2    all  BAR1 WILD
        ANY_BAR  0.5  all  BAR1 BAR2 BAR3 WILD
    )"));
    // Takes its symbols from SCATTERS, so the coins that are drawn and those the rule looks for
    // stay one list.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)},
                            {{SlotRule::MinCount, "ANY_SCATTERS", 0, 1, SCATTERS.Values}});
    addContext({0, reels, {lines, field}, Evaluator::NoSymbolFactor});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine081
