/*
 * Builds the strips, the rules and the wheel of a three-reel machine that has one context for each
 * colour. The constructor fills the two templates above it once for each colour, with the letter
 * of its sevens and its pays. The bonus and respin rules are added once and shared by all three
 * contexts.
 */
#include "slots/machines/Machine100/Machine100MathConfig.h"

#include "engine/base/Format.h"

namespace Kelvra::Pyxa::Slots::Machine100 {
namespace {

// The same for each colour, but for the letter of its sevens and what they pay.
constexpr std::string_view coloredReels = R"(
    {0}_reel_1   9 | BLANK:15 SEVD_{1}:15 BLANK:15 SEVB_{1}:15 BLANK:15 SEVD_{1}:15 BLANK:15 SEVC_{1}:15 BLANK:10
                     SEVA_{1}:15 BLANK:20 SPIN:30 SPIN:30 SPIN:30 BLANK:20 SEVA_{1}:10 BLANK:15 SEVE_{1}:20 BLANK:10
                     SEVA_{1}:10 BLANK:10 SEVB_{1}:15
    {0}_reel_2   1 | BLANK:10 WILD3X:15 BLANK:10 SEVA_{1}:10 BLANK:15 WILD:15 BLANK:15 SEVA_{1}:10 BLANK:10
                     SEVB_{1}:15 BLANK:10 SEVD_{1}:10 BLANK:30 SPIN:30 BLANK:30 SEVD_{1}:10 BLANK:15 SEVE_{1}:15
                     BLANK:10 SEVC_{1}:10 BLANK:15 SEVA_{1}:10
    {0}_reel_3   3 | BLANK:20 SEVD_{1}:15 BLANK:10 SEVA_{1}:15 BLANK:15 SEVE_{1}:10 BLANK:15 SPIN:15 BLANK:15
                     SEVC_{1}:15 BLANK:15 SEVE_{1}:15 BLANK:15 SPIN:15 BLANK:15 SEVE_{1}:15 BLANK:15 SEVB_{1}:20
                     BLANK:20 SEVD_{1}:10 BLANK:10 SEVB_{1}:10
)";
// {0} is the letter and {1} to {6} are the pays from SEVA down to ANY7. Three SEVA_B fit the first
// row and ANY7_B too, which has the lowest pay; SEVA_B SEVC_B SEVA_B fit ANY7_B alone.
constexpr std::string_view coloredSevens = R"(
    SEVA_{0}  {1}  all  SEVA_{0} WILDS
    SEVB_{0}  {2}  all  SEVB_{0} WILDS
    SEVC_{0}  {3}  all  SEVC_{0} WILDS
    SEVD_{0}  {4}  all  SEVD_{0} WILDS
    SEVE_{0}  {5}  all  SEVE_{0} WILDS
    ANY7_{0}  {6}  all  SEVA_{0} SEVB_{0} SEVC_{0} SEVD_{0} SEVE_{0} WILDS
)";

}  // namespace

// The base class is constructed before the members, so the symbols are known by the time WHEEL and
// the constants in the header look them up by name.
Machine100MathConfig::Machine100MathConfig()
    : StandardMathConfig(R"(
          BLANK SPIN WILD WILD3X=3
          SEVA_R SEVB_R SEVC_R SEVD_R SEVE_R SEVA_G SEVB_G SEVC_G SEVD_G SEVE_G SEVA_B SEVB_B SEVC_B SEVD_B SEVE_B
          CREDIT_5=5 CREDIT_10=10 CREDIT_15=15 CREDIT_25=25 CREDIT_50=50 CREDIT_100=100 CREDIT_500=500
          FREE_8=8* FREE_10=10* FREE_12=12* GOLD_10=10*
      )"),
      WHEEL(weightedSymbols(R"(
          CREDIT_100:10 CREDIT_5:75 FREE_12:50 CREDIT_15:50 CREDIT_25:20 CREDIT_5:75
          GOLD_10:25 CREDIT_25:20 CREDIT_5:60 CREDIT_500:2 CREDIT_10:45 CREDIT_25:20
          FREE_8:125 CREDIT_25:20 CREDIT_10:45 CREDIT_50:20 FREE_10:100 CREDIT_25:20
      )")) {
    addGroup("WILDS", "WILD WILD3X");
    const auto lines = createLines_3x3(5);
    // Pays nothing by itself; a match is what turns the wheel. WILDS are not listed, so a wild
    // can't stand in for a SPIN.
    auto bonus = addRuleSet(BONUS_RULE_SET_ID, lines, rules("SPIN 0 all SPIN"));
    // postEvaluate tells these two apart by name: 3_SPIN is worth 8 free spins, the other 2.
    auto respin = addRuleSet(RESPIN_RULE_SET_ID, lines, rules(R"(
        3_SPIN  0  any=3  SPIN
        2_SPIN  0  any=2  SPIN
    )"));
    // Takes six pays, in the order of the rows in coloredSevens.
    const auto addColor = [&](int id, std::string_view name, std::string_view letter, auto... pays) {
        auto reels = addReels(engine::format(coloredReels, {name, letter}));
        auto sevens = addRuleSet(id, lines, rules(engine::format(coloredSevens, {letter, pays...})));
        // The sevens have to stay first, because IsNeedAnticipation takes its lines from the front
        // rule set.
        addContext({id, reels, {sevens, bonus, respin}, Evaluator::Multiplicative});
    };
    addColor(BLUE_CONTEXT_ID, "blue", "B", 15, 8, 5, 3, 2, 0.4);
    addColor(RED_CONTEXT_ID, "red", "R", 25, 15, 10, 5, 3, 2);
    addColor(GOLD_CONTEXT_ID, "gold", "G", 50, 25, 15, 10, 5, 3);
    ActivateContext(GOLD_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine100
