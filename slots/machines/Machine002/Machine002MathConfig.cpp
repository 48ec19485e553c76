/*
 * Holds the mathematics of the machine: one set of strips, 25 lines with their pays, and scatter
 * pays over the whole field. A single context serves all paid spins, as the bonus is a board of
 * picks and needs no strips of its own.
 */
#include "slots/machines/Machine002/Machine002MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine002 {

Machine002MathConfig::Machine002MathConfig() : StandardMathConfig("Z B C D A K Q J T N S") {
    auto reels = addReels(R"(
        base_reel_1  11 | Q A Z J K N C A J B T S Q D K N C Z N D Q T S J T S N B
        base_reel_2   2 | A T Z K Q C N A C Q Z D J A T S J Q N D K S N B J K N T
        base_reel_3   2 | K T Z A K S J Q B J N D Q N C T A B J T D K N C T Q S N
        base_reel_4   2 | J A Z T Q N D K T C Q N K B Q N T J S A J C T K B A N D
        base_reel_5  10 | K N Z A Q D T J C N S B A K D N A C Q T B Q J C K J T D
    )");
    // Z is both the wild and a paying symbol: three Z bring 3, while three B bring 1.
    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x3(25), sortRulesByFactorDescending(payTable("Z", R"(
        run   5    4    3    2
        Z     20   6    3    0.2
        B     8    4    1    0.16
        C     4    3.2  0.6  0.12
        D     4    3.2  0.6  0.12
        A     3    1.6  0.4  -
        K     3    1.6  0.4  -
        Q     2    0.8  0.2  -
        J     2    0.8  0.2  -
        T     1.2  0.6  0.12 -
        N     1.2  0.6  0.12 -
    )")));
    // There is no column for two, so a pair of scatters meets no rule.
    auto field = addRuleSet(BONUS_RULE_SET_ID, {createField(5, 3)}, payTable("", R"(
        ways  5    4    3
        S     100  10   2
    )"));
    // One stop for each reel, counted from zero: BONUS takes stop 11 of the first strip, which is
    // S.
    auto gaffs = presets("WILD: 2 2 2 2 2, BONUS: 11 15 5 18 10");
    addContext({0, reels, {lines, field}, Evaluator::NoSymbolFactor, gaffs});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine002
