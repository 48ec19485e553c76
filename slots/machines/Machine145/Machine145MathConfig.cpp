/*
 * Prepares the strips, the prices of the one line and a list of near misses for the teaser
 * evaluation. The symbols carry the factors 7, 3 and 2, which the multiplicative evaluator applies
 * to a win. The near misses are plain stop numbers, so they have to be kept in step with the
 * strips by hand.
 */
#include "slots/machines/Machine145/Machine145MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine145 {

Machine145MathConfig::Machine145MathConfig()
    : StandardMathConfig("BLANK WILD7X=7 WILD3X=3 WILD2X=2 H7 M7 L7 N7 O7"),
      // Two high sevens and a blank, with a wild just above or below it.
      TeaserStops(3, 0.1, R"(
          10 10 9, 10 10 15, 10 21 10, 10 13 10, 15 10 10, 9 10 10
          20 20 9, 20 20 15, 20 21 20, 20 13 20, 15 20 20, 9 20 20
      )") {
    auto reels = addReels(R"(
        base_reel_1   8 | H7:15 BLANK:15 N7:20 BLANK:10 M7:20 BLANK:10 L7:20 BLANK:30 WILD2X:10 BLANK:30 H7:20
                          BLANK:10 O7:50 BLANK:30 WILD3X:9 BLANK:30 N7:20 BLANK:10 L7:20 BLANK:10 M7:15 BLANK:20
        base_reel_2   0 | WILD7X:5 BLANK:30 N7:20 BLANK:5 M7:15 BLANK:5 L7:20 BLANK:30 WILD2X:9 BLANK:30 H7:25
                          BLANK:10 O7:50 BLANK:30 WILD3X:8 BLANK:25 N7:25 BLANK:5 L7:15 BLANK:5 M7:20 BLANK:35
        base_reel_3  14 | H7:13 BLANK:20 N7:25 BLANK:10 M7:15 BLANK:10 L7:20 BLANK:35 WILD2X:9 BLANK:30 H7:12 BLANK:10
                          O7:50 BLANK:30 WILD3X:8 BLANK:30 N7:20 BLANK:10 L7:20 BLANK:10 M7:15 BLANK:10
    )");
    // Defined ahead of the rules, which use the group like a symbol.
    addGroup("WILDS", "WILD7X WILD3X WILD2X");
    // H7 M7 WILD3X has no seven in common, so it counts as ANY_7 and pays 1 times 3.
    auto line = addRuleSet(0, createLines_3x3(1), rules(R"(
        WILD    10  all    WILDS
        H7      20  all    H7 WILDS
        M7      15  all    M7 WILDS
        L7      10  all    L7 WILDS
        N7       7  all    N7 WILDS
        O7       4  all    O7 WILDS
        ANY_7    1  all    H7 M7 L7 N7 O7 WILDS
        2_WILD   2  any=2  WILDS
        1_WILD   1  any=1  WILDS
    )"));
    addContext({0, reels, {line}, Evaluator::Multiplicative});
    ActivateContext(0);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine145EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine145
