/*
 * Holds the mathematics of the machine: two sets of strips, the pays on lines and for scatters,
 * and the rules that trigger free games and suspense. They are bundled into two contexts, one for
 * paid games and one for free games, which share the trigger and anticipation rules but differ in
 * strips and pays. The paid context is the active one at the start.
 */
#include "slots/machines/Machine001/Machine001MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

Machine001MathConfig::Machine001MathConfig() : StandardMathConfig("Z B C D E A K Q J T N S") {
    auto baseReels = addReels(R"(
        base_reel_1  14 | E J B E K D N A B Q N E K Q S C T D N C A D T K C T J S
        base_reel_2   7 | T N Z T N D T B C J A E J C Q B A Q D K J C K S Q E K S
        base_reel_3   8 | A Q D B T C N Q B J T C J E K T D N S A D J E K B S E
        base_reel_4  11 | T N Z T N S A E K D J B Q J C A Q E K B K D J E A C Q D C
        base_reel_5  19 | A Q D J T C Q N E J K C N J E A D K T S A T E N K C A Q B
    )");
    // Here the second and fourth strips hold four Z each, against one each on the base strips.
    auto freeReels = addReels(R"(
        bonus_reel_1 14 | E J Q E K D N A B Q N E K Q S J T D N C A D T K C T J S
        bonus_reel_2  7 | T N Z T N Z T N Z T N Z T N B A Q D A J C N K S Q E K S
        bonus_reel_3  8 | A Q B A T C N Q B J T C N E K T D N S A D J E K B S E
        bonus_reel_4 11 | T N Z T N Z T N Z T N Z T N C A Q E S B K D J E A C Q D C
        bonus_reel_5 19 | A Q D J T C Q N E J K C N J E A D K T S A T E N K C A Q B
    )");

    auto lines = createLines_5x3(25);
    // Z is passed as the wild and has no row of its own. Sorting puts the best pays first, so five
    // B at 20 come before five C at 12.
    auto linePays = sortRulesByFactorDescending(payTable("Z", R"(
        run   5    4    3     2
        B     20   4    1.2   0.2
        C     12   2    0.8   0.12
        D     8    1.2  0.6   0.08
        E     8    1.2  0.6   0.08
        A     4    1    0.4   -
        K     4    1    0.4   -
        Q     3    0.8  0.32  -
        J     3    0.8  0.32  -
        T     2    0.6  0.2   -
        N     2    0.6  0.2   -
    )"));
    // Scatters count in all 15 cells, so their rules get the whole field instead of lines.
    auto field = createField(5, 3);
    auto scatterPays = payTable("", R"(
        ways  5    4    3     2
        S     50   10   3     2
    )");
    auto bgLine = addRuleSet(BgLine, lines, linePays);
    auto bgScatter = addRuleSet(BgScatter, {field}, scatterPays);
    // Free games use the same table times two: four C pay 4 instead of 2, and three scatters 6
    // instead of 3.
    auto fgLine = addRuleSet(FgLine, lines, multiplyRules(linePays, 2));
    auto fgScatter = addRuleSet(FgScatter, {field}, multiplyRules(scatterPays, 2));
    // The factor is 0 because the scatter pay table already pays for these symbols; the rules only
    // tell that free games are won.
    auto trigger = addRuleSet(BonusTrigger, {field}, rules(R"(
        S_5_FG  0  ways=5  S
        S_4_FG  0  ways=4  S
        S_3_FG  0  ways=3  S
    )"));
    // Begins at two scatters, one fewer than the trigger, so that suspense can build before the
    // third reel stops.
    auto anticipation = addRuleSet(Anticipation, {field}, rules(R"(
        S_5_FG  0  ways=5  S
        S_4_FG  0  ways=4  S
        S_3_FG  0  ways=3  S
        S_2_FG  0  ways=2  S
    )"));

    // The trigger stands in both contexts, so three scatters are found in free games too.
    addContext({BG_CONTEXT_ID, baseReels, {bgLine, bgScatter, trigger, anticipation}, Evaluator::NoSymbolFactor});
    addContext({FG_CONTEXT_ID, freeReels, {fgLine, fgScatter, trigger, anticipation}, Evaluator::NoSymbolFactor});
    ActivateContext(BG_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine001
