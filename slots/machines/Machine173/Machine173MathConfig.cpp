/*
 * Fills the tables that the evaluation draws from: four sets of reels, the rules for lines and for
 * the field, and a context for each set of reels. All contexts share the two rule sets, so a medal
 * pays the same in free spins as in the base game.
 */
#include "slots/machines/Machine173/Machine173MathConfig.h"
#include "slots/engine/math/TextTable.h"

namespace Kelvra::Pyxa::Slots::Machine173 {

Machine173MathConfig::Machine173MathConfig() : StandardMathConfig("BL GD SR BR FG=0*") {
    auto baseReels = addReels(R"(
        base_reel_1  2 | BR BL SR BL BR BL SR BL FG BL GD BL FG BL SR BL BR BL SR BL BR BL
        base_reel_2  4 | BR BL FG BL GD BL BR BL GD BL SR BL FG BL BR BL SR BL FG BL SR BL GD BL
        base_reel_3  4 | BR BL BR BL SR BL BR BL BR BL SR BL FG BL BR BL SR BL BR BL GD BL
    )");
    // Eleven pairs of medal and blank make 22 stops, and the middle reel gets one pair more, 24.
    // These are the lengths of the base reels as well.
    const auto addMedalReels = [this](const std::string& id, const std::string& medal) {
        const std::string strip = repeat(medal + " BL ", 11);
        return addReels(id, {2, 4, 4}, {strip, strip + medal + " BL", strip});
    };
    auto goldReels = addMedalReels("gold_reel_", "GD");
    auto silverReels = addMedalReels("silver_reel_", "SR");
    auto bronzeReels = addMedalReels("bronze_reel_", "BR");

    auto lines = addRuleSet(LINE_RULE_SET_ID, createLines_3x3(5), rules(R"(
        GD   10  all  GD
        SR   5   all  SR
        BR   3   all  BR
        ANY  1   all  GD SR BR
    )"));
    // Pays 0, as it is there to find the three FG that start free spins. The medal reels have no
    // FG, so it finds none on them.
    auto field = addRuleSet(FIELD_RULE_SET_ID, {createField(3, 3)}, rules("FG 0 any=3 FG"));

    addContext({BASE_CONTEXT_ID, baseReels, {lines, field}, Evaluator::NoSymbolFactor});
    addContext({GOLD_CONTEXT_ID, goldReels, {lines, field}, Evaluator::NoSymbolFactor});
    addContext({SILVER_CONTEXT_ID, silverReels, {lines, field}, Evaluator::NoSymbolFactor});
    addContext({BRONZE_CONTEXT_ID, bronzeReels, {lines, field}, Evaluator::NoSymbolFactor});
    ActivateContext(BASE_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine173
