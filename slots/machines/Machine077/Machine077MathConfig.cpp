/*
 * Sets up the reels, rules and contexts from text tables. Symbols come first, since the strips and
 * rules use their short forms; then follow reels, field and rule sets, and the two contexts tie
 * them together. Base and free games share the rules and differ in their reels.
 */
#include "slots/machines/Machine077/Machine077MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine077 {

Machine077MathConfig::Machine077MathConfig()
    : StandardMathConfig(R"(
          P1:PIC1 P2:PIC2 P3:PIC3 P4:PIC4 P5:PIC5 A K Q J T:TEN S:SCATTER W:WILD W2:WILD2X=2* W3:WILD3X=3*
      )") {
    const std::vector rows{-1, 0, 1, 2};
    // Wilds stand on the second and third reels alone, so a way has to begin with the symbol
    // itself.
    auto baseReels = addReels(R"(
        base_reel_1 33 | K A A P5 S J P2 T P1 P1 J P3 P3 Q J P2 K A Q J S K T Q P5 J P5 T Q P4 P4 K A S J P4 P4 K Q Q S
                         T T J P3 P3 J K P4 A P2 T P3 K T K P5 P5 K J K S Q J K Q P1 Q P1 P1 Q P2 P2 Q A J A P4 Q P5 J
                         P5 P2
        base_reel_2 57 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T Q J Q P3 P3 T S Q A T T A P5 P4 T T P4 Q J
                         Q Q J S T P4 P4 S Q Q W K T A A P1 P1 J P1 P3 P2 P2 A K K P4 T T J
        base_reel_3 55 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T J K A A Q P4 P4 T P2 P2 P1 K P1 P1
                         P5 Q P1 P1 P4 P1 J P5 P5 S A Q K S A P4 P4 Q W P3 K J P1 P1 P2 S P3 P2 P2 P4 T A P3 P3 K Q K Q
                         J P5 P4 P3 P3 Q K P2 A P5 P5 T P3 P1 P1 P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )",
                              rows);
    // P1 stands in more places here than in the base game: 9 instead of 5 on the first reel and 6
    // instead of 3 on the second.
    auto freeReels = addReels(R"(
        fg_reel_1    0 | K A A P5 S J P1 T P1 P1 J P3 P3 Q J P2 K A Q J S K T Q P5 J P5 T Q P4 P4 K A S J P4 P4 K Q Q S
                         T T J P3 P3 P1 P1 P4 P1 P2 T P3 K T K P5 P5 K J K S Q J K Q P1 Q P1 P1 Q P2 P2 P2 A J A P4 Q P5
                         J P5 P2
        fg_reel_2    0 | Q P3 A J P2 T T J P5 Q A T S J P2 P2 T T P5 J P5 K T W2 J Q P3 P3 T S Q P1 P1 T P1 P5 P4 T T P4
                         Q J Q Q J S T P4 P4 S Q Q W3 K T A A P1 P1 P1 A P3 P2 P2 A K K P4 T T J
        fg_reel_3    0 | P4 P4 A P3 P3 P5 P5 J P2 P2 K T P5 K K P4 P3 J P3 K A A T T J K A A Q P4 P4 T W2 P2 P1 K P1 P1
                         P5 Q P1 P1 P4 P1 J P5 P5 S A Q K S A P4 P4 Q W3 P3 K J P1 P1 P2 S P3 P2 P2 P4 T A P3 P3 K Q K Q
                         J P5 P4 P3 P3 Q K P2 A P5 P5 T P3 P1 P1 P5 P5 P2 P2 A P2 J P5 P5 S A P3 T P5 A
    )",
                              rows);

    auto field = createField(3, 4);
    addGroup("WILDS", "W W2 W3");
    auto ways = addRuleSet(WAYS_RULE_SET_ID, {field}, rules(R"(
        PIC1_3  4    ways=3  WILDS P1
        PIC1_2  0.5  ways=2  WILDS P1
        PIC2    3    ways=3  WILDS P2
        PIC3    2    ways=3  WILDS P3
        PIC4    1.5  ways=3  WILDS P4
        PIC5    1.5  ways=3  WILDS P5
        A       1    ways=3  WILDS A
        K       1    ways=3  WILDS K
        Q       0.4  ways=3  WILDS Q
        J       0.4  ways=3  WILDS J
        10      0.2  ways=3  WILDS T
    )"),
                           RuleSetMatchType::FIND_ALL_COMBOS);
    auto scatters = addRuleSet(FIELD_RULE_SET_ID, {field}, rules("SCATTER x3  2  any=3  S"));
    // These pay 0 and serve as signals that getFreeSpinsCount finds by name; the prize for three
    // scatters comes from the rule set above. Two scatters win no spins in the base game.
    auto bonus = addRuleSet(BONUS_RULE_SET_ID, {field}, rules(R"(
        SCATTER x3 FS  0  any=3  S
        SCATTER x2 FS  0  any=2  S
    )"));

    // Stops count from 0. MEGA WIN puts the first reel at 67, where rows -1 to 2 show places 66 to
    // 69: P1 Q P1 P1. The other reels show three P1 each as well, which makes 3 x 3 x 3 = 27 ways
    // of PIC1_3.
    addContext({BASE_GAME_CONTEXT_ID, baseReels, {ways, scatters, bonus}, Evaluator::NoSymbolFactor, presets(R"(
        FREE SPINS: 4 12 51, MEGA WIN: 67 58 35, SUPER WIN: 67 59 36, BIG WIN: 69 60 36
    )")});
    addContext({FREE_GAME_CONTEXT_ID, freeReels, {ways, scatters, bonus}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine077
