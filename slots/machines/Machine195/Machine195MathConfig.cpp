/*
 * Holds the reels and pays for small and big bets and the two sets of drums for the tower. Both
 * bets share one text for the reels and one for the pays, and the constructor fills in the numbers
 * in which they differ. Each bet becomes a context, and ActivateContextOf chooses between them by
 * the wager. The drums belong to no context and serve both.
 */
#include "slots/machines/Machine195/Machine195MathConfig.h"

#include "engine/base/Format.h"

namespace Kelvra::Pyxa::Slots::Machine195 {
namespace {

// Big bets find more wilds on the first reel.
constexpr std::string_view baseReels = R"(
    base_reel_1_{0}  11 | BLANK:10 WILD:{1} BLANK:10 BAR2:15 BLANK:10 H7:10 BLANK:10 BAR1:{2} BLANK:8 M7:35 BLANK:10
                          WILD:{1} BLANK:10 BAR3:25 BLANK:8 L7:40 BLANK:8 BAR2:15 BLANK:8 H7:10 BLANK:8 BAR7:20
    base_reel_2_{0}  11 | BLANK:12 WILD:5 BLANK:12 BAR2:40 BLANK:12 H7:10 BLANK:12 BAR1:25 BLANK:8 M7:15 BLANK:12
                          WILD:5 BLANK:12 BAR3:30 BLANK:8 L7:10 BLANK:8 BAR1:25 BLANK:8 L7:10 BLANK:10 BAR7:20
    base_reel_3_{0}   1 | BLANK:15 BONUS:3 BLANK:15 BAR3:20 BLANK:8 L7:20 BLANK:8 BAR3:25 BLANK:8 M7:15 BLANK:10
                          BAR7:20 BLANK:15 WILD:4 BLANK:15 BAR2:25 BLANK:15 H7:8 BLANK:15 BAR1:40 BLANK:8 M7:15
)";
// The order of the rows fixes the order of the pays given to addBet, ten of them for {0} to {9}.
constexpr std::string_view linePays = R"(
    WILDS    {0}  all  WILD
    H7       {1}  all  WILD H7
    M7       {2}  all  WILD M7
    L7       {3}  all  WILD L7
    BAR1     {4}  all  WILD BAR1
    BAR2     {5}  all  WILD BAR2
    BAR3     {6}  all  WILD BAR3
    BAR7     {7}  all  WILD BAR7
    ANY_BAR  {8}  all  WILD BAR1 BAR2 BAR3 BAR7
    ANY_7    {9}  all  WILD H7 M7 L7 BAR7
)";

}  // namespace

Machine195MathConfig::Machine195MathConfig()
    : StandardMathConfig(R"(
          WILD BLANK H7 M7 L7 BAR1 BAR2 BAR3 BAR7 BONUS=0*
          DRUM_0=0 DRUM_1=1 DRUM_2=2 DRUM_5=5 DRUM_10=10 DRUM_25=25 DRUM_50=50 DRUM_100=100
      )") {
    // The name goes into {0} of the reel names and keeps the two sets apart. The wilds fill {1},
    // which stands twice on the first reel, and bars is the weight of its BAR1. The pays are taken
    // as they come, so whole numbers and fractions such as 6.4 can be mixed. The id links the
    // rules with their context.
    const auto addBet = [&](int id, std::string_view name, int wilds, int bars, auto... pays) {
        auto reels = addReels(engine::format(baseReels, {name, wilds, bars}));
        auto lines = addRuleSet(id, createLines_3x3(1), rules(engine::format(linePays, {pays...})));
        addContext({id, reels, {lines}, Evaluator::NoSymbolFactor});
    };
    addBet(BASE_GAME_SMALL_CONTEXT_ID, "small", 6, 40, 100, 50, 40, 30, 5, 8, 10, 15, 1, 5);
    addBet(BASE_GAME_BIG_CONTEXT_ID, "big", 8, 35, 80, 40, 32, 24, 4, 6.4, 8, 12, 0.8, 4);
    // Gives the machine a context before any wager is known.
    ActivateContext(BASE_GAME_SMALL_CONTEXT_ID);

    TOWER_REELS_SET = addReels(R"(
        reel_1_tower  2 | DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3 DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3
        reel_2_tower  2 | DRUM_5:2 DRUM_0:2 DRUM_10:1 DRUM_0:2 DRUM_5:2 DRUM_0:2 DRUM_10:1 DRUM_0:2
        reel_3_tower  2 | DRUM_10:2 DRUM_0:3 DRUM_25:1 DRUM_0:3 DRUM_10:2 DRUM_0:3 DRUM_25:1 DRUM_0:3
        reel_4_tower  2 | DRUM_10:3 DRUM_0:5 DRUM_50:2 DRUM_0:5 DRUM_10:3 DRUM_0:5 DRUM_50:2 DRUM_0:5
        reel_5_tower  2 | DRUM_50:3 DRUM_0:30 DRUM_100:1 DRUM_0:30 DRUM_50:3 DRUM_0:30 DRUM_100:1 DRUM_0:30
        reel_6_tower  2 | DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4 DRUM_2:1 DRUM_1:4
    )");
    // Faces and their order must stay those of TOWER_REELS_SET. The tower on the screen is set up
    // with that set alone, and an index drawn from this one is used to stop its drums. The weights
    // may differ, and those of 0 on the second drum keep its blank faces from being drawn though
    // they can still be seen passing.
    LAST_TOWER_REELS_SET = addReels(R"(
        last_reel_1_tower  2 | DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3 DRUM_5:2 DRUM_0:3 DRUM_10:1 DRUM_0:3
        last_reel_2_tower  2 | DRUM_5:2 DRUM_0:0 DRUM_10:1 DRUM_0:0 DRUM_5:2 DRUM_0:0 DRUM_10:1 DRUM_0:0
        last_reel_3_tower  2 | DRUM_10:2 DRUM_0:4 DRUM_25:1 DRUM_0:4 DRUM_10:2 DRUM_0:4 DRUM_25:1 DRUM_0:4
        last_reel_4_tower  2 | DRUM_10:4 DRUM_0:6 DRUM_50:1 DRUM_0:6 DRUM_10:4 DRUM_0:6 DRUM_50:1 DRUM_0:6
        last_reel_5_tower  2 | DRUM_50:3 DRUM_0:35 DRUM_100:1 DRUM_0:35 DRUM_50:3 DRUM_0:35 DRUM_100:1 DRUM_0:35
        last_reel_6_tower  2 | DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5 DRUM_2:1 DRUM_1:5
    )");
}

}  // namespace Kelvra::Pyxa::Slots::Machine195
