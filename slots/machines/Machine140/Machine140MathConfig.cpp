/*
 * Sets up the odds and pays of a three-reel machine with one line. The constructor adds two sets
 * of reels, then the line rules and the field rule, and ties them together in two contexts, of
 * which the base game's is active first. The free reels hold no FG and their context has no field
 * rule, so free spins win no further ones.
 */
#include "slots/machines/Machine140/Machine140MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine140 {

Machine140MathConfig::Machine140MathConfig() : StandardMathConfig("WILD3X=3 RED7 BAR3 BAR2 BAR1 CHERRY FG=0* BLANK") {
    auto baseReels = addReels(R"(
        base_reel_1_bg  1 | BLANK:3 WILD3X:1 BLANK:3 BAR1:7 BLANK:3 BAR2:6 BLANK:3 RED7:2 BLANK:3 BAR3:3 BLANK:3 BAR1:5
                            BLANK:3 CHERRY:4 BLANK:2 BAR3:3 BLANK:3 RED7:3 BLANK:6 FG:7 BLANK:5 BAR3:2
        base_reel_2_bg  1 | BLANK:2 WILD3X:1 BLANK:3 BAR2:6 BLANK:3 BAR1:6 BLANK:3 RED7:1 BLANK:2 BAR3:4 BLANK:3 RED7:2
                            BLANK:3 CHERRY:4 BLANK:2 BAR1:6 BLANK:6 FG:7 BLANK:5 RED7:2 BLANK:3 BAR3:4
        base_reel_3_bg  1 | BLANK:2 WILD3X:1 BLANK:3 BAR3:4 BLANK:3 RED7:2 BLANK:3 BAR3:4 BLANK:3 BAR1:4 BLANK:3 RED7:3
                            BLANK:3 CHERRY:1 BLANK:3 BAR2:5 BLANK:6 FG:8 BLANK:6 CHERRY:4 BLANK:2 BAR2:6
    )");
    auto freeReels = addReels(R"(
        base_reel_1_fg  0 | BLANK WILD3X BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:5 BLANK CHERRY:5
        base_reel_2_fg  0 | BLANK WILD3X:2 BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:4 BLANK CHERRY:5
        base_reel_3_fg  0 | BLANK WILD3X BLANK RED7 BLANK BAR3 BLANK BAR2 BLANK BAR1:5 BLANK CHERRY:5
    )");
    // Three wilds pay 1000, as their own factors make 27 of that.
    auto line = addRuleSet(LINE_RULE_SET_ID, createLines_3x3(1), rules(R"(
        WILD3X_3  37.03703703703704  all    WILD3X
        RED_7     100                all    RED7 WILD3X
        BAR_3     20                 all    BAR3 WILD3X
        BAR_2     10                 all    BAR2 WILD3X
        BAR_1     5                  all    BAR1 WILD3X
        ANY_BAR   2                  all    BAR1 BAR2 BAR3 WILD3X
        CHERRY_3  10                 any=3  CHERRY WILD3X
        CHERRY_2  5                  any=2  CHERRY WILD3X
        CHERRY_1  1                  any=1  CHERRY WILD3X
    )"));
    // Three FG anywhere on the 3x3 field pay 0: the rule is there as a trigger, which the
    // controller looks for by FIELD_RULE_SET_ID.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("FG_3 0 any>=3 FG"));

    // Presets name stops by entry, counted from 0, and the number after a colon takes up no
    // entries of its own. FGx3 is 19 17 17, the place of FG on each strip, so an entry added
    // before it would shift the preset.
    addContext({BASE_GAME_CONTEXT_ID, baseReels, {line, field}, Evaluator::Multiplicative, presets(R"(
        WILDx3: 1 1 1, WILDx2: 1 1 4, WILDx1: 1 4 6, RED7x3: 7 7 5, BAR3x3: 9 9 7, BAR2x3: 5 3 21, BAR1x3: 3 5 9
        BAR ANY: 3 3 7, CHERRYx3: 13 13 13, CHERRYx2: 13 13 8, CHERRYx1: 13 4 2, CHERRYx1 + WILDx1: 1 4 13
        CHERRYx2 + WILDx1: 13 13 1, CHERRYx1 + WILDx2: 13 1 1, FGx3: 19 17 17
    )")});
    addContext({BONUS_GAME_CONTEXT_ID, freeReels, {line}, Evaluator::Multiplicative, presets(R"(
        WILDx3: 1 1 1, WILDx2: 1 1 4, WILDx1: 1 4 6, RED7x3: 3 3 3, BAR3x3: 5 5 5, BAR2x3: 7 7 7, BAR1x3: 9 9 9
        BAR ANY: 5 7 9, CHERRYx3: 11 11 11, CHERRYx2: 11 11 8, CHERRYx1: 11 4 2, CHERRYx1 + WILDx1: 1 4 11
        CHERRYx2 + WILDx1: 11 11 1, CHERRYx1 + WILDx2: 11 1 1
    )")});
    // Comes last, since the context must have been added before it is made active.
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine140EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine140
