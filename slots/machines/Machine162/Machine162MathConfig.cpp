/*
 * Sets up strips, line and pays of the one-line machine as a single context, and creates the
 * evaluation that runs on them.
 */
#include "slots/machines/Machine162/Machine162MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine162 {

Machine162MathConfig::Machine162MathConfig() : StandardMathConfig("BL X1=1 X2=2 X3=3 X4=4") {
    auto reels = addReels(R"(
        base_reel_1   3 | BL:3 X1:7 BL:4 X2:2 BL:3 X3:3 BL:3 X4:1 BL:4 X1:4 BL:2 X2:5
        base_reel_2   5 | BL:3 X1:7 BL:4 X2:6 BL:3 X3:4 BL:3 X4:1 BL:2 X1:7 BL:2 X2:4
        base_reel_3   7 | BL:3 X1:7 BL:3 X2:4 BL:3 X3:2 BL:3 X4:1 BL:5 X1:4 BL:1 X2:4
    )");
    auto line = addRuleSet(0, createLines_3x3(1), rules("LINE 1 all X1 X2 X3 X4"));
    // Takes the reels and the rule set made above, so it follows them, and has to be added before
    // it is activated. Multiplicative makes X2 X3 X4 pay 2 × 3 × 4 = 24.
    addContext({0, reels, {line}, Evaluator::Multiplicative, presets("X1: 1 1 1, X2: 3 3 3, X3: 5 5 5, X4: 7 7 7")});
    ActivateContext(0);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine162EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine162
