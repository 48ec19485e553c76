/*
 * Builds the strips, pay rules and two contexts that the evaluation works with. Both contexts
 * share strips and lines and differ in what they look for on the whole field.
 */
#include "slots/machines/Machine115/Machine115MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine115 {

Machine115MathConfig::Machine115MathConfig()
    : StandardMathConfig("BLANK W1 S3 S2 S1 B3 B2 B1 CH=0* CH2=2* CH3=3* CH4=4*") {
    auto reels = addReels(R"(
        reel_1  3 | BLANK:2 B1:2 BLANK:8 CH:10 BLANK:8 S3:3 BLANK:2 S2:2 BLANK:2 B3:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4
                    S1:7 BLANK:6 B2:6 BLANK:3 B1:6 BLANK:3 B3:10
        reel_2  3 | BLANK:5 B2:10 BLANK:9 CH:10 BLANK:9 S3:2 BLANK:2 W1:4 B1:5 BLANK:3 W1:4 BLANK:3 B3:1 S2:3 BLANK:3
                    S1:3 BLANK:3 W1:5 BLANK:3 B1:3 W1:4 S3:6
        reel_3  3 | BLANK:10 S2:5 BLANK:8 CH:10 BLANK:8 S3:1 BLANK:1 S2:1 BLANK:6 B1:6 BLANK:5 B3:4 BLANK:5 B1:6 BLANK:3
                    S3:2 BLANK:3 B1:7 BLANK:7 S1:7 BLANK:1 B2:10
    )");
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        777      30   all  W1 S3
        77       20   all  W1 S2
        7        15   all  W1 S1
        BAR3     10   all  W1 B3
        BAR2     5    all  W1 B2
        BAR1     2    all  W1 B1
        ANY_7    2.4  all  W1 S3 S2 S1
        ANY_BAR  0.8  all  W1 B3 B2 B1
    )"));
    const Line field = createField(3, 3);
    // In the base game chilis stay plain CH, so this rule need not know the prized ones.
    auto baseField = addRuleSet(FIELD_RULE_SET_ID, {field}, rules("FG_TRIGGER 0 any>=3 CH"));
    // Three prized chilis fit both rules, and both matches are needed: one wins more free spins,
    // the other pays. FG_CH itself pays 0, as the evaluation adds the prizes up. Plain CH is left
    // out of it because its factor is 0.
    auto freeField = addRuleSet(FIELD_RULE_SET_ID, {field}, rules(R"(
        FG_TRIGGER  0  any>=3  CH CH2 CH3 CH4
        FG_CH       0  any>=1  CH2 CH3 CH4
    )"),
                                RuleSetMatchType::FIND_ALL_COMBOS);

    addContext({BASE_CONTEXT_ID, reels, {lines, baseField}, Evaluator::NoSymbolFactor});
    // Has the same field id as the base game, so the game controller can name one trigger rule set
    // for both.
    addContext({BONUS_CONTEXT_ID, reels, {lines, freeField}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine115
