/*
 * Builds two contexts from shared strips and one set of line rules: the base game, and free spins
 * with a middle reel full of wilds. The outer strips are written once and joined with a different
 * middle strip for each context. Only the base context also looks for the wild that starts free
 * spins.
 */
#include "slots/machines/Machine144/Machine144MathConfig.h"
#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine144 {

Machine144MathConfig::Machine144MathConfig() : StandardMathConfig("BLANK W1 S3 S2 S1 GS RS BS") {
    const std::string first = R"(
        reel_1  3 | BLANK:2 BS:2 BLANK:1 S1:1 BLANK:3 S3:3 BLANK:3 S2:2 BLANK:2 GS:3 BLANK:3 S2:6 BLANK:4 S3:3 BLANK:4
                    S1:7 BLANK:8 RS:17 BLANK:7 BS:2 BLANK:3 GS:10
    )";
    const std::string last = R"(
        reel_3  3 | BLANK:16 S2:5 BLANK:5 S1:1 BLANK:1 S3:1 BLANK:1 S2:1 BLANK:1 BS:5 BLANK:5 GS:4 BLANK:5 BS:6 BLANK:3
                    S3:3 BLANK:3 BS:7 BLANK:7 S1:7 BLANK:16 RS:16
    )";
    // The order of the joined texts is the order of the reels, so the middle strip has to stand
    // between the other two.
    auto baseReels = addReels(first + R"(
        reel_2  10 | BLANK:8 RS:15 BLANK:9 S1:2 BLANK:3 S3:2 BLANK:2 S2:3 BS:1 BLANK:1 W1:1 BLANK:1 GS:1 S2:7 BLANK:3
                     S1:3 BLANK:3 S1:3 BLANK:9 BS:8 BLANK:9 S3:8
    )" + last);
    // The 22 wilds match the 22 stops of reel_2, so every stop there has a counterpart here.
    auto freeReels = addReels(first + "bonus_reel_2 10 | " + repeat("W1 ", 22) + last);

    auto lines = addRuleSet(LINES_RULE_SET_ID, createLines_3x3(5), rules(R"(
        LINE_RULE_777        30  all  W1 S3
        LINE_RULE_77         20  all  W1 S2
        LINE_RULE_7          15  all  W1 S1
        LINE_RULE_GOLD_STAR  10  all  W1 GS
        LINE_RULE_RED_STAR   6   all  W1 RS
        LINE_RULE_BLUE_STAR  2   all  W1 BS
        LINE_RULE_ANY_SEVEN  3   all  W1 S3 S2 S1
        LINE_RULE_ANY_STAR   1   all  W1 GS RS BS
    )"));
    // Pays 0, as it only detects the wild in the window.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("FIELD_RULE_WILD 0 any>=1 W1"));

    addContext({BASE_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor});
    // The field rules are left out, because the wild reel would trigger them on every free spin.
    addContext({BONUS_CONTEXT_ID, freeReels, {lines}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine144EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine144
