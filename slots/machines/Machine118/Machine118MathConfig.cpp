/*
 * Holds the strips and pay rules of the machine in two contexts, one for the base game and one for
 * free spins. Both share the rules of the line, but each has its own strips and its own rules for
 * the whole field. The field rules pay 0 and serve to recognise symbols, while the evaluation
 * controller works out free spins and reel prizes.
 */
#include "slots/machines/Machine118/Machine118MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine118 {

Machine118MathConfig::Machine118MathConfig()
    : StandardMathConfig("H7 DUPGRADE* UPGRADE* WILD BAR3 BAR2 BAR1 BONUS BLANK") {
    auto baseReels = addReels(R"(
        base_reel_1    5 | BLANK:8 H7:14 BLANK:5 BAR2:12 BLANK:9 WILD:22 BLANK:9 BAR1:12 BLANK:5 BAR3:8 BLANK:4 BAR1:13
                           BLANK:8 H7:15 BLANK:6 BAR2:10 BLANK:20 BONUS:20 BLANK:20 BAR3:6 BLANK:10 WILD:20
        base_reel_2   11 | BLANK:5 BAR1:15 BLANK:10 BONUS:11 BLANK:10 BAR3:8 BLANK:10 WILD:35 BLANK:10 H7:15 BLANK:7
                           BONUS:7 BLANK:7 BAR2:12 BLANK:4 BAR3:8 BLANK:8 H7:15 BLANK:8 BAR1:15 BLANK:4 BAR2:10
        base_reel_3    3 | BLANK:6 BAR2:22 BLANK:10 WILD:12 BLANK:10 BAR1:22 BLANK:5 BAR3:15 BLANK:6 H7:8 BLANK:10
                           WILD:25 BLANK:5 BAR3:15 BLANK:20 BONUS:20 BLANK:20 BAR1:23 BLANK:8 WILD:12 BLANK:10 H7:8
    )");
    // The upgrades stand on these strips alone, and BONUS is missing, so no free spins are won
    // here.
    auto freeReels = addReels(R"(
        bonus_reel_1   0 | BLANK:8 H7:16 BLANK:5 BAR2:12 BLANK:10 WILD:15 BLANK:1 DUPGRADE:2 BLANK:1 BAR3:5 BLANK:6
                           BAR1:15 BLANK:8 H7:15 BLANK:8 BAR2:12 BLANK:3 UPGRADE:5 BLANK:3 BAR3:6 BLANK:8 WILD:15
        bonus_reel_2   0 | BLANK:5 BAR1:16 BLANK:3 UPGRADE:5 BLANK:3 BAR3:7 BLANK:10 WILD:25 BLANK:10 H7:15 BLANK:1
                           DUPGRADE:3 BLANK:1 BAR2:12 BLANK:4 BAR3:8 BLANK:6 H7:15 BLANK:6 BAR1:18 BLANK:5 BAR2:12
        bonus_reel_3   0 | BLANK:8 BAR2:20 BLANK:10 WILD:12 BLANK:10 BAR1:15 BLANK:6 BAR3:20 BLANK:8 H7:10 BLANK:10
                           WILD:25 BLANK:6 BAR3:10 BLANK:3 UPGRADE:5 BLANK:3 BAR1:15 BLANK:1 DUPGRADE:4 BLANK:1 H7:10
    )");

    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(1), rules(R"(
        H7       25  all  H7 WILD
        BAR3     5   all  BAR3 WILD
        BAR2     3   all  BAR2 WILD
        BAR1     2   all  BAR1 WILD
        BAR_ANY  1   all  BAR1 BAR2 BAR3 WILD
    )"));
    const Line field = createField(3, 3);
    // The evaluation controller asks for this rule by its name to start the free spins, so the
    // name has to be the same in both places.
    auto baseField = addRuleSet(FIELD_RULE_SET_ID, {field}, rules("BONUSx3 0 any=3 BONUS"));
    // Has the same id as the base field, but each context holds just one of the two.
    auto freeField = addRuleSet(FIELD_RULE_SET_ID, {field}, rules(R"(
        UPGRADE3   0  any=3  UPGRADE
        UPGRADE2   0  any=2  UPGRADE
        UPGRADE1   0  any=1  UPGRADE
        DUPGRADE3  0  any=3  DUPGRADE
        DUPGRADE2  0  any=2  DUPGRADE
        DUPGRADE1  0  any=1  DUPGRADE
    )"));

    addContext({BASE_GAME_CONTEXT_ID, baseReels, {lines, baseField}, Evaluator::NoSymbolFactor});
    addContext({BONUS_GAME_CONTEXT_ID, freeReels, {lines, freeField}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine118
