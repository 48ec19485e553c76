/*
 * Builds two contexts that share one set of line rules and differ in their strips alone. The rules
 * for suns and moons anywhere are in neither context: they are kept in SCATTER_RULES_SETS, so that
 * the evaluation can try them after the lines. The base context is active at first, and one call
 * changes to the other.
 */
#include "slots/machines/Machine041/Machine041MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine041 {

Machine041MathConfig::Machine041MathConfig() : StandardMathConfig("BLANK SUN* MOON* H7 L7 BAR3 BAR2 BAR1") {
    auto reels = addReels(R"(
        reel_1  11 | BLANK:6 MOON:10 BLANK:6 BAR3:8 BLANK:6 BAR2:10 BLANK:4 H7:8 BLANK:4 L7:10 BLANK:6 SUN:10 BLANK:6
                     BAR2:10 BLANK:8 BAR1:25 BLANK:6 H7:7 BLANK:5 BAR3:8 BLANK:6 L7:10
        reel_2   1 | BLANK:9 MOON:5 BLANK:9 L7:8 BLANK:8 BAR1:13 BLANK:6 H7:5 BLANK:5 BAR3:9 BLANK:8 SUN:5 BLANK:8 H7:5
                     BLANK:5 BAR2:22 BLANK:10 BAR3:9 BLANK:8 L7:8 BLANK:8 BAR1:13
        reel_3  11 | BLANK:5 MOON:5 BLANK:5 H7:6 BLANK:5 L7:8 BLANK:8 BAR1:15 BLANK:8 BAR2:12 BLANK:5 SUN:5 BLANK:5 L7:8
                     BLANK:7 BAR3:20 BLANK:8 BAR1:15 BLANK:6 H7:6 BLANK:5 BAR2:13
    )");
    // Heavier bars at three stops: BAR1 30 for 25 on the first reel, BAR1 16 for 13 on the second,
    // BAR2 16 for 13 on the third.
    auto alternativeReels = addReels(R"(
        reel_1_alternative  11 | BLANK:6 MOON:10 BLANK:6 BAR3:8 BLANK:6 BAR2:10 BLANK:4 H7:8 BLANK:4 L7:10 BLANK:6
                                 SUN:10 BLANK:6 BAR2:10 BLANK:8 BAR1:30 BLANK:6 H7:7 BLANK:5 BAR3:8 BLANK:6 L7:10
        reel_2_alternative   1 | BLANK:9 MOON:5 BLANK:9 L7:8 BLANK:8 BAR1:13 BLANK:6 H7:5 BLANK:5 BAR3:9 BLANK:8 SUN:5
                                 BLANK:8 H7:5 BLANK:5 BAR2:22 BLANK:10 BAR3:9 BLANK:8 L7:8 BLANK:8 BAR1:16
        reel_3_alternative  11 | BLANK:5 MOON:5 BLANK:5 H7:6 BLANK:5 L7:8 BLANK:8 BAR1:15 BLANK:8 BAR2:12 BLANK:5 SUN:5
                                 BLANK:5 L7:8 BLANK:7 BAR3:20 BLANK:8 BAR1:15 BLANK:6 H7:6 BLANK:5 BAR2:16
    )");
    addGroup("SCATTERS", "SUN MOON");
    // The evaluation asks for the first three rules by name, so renaming them here would break its
    // check for scatter lines.
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        LINE_RULE_SUN           100  all  SUN
        LINE_RULE_MOON          100  all  MOON
        LINE_RULE_ANY_SUN_MOON  50   all  SCATTERS
        LINE_RULE_H7            20   all  SCATTERS H7
        LINE_RULE_L7            15   all  SCATTERS L7
        LINE_RULE_ANY_7         5    all  SCATTERS H7 L7
        LINE_RULE_BAR3          4    all  SCATTERS BAR3
        LINE_RULE_BAR2          2    all  SCATTERS BAR2
        LINE_RULE_BAR1          1    all  SCATTERS BAR1
        LINE_RULE_ANY_BAR       0.5  all  SCATTERS BAR3 BAR2 BAR1
    )"));
    // Each strip has one SUN and one MOON, ten stops apart, so a reel shows at most one of them in
    // its three rows and a field at most three. Two suns and a moon meet the last rule for 5,
    // three suns the first for 15.
    SCATTER_RULES_SETS = {addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules(R"(
        FIELD_RULE_SUN_3       15  any=3  SUN
        FIELD_RULE_MOON_3      15  any=3  MOON
        FIELD_RULE_SUN_MOON_3  5   any=3  SCATTERS
    )"))};
    addContext({BASE_CONTEXT_ID, reels, {lines}, Evaluator::NoSymbolFactor});
    addContext({BASE_CONTEXT_ALTERNATIVE_ID, alternativeReels, {lines}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

// Changes the strips and leaves all pays as they are. Nothing in this class changes back to the
// base context.
bool Machine041MathConfig::SetAlternativeMathConfigV2() {
    ActivateContext(BASE_CONTEXT_ALTERNATIVE_ID);
    return true;
}

}  // namespace Kelvra::Pyxa::Slots::Machine041
