/*
 * Builds the strips and pay rules of a game with a single context, in which line wins and stars
 * are evaluated side by side.
 */
#include "slots/machines/Machine160/Machine160MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine160 {

Machine160MathConfig::Machine160MathConfig()
    : StandardMathConfig("Z:Wild W:Watermelon G:Grapes P:Plum O:Orange L:Lemon C:Cherry S:Star") {
    auto reels = addReels(R"(
        base_reel_1   1 | Z Z Z C C C L L L G G G O O O L L L W W W S P P P G G G C C C S O O O O C C C L
        base_reel_2  12 | Z Z Z P P P G G G W W W S L L L Z Z Z O O O C C C P P P S W W W W C C C G G G P
        base_reel_3  15 | Z Z Z C C C O O O L L L W W W S C C C L L L G G G O O O S L L L P P P L O O O L
        base_reel_4  33 | Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O S G G G L L L
        base_reel_5   1 | Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O S W W W
    )");

    // Of two rules that pay the same, the one for more symbols comes first.
    auto linePays = sortRulesByCountDescending(payTable("Z", R"(
        run   5    4    3
        Z     20   4    1
        W     4    1.6  0.6
        G     3    1.2  0.4
        P     3    1.2  0.4
        O     2    0.4  0.2
        L     2    0.4  0.2
        C     2    0.4  0.2
    )"));
    // Has to leave equal pays in the order of the first sort. Five W and four Z both pay 4, and
    // the rule for five should stay ahead.
    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x3(25), sortRulesByFactorDescending(linePays));
    // The field takes the place of a line and covers all 5 by 3 cells, so the position of a star
    // does not matter.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(5, 3)}, payTable("", R"(
        any   5    4    3
        S     100  10   2
    )"));
    addContext({BASE_CONTEXT_ID, reels, {lines, field}, Evaluator::NoSymbolFactor});
    // Comes last, as the context must have been added under this id first.
    ActivateContext(BASE_CONTEXT_ID);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine160EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine160
