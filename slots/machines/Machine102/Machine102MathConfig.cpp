/*
 * Holds the strips, pay rules and test positions of the machine. The constructor builds two
 * contexts, base game and bonus game, which share both rule sets and differ in their strips and
 * presets, and then makes the base game the active one.
 */
#include "slots/machines/Machine102/Machine102MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine102 {

Machine102MathConfig::Machine102MathConfig()
    : StandardMathConfig("WILD SEVEN3 SEVEN2 SEVEN1 BAR3 BAR2 BAR1 BLANK BONUS") {
    auto baseReels = addReels(R"(
        base_reel_1   5 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:3
                          SEVEN2:6 BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
        base_reel_2  17 | BLANK:5 BAR2:12 BLANK:8 SEVEN1:7 BLANK:9 SEVEN3:4 BLANK:3 SEVEN2:7 BAR1:1 BLANK:6 WILD:9
                          BLANK:6 BAR3:1 SEVEN2:8 BLANK:5 SEVEN1:3 BLANK:1 BONUS:1 BLANK:1 BAR1:9 BLANK:9 SEVEN3:9
        base_reel_3   5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
                          BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");
    // The first and third strips are those of the base game. The second has four WILD entries
    // instead of one and no BONUS, so free spins cannot win further ones.
    auto freeReels = addReels(R"(
        bonus_reel_1   5 | BLANK:2 BAR1:2 BLANK:1 SEVEN1:1 BLANK:3 SEVEN3:3 BLANK:3 SEVEN2:2 BLANK:2 BAR3:3 BLANK:3
                           SEVEN2:6 BLANK:4 SEVEN3:3 BLANK:4 SEVEN1:7 BLANK:8 BAR2:17 BLANK:7 BAR1:2 BLANK:3 BAR3:10
        bonus_reel_2  17 | BLANK:5 BAR2:10 BLANK:10 WILD:4 BLANK:9 SEVEN3:3 BLANK:8 SEVEN2:2 BAR1:1 BLANK:3 WILD:5
                           BLANK:3 BAR3:1 SEVEN2:8 BLANK:5 WILD:2 BLANK:4 SEVEN1:5 BLANK:9 WILD:9 BLANK:9 SEVEN3:9
        bonus_reel_3   5 | BLANK:16 SEVEN2:5 BLANK:5 SEVEN1:1 BLANK:1 SEVEN3:1 BLANK:1 SEVEN2:1 BLANK:1 BAR1:5 BLANK:5
                           BAR3:4 BLANK:5 BAR1:6 BLANK:3 SEVEN3:3 BLANK:3 BAR1:7 BLANK:7 SEVEN1:7 BLANK:16 BAR2:16
    )");

    // WILD is in every row, so BAR1 WILD BAR3 is an ANYBAR. A SEVEN3 win of 30 becomes 150 in the
    // fifth free spin.
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        SEVEN3    30  all  WILD SEVEN3
        SEVEN2    20  all  WILD SEVEN2
        SEVEN1    15  all  WILD SEVEN1
        BAR3      10  all  WILD BAR3
        BAR2      6   all  WILD BAR2
        BAR1      2   all  WILD BAR1
        ANYSEVEN  3   all  WILD SEVEN3 SEVEN2 SEVEN1
        ANYBAR    1   all  WILD BAR3 BAR2 BAR1
    )"));
    // Pays 0, for it is there as the trigger: the game controller names it as its TriggerRuleSet.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("BONUS 0 any=1 BONUS"));

    // Presets count strip entries from 0, whatever number follows the colon: in BONUS: 5 17 5
    // entry 17 of the second strip is BONUS.
    addContext({BASE_GAME_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor, presets(R"(
        BONUS: 5 17 5, SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 3 3 3, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9
        ANYSEVEN: 3 7 5, ANYBAR: 1 1 11
    )")});
    // SEVEN1 needs 17 on the second reel here, since entry 3 of that strip is a WILD in free
    // spins.
    addContext({BONUS_GAME_CONTEXT_ID, freeReels, {lines, field}, Evaluator::NoSymbolFactor, presets(R"(
        SEVEN3: 5 5 5, SEVEN2: 7 7 7, SEVEN1: 3 17 3, BAR3: 9 12 11, BAR2: 17 1 21, BAR1: 1 8 9, ANYSEVEN: 3 7 5
        ANYBAR: 1 1 11
    )")});
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine102
