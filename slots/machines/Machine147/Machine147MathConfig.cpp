/*
 * Builds all the math of the game in one constructor: strips and rule sets are registered first,
 * and what they return is then tied together in two contexts. Both contexts share the line rules,
 * the field rule and the presets, so only their strips differ. The base context is the active one
 * at the end.
 */
#include "slots/machines/Machine147/Machine147MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine147 {

Machine147MathConfig::Machine147MathConfig() : StandardMathConfig("Z B C D E A K Q J T N S") {
    const auto baseStrips = R"(
        base_reel_1  10 | Z Z Z Z A B T K N E T K A C K T E E N T A Q D N T A N K K A N D D N J
        base_reel_2   1 | Z Z Z Z E J T K N D Q J T S Q B J D T N Q J C T A N N Q J C T S Q J N
        base_reel_3  11 | Z Z Z Z D J E Q T J S A J D D Q E C J S Q J N A E B J S Q A J B E J K
        base_reel_4   1 | Z Z Z Z E E T N C J S A N Q J C B T C K N Q J C B Q E S Q N Q J D C A
        base_reel_5  15 | Z Z Z Z C Q N B N N B J D N K E Q N T D K N Q J C Q N J C C N Q A D A
    )";
    const auto freeStrips = R"(
        bonus_reel_1 10 | Z Z Z Z A B T K N E T K A C K T E E N T A Q D Z Z Z Z K K A N D D N J
        bonus_reel_2  1 | Z Z Z Z E J T K N D Q J T S Q B J D Z Z Z Z C T A N N Q J C T S Q J N
        bonus_reel_3 11 | Z Z Z Z D J E Q T J S A J D D Q E C J S Q J N A E B J S Q A J B E J K
        bonus_reel_4  1 | Z Z Z Z Z E T N C J S A N Q J C B T C K Z Z Z Z B Q E S Q N Q J D C A
        bonus_reel_5 15 | Z Z Z Z C Q N B N N B J D N K E Q N T D K N Q J C Q N J C C N Q A D A
    )";
    // The four rows are offsets from the stop, so the stop itself is the second row. Stop 1 shows
    // places 0 to 3, which are Z on each strip, and that is how 20xWILD fills the window.
    auto baseReels = addReels(baseStrips, {-1, 0, 1, 2});
    auto freeReels = addReels(freeStrips, {-1, 0, 1, 2});

    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x4(50), sortRulesByFactorDescending(payTable("Z", R"(
        run   5    4    3
        Z     10   1.5  0.4
        B     3    0.6  0.3
        C     3    0.6  0.3
        D     2    0.5  0.2
        E     2    0.5  0.2
        A     1.5  0.4  0.1
        K     1.5  0.4  0.1
        Q     1    0.3  0.1
        J     1    0.3  0.1
        T     1    0.2  0.06
        N     1    0.2  0.06
    )")));
    // Counts S in the whole 5 by 4 field, not on lines. Its factor is 0, so it pays nothing itself
    // and serves as the trigger of the free spins.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(5, 4)}, rules("S_3 0 any>=3 S"));

    // Each number is a place on its strip, counted from 0: 3xFG stops reels 2, 3 and 4 at 13, 19
    // and 27, where S stands.
    auto gaffs = presets(R"(
        3xFG: 13 13 19 27 16, 20xWILD: 1 1 1 1 1, 5xCUB: 5 15 25 16 10, 5xEAGLE: 13 29 17 15 24, 5xDEER: 31 9 13 32 33
        5xFOREST: 9 4 6 26 15, 5xACE: 12 24 11 11 32, 5xKING: 14 7 34 19 20, 5xQEEN: 21 20 20 21 22
        5xJACK: 34 28 9 9 11, 5xTEN: 6 6 8 6 18, 5xNINE: 8 8 22 7 6
    )");
    addContext({BASE_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor, gaffs});
    addContext({FG_CONTEXT_ID, freeReels, {lines, field}, Evaluator::NoSymbolFactor, gaffs});
    ActivateContext(BASE_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine147
