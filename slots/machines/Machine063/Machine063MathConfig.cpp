/*
 * Binds symbols, strips, rules and pays into two contexts. Both judge the same field by the same
 * scatter and ways rules, and only their strips differ. Each step needs the results of earlier
 * ones, so strips, field and rule sets come before the contexts, and the base game is activated at
 * the end.
 */
#include "slots/machines/Machine063/Machine063MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine063 {

Machine063MathConfig::Machine063MathConfig()
    : StandardMathConfig(R"(
          S:S-FREE_GAME Z:Z-WILD B:B-Eagle C:C-Lion D:D-Wolf E:E-Deer A:A-Ace K:K-King Q:Q-Queen J:J-Jack T:T-10 N:N-9
      )") {
    // Four offsets from the stop, as many as the field has rows: stopped at 10, a reel shows 9 to
    // 12.
    const std::vector rows{-1, 0, 1, 2};
    auto baseReels = addReels(R"(
        base_reel_1 40 | K J T K D J A C C C K K E C K T E B B B B B E N T A D D J Q K K J Q D D J C C K Q D A N K E A J
                         D T E
        base_reel_2  3 | E K T Z A D J K K Q D T S A N K B B B B K T C A S J T E A N Z D T N K T S C T N C Q N C A N B B
                         B B K
        base_reel_3  3 | E J T Z E A D J C Q J T S A B B B B N Q K C C A S T A J Q N D T C S N T E K T B B B B J A N D T
                         D N Q
        base_reel_4  3 | E K T Z J A N K D Q K T S A K K D T S Q K J J A N S A K C N K T E D N J T D T D E E B B B B E T
                         E N D
        base_reel_5 44 | C Q N D D E T N B B B B T D N A N Q N T D A Q N T K E N Q A D D N A K T E Q A J K T A A Q A E E
                         N A D
    )",
                              rows);
    auto freeReels = addReels(R"(
        fg_reel_1    0 | K J T K D N A C C C K K E C K T E B B B B B B N T A D D J Q K K T Q D D J C C B B B B N K E A J
                         D T E
        fg_reel_2    0 | E K T Z A D J B B B B T S A N K B B B B K T C A S J T E A N Z D T N K T S C T N C Q N C A N B B
                         B B K
        fg_reel_3    0 | E J T Z E A B B B B J T S A B B B B N Q K C C A S T A J Q Z D T C S N T E K T B B B B J A N D Z
                         D N Q
        fg_reel_4    0 | E K T Z J A N K D Q K T S A K K D T S Q K J J A N S A K C B B B B D N J Z D T D E E B B B B E T
                         E N D
        fg_reel_5    0 | C Q N D D E T N B B B B T D N A N Q N T D A Q N T K E N Q A D D N A K T E Q A J K T A A Q A E E
                         N A D
    )",
                              rows);

    auto field = createField(5, 4);
    // On each strip the S are at least six stops apart, so four rows show one at most, and three
    // of them have to come from three different reels. S set closer together would break that.
    auto scatters = addRuleSet(FIELD_RULE_SET_ID, {field}, rules("Sx3 1 any=3 S"));
    // Z needs no row of its own: it is missing on the first reel, so no way can begin with it.
    auto pays = payTable("Z", R"(
        ways  5    4    3     2
        B     4    1    0.4   0.1
        C     3    0.6  0.3   -
        D     2.5  0.5  0.2   -
        E     2.5  0.5  0.2   -
        A     2    0.4  0.1   -
        K     2    0.4  0.1   -
        Q     1.5  0.3  0.1   -
        J     1.5  0.3  0.1   -
        T     1    0.2  0.08  -
        N     1    0.2  0.08  -
    )");
    // Overwrites the second character of the name, which works because the symbols here have one
    // letter. A longer symbol name would lose its second letter.
    for (SlotRule& rule : pays) rule.Name[1] = 'x';  // "Bx5", like the scatters' rule
    auto ways = addRuleSet(WAYS_RULE_SET_ID, {field}, pays, RuleSetMatchType::FIND_ALL_COMBOS);

    addContext({BASE_GAME_CONTEXT_ID, baseReels, {scatters, ways}, Evaluator::NoSymbolFactor});
    addContext({FREE_GAME_CONTEXT_ID, freeReels, {scatters, ways}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine063
