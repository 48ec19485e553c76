/*
 * Builds the strips, pay tables and contexts of the game and switches between them from spin to
 * spin. A context joins a set of reels to the rules evaluated on it: one serves the base game and
 * five serve the free spins, one for each possible wild reel. All six share the same two rule
 * sets. In the bonus game the evaluation controller draws a context before the inherited
 * preparation runs.
 */
#include "slots/machines/Machine135/Machine135MathConfig.h"

#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine135 {

// The symbols must go to the base class, since the members Z and S look them up before this body
// runs.
Machine135MathConfig::Machine135MathConfig()
    : StandardMathConfig("Z:Wild W:Watermelon G:Grapes P:Plum O:Orange L:Lemon C:Cherry S:Star") {
    auto baseReels = addReels(R"(
        base_reel_1  29 | Z Z Z C C C L L L G G G O O O L L L W W W S P P P G G G W W W S O O O O C C C L
        base_reel_2   1 | Z Z Z P P P G G G W W W S L L L Z Z Z O O O C C C P P P S W W W W C C C G G G P
        base_reel_3   1 | Z Z Z C C C O O O L L L W W W S C C C L L L G G G O O O S L L L P P P L O O O L
        base_reel_4   1 | Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O S G G G L L L
        base_reel_5  38 | Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O S W W W
    )");
    // The base strips with a fruit in place of each S. Without stars, the free spins cannot win
    // further ones.
    const std::vector<std::string> starless{
        "Z Z Z C C C L L L G G G O O O L L L W W W P P P P G G G W W W C O O O O C C C L",
        "Z Z Z P P P G G G W W W L L L L Z Z Z O O O C C C P P P P W W W W C C C G G G P",
        "Z Z Z C C C O O O L L L W W W W C C C L L L G G G O O O O L L L P P P L O O O L",
        "Z Z Z G G G L L L P P P C C C O O O W W W L L L P P P C C C O O O G G G G L L L",
        "Z Z Z W W W L L L P P P C C C G G G O O O G G G L L L P P P C C C O O O W W W W",
    };

    // Of two rules that pay the same, the one for more symbols comes first.
    auto linePays = sortRulesByCountDescending(payTable("Z", R"(
        run   5     4     3
        Z     4     3     0.6
        W     3     1     0.4
        G     2     0.8   0.2
        P     2     0.8   0.2
        O     1     0.4   0.12
        L     0.8   0.32  0.12
        C     0.8   0.32  0.12
    )"));
    // Sorting by factor comes last and decides first: four Z at 3 stand before five L at 0.8.
    // Among equal factors the earlier sort by count must survive, so five L stand before four G,
    // both at 0.8.
    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_5x3(25), sortRulesByFactorDescending(linePays));
    // The whole window of 5 by 3 counts as one field, so stars need no line.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(5, 3)}, payTable("", R"(
        any   5    4    3
        S     20   5    2
    )"));

    addContext({BASE_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor, presets(R"(
        STARx3: 21 12 16 7 19, STARx4: 21 12 16 33 19, STARx5: 21 12 16 33 35, WILDx3: 1 1 1 17 16
        WILDx4: 1 1 1 1 16, WILDx5: 1 1 1 1 1, WATERMELONx3: 19 10 13 10 13, WATERMELONx4: 19 10 13 19 13
        WATERMELONx5: 19 10 13 19 4, GRAPESx3: 10 7 23 7 10, GRAPESx4: 10 7 23 4 10, GRAPESx5: 10 7 23 7 22
        PLUMx3: 23 4 33 7 4, PLUMx4: 23 4 33 10 4, PLUMx5: 23 4 33 10 10, ORANGEx3: 13 20 26 4 4
        ORANGEx4: 13 20 26 16 4, ORANGEx5: 13 20 26 16 19, LEMONx3: 16 14 20 16 22, LEMONx4: 16 14 20 7 22
        LEMONx5: 16 14 20 7 7, CHERRYx3: 4 23 17 7 19, CHERRYx4: 4 23 17 13 19, CHERRYx5: 4 23 17 13 13
    )")});
    // The index runs from 0, but names and contexts start at 1: for index 2, reel 3 is wild in
    // context 3. This matches the numbers 1 to 5 in WILD_REELS, which are used as context ids
    // directly.
    for (int wildReel = 0; wildReel < 5; wildReel++) {
        // A fresh copy in each round keeps the wild reel of one context out of the next.
        std::vector<std::string> strips = starless;
        // Forty Z give the wild strip the same length as the others.
        strips[static_cast<std::size_t>(wildReel)] = repeat("Z ", 40);
        auto reels = addReels("WILD_" + std::to_string(wildReel + 1) + "_REEL_", {0, 0, 0, 0, 0}, strips);
        addContext({BONUS_1_CONTEXT_ID + wildReel, reels, {lines, field}, Evaluator::NoSymbolFactor});
    }
    ActivateContext(BASE_CONTEXT_ID);
}

void Machine135EvaluationController::preEvaluate(FreeSpinsEvaluationData& data) {
    if (CurrentGameState == GameEvaluationState::BONUS_GAME) {
        // Drawn anew whenever a bonus spin is prepared, with weights 25, 30, 30, 10 and 5 out of
        // 100. It has to precede the inherited call, which then already finds the drawn context
        // active.
        MathConfig.ActivateContext(static_cast<int>(getWeightedValue(MathConfig.WILD_REELS)));
    }
    FreeSpinsEvaluationController::preEvaluate(data);
}

void Machine135EvaluationController::postEvaluate(FreeSpinsEvaluationData& data) {
    // Only the base strips contain S, so three of them can gather in the base game alone.
    data.anticipateThird(MathConfig.S);
    FreeSpinsEvaluationController::postEvaluate(data);
}

std::unique_ptr<EvaluationController> createEvaluation() {
    return std::make_unique<Machine135EvaluationController>();
}

}  // namespace Kelvra::Pyxa::Slots::Machine135
