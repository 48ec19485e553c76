/*
 * Builds the tables by which Machine061 is evaluated: five strips and three rule sets for lines,
 * scatters and the board, joined in one context that is made active at the end. The evaluation and
 * game controllers refer to the sets by their ids.
 */
#include "slots/machines/Machine061/Machine061MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine061 {

Machine061MathConfig::Machine061MathConfig() : StandardMathConfig("Z B C D A K Q J T N S") {
    auto reels = addReels(R"(
        base_reel_1  2 | Q A Z J K N C T A J B T S Q D K N C J N T D Q J T S K N T D K Q N S
        base_reel_2  2 | A T Z K Q N C A K S T D J A S J Q C N D K Q N B J A K C N T A S T J
        base_reel_3  2 | K T Z A K S J Q D J N D Q N C T A B J T D K N C T Q S N A B J Q C
        base_reel_4  2 | J A Z T Q D K T C N Q B N J T B Q J D N T S J K C A N D K A B
        base_reel_5  2 | K N Z A Q D T J C A J B A K D Q Z C Q T B Q J C K J T D N K S N T B
    )");
    auto lineRules = sortRulesByCountDescending(payTable("Z", R"(
        run   5    4    3    2
        Z     20   9    4    0.4
        B     10   6    1    0.2
        C     8    5    0.8  0.12
        D     8    5    0.8  0.12
        A     4    2    0.6  -
        K     4    2    0.6  -
        Q     3    0.8  0.4  -
        J     3    0.8  0.4  -
        T     2    0.6  0.2  -
        N     2    0.6  0.2  -
    )"));
    // One line can fit several rules. Z Z Z Z N is four Z at 9 and also five N at 2; sorting by
    // factor puts the 9 first.
    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x3(25), sortRulesByFactorDescending(std::move(lineRules)));
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(5, 3)}, payTable("", R"(
        ways  5    4    3    2
        S     50   15   3    2
    )"));
    // This extra line covers the first and last reel, 0 and 4, over three rows. Its rule pays 0
    // and serves only to mark that the board is due.
    auto bonus = addRuleSet(BONUS_RULE_SET_ID, {createReelsLine("BONUS_LINE", {0, 4}, 3)}, rules("BONUS 0 any=2 Z"));
    auto gaffs = presets("PINATA: 2 2 2 2 2, HOT SAUCE: 12 9 5 21 30");
    addContext({0, reels, {lines, field, bonus}, Evaluator::NoSymbolFactor, gaffs});
    ActivateContext(0);
}

}  // namespace Kelvra::Pyxa::Slots::Machine061
