/*
 * Builds the symbols, strips, pays and contexts that the evaluation controller switches between.
 * The base context can win both triggers; the two bonus contexts have lines alone, on strips
 * without bonus symbols. Strips and NUDGE_STOPS depend on each other and must be changed together.
 */
#include "slots/machines/Machine108/Machine108MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

// The base class is constructed before the members, so the symbols listed here exist by the time
// WILD and C_WILD_POOL look them up by name.
Machine108MathConfig::Machine108MathConfig()
    : StandardMathConfig(R"(
          BLANK WILD H7 L7 BAR1 BAR2 BAR3 N_BONUS* C_BONUS* C_WILD_05X=0.5 C_WILD_1X=1 C_WILD_2X=2 C_WILD_3X=3
          C_WILD_4X=4 C_WILD_5X=5 C_WILD_10X=10 C_WILD_15X=15 C_WILD_20X=20 C_WILD_25X=25 C_WILD_50X=50
      )") {
    auto baseReels = addReels(R"(
        base_reel1  10 | BLANK:7 H7:10 BLANK:5 L7:12 BLANK:7 BAR3:11 BLANK:9 BAR1:15 BLANK:12 C_BONUS:9 BLANK:24
                         N_BONUS:9 BLANK:12 H7:9 BLANK:8 BAR1:15 BLANK:12 WILD:10 WILD:6 WILD:10 BLANK:12 BAR2:20
        base_reel2  16 | BLANK:10 BAR2:12 BLANK:12 C_BONUS:8 BLANK:22 N_BONUS:9 BLANK:11 BAR3:10 BLANK:9 H7:9 BLANK:9
                         BAR1:20 BLANK:20 BAR2:15 BLANK:15 WILD:10 WILD:4 WILD:10 BLANK:14 L7:14 BLANK:14 BAR3:10
        base_reel3  12 | BLANK:8 H7:10 BLANK:9 BAR3:12 BLANK:10 WILD:9 WILD:4 WILD:8 BLANK:11 BAR1:20 BLANK:16
                         C_BONUS:10 BLANK:20 N_BONUS:10 BLANK:16 L7:10 BLANK:11 BAR2:13 BLANK:14 BAR3:12 BLANK:11 L7:12
    )");
    // The wilds keep their places from the base strips: counted from zero, 17 to 19, 15 to 17 and
    // 5 to 7. NUDGE_STOPS names the middle one of each, so a stop added or removed before them
    // would make nudges miss.
    const std::vector<std::string> bonusStrips{
        R"(BLANK:7 H7:10 BLANK:5 L7:12 BLANK:10 BAR3:11 BLANK:11 BAR1:15 BLANK:12 BAR3:9 BLANK:15 L7:9 BLANK:9 H7:9
            BLANK:8 BAR1:15 BLANK:12 WILD:11 WILD:8 WILD:10 BLANK:12 BAR2:20)",
        R"(BLANK:10 BAR2:12 BLANK:12 BAR3:8 BLANK:10 H7:9 BLANK:11 BAR3:10 BLANK:9 H7:9 BLANK:9 BAR1:20 BLANK:20
            BAR2:15 BLANK:15 WILD:11 WILD:6 WILD:10 BLANK:14 L7:14 BLANK:14 BAR3:10)",
        R"(BLANK:8 H7:10 BLANK:9 BAR3:12 BLANK:10 WILD:10 WILD:5 WILD:8 BLANK:11 BAR1:20 BLANK:10 H7:10 BLANK:10
            BAR2:10 BLANK:16 L7:10 BLANK:11 BAR2:13 BLANK:14 BAR3:12 BLANK:11 L7:12)"};
    auto nudgeReels = addReels("n_bonus_reel", {10, 16, 12}, bonusStrips);
    auto creditReels = addReels("c_bonus_reel", {10, 16, 12}, bonusStrips);

    auto linePays = rules(R"(
        WILD     20   all  WILD
        H7       15   all  WILD H7
        L7       10   all  WILD L7
        ANY_7    5    all  WILD H7 L7
        BAR3     3    all  WILD BAR3
        BAR2     2    all  WILD BAR2
        BAR1     1.5  all  WILD BAR1
        ANY_BAR  0.5  all  WILD BAR1 BAR2 BAR3
    )");
    for (SlotRule& rule : linePays) {
        // Prize wilds take the place of WILD in credit bonuses. Without this they would break
        // every line they stand on.
        rule.Symbols.insert(rule.Symbols.end(), C_WILD_POOL.Values.begin(), C_WILD_POOL.Values.end());
    }
    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), linePays);
    // The triggers are worth the least that there is, so that they are shown like wins.
    auto nudgeBonus = addRuleSet(NB_RULE_SET_ID, {createField(3, 3)}, rules("N_BONUS 5e-324 any=3 N_BONUS"));
    auto creditBonus = addRuleSet(CB_RULE_SET_ID, {createField(3, 3)}, rules("C_BONUS 5e-324 any=3 C_BONUS"));

    // Both triggers are rule sets of their own, so one spin can win the two together, which
    // nextGameType turns into the combo bonus.
    addContext({BASE_GAME_CONTEXT_ID, baseReels, {lines, nudgeBonus, creditBonus}, Evaluator::NoSymbolFactor});
    addContext({N_BONUS_GAME_CONTEXT_ID, nudgeReels, {lines}, Evaluator::NoSymbolFactor});
    addContext({C_BONUS_GAME_CONTEXT_ID, creditReels, {lines}, Evaluator::NoSymbolFactor});
    // Matches GameType::Base, with which the evaluation controller starts.
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine108
