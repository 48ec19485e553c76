/*
 * Sets up the symbols, strips, ways and contexts of the machine. The base game and the free spins
 * share both rule sets and differ in their strips, of which the free ones hold more W on the
 * middle reel. The strips carry W alone, and the evaluation puts the other wilds in its place
 * later.
 */
#include "slots/machines/Machine101/Machine101MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine101 {

Machine101MathConfig::Machine101MathConfig()
    : StandardMathConfig("W=1* W2=2* W3=3* W4=4* W5=5* W10=10* W20=20* W25=25* W50=50* B C D E F S") {
    auto baseReels = addReels(R"(
        base_reel_1 34 | E D F S F D B D F S F D B E B D F S E D C E D F D S F F D F C F B F S B F C F D C E F B F D F
        base_reel_2 23 | F D F W F C F F B F C F B C F C F B F E D F B W D F B D F B F C B F E F D F B F D F B F D F B
        base_reel_3 28 | E S D E D F E S E D E B E E D E S E F C E D B E S E D E S C B E C B E S E E C E S C E E B E E
    )");
    auto freeReels = addReels(R"(
        fg_reel_1    0 | E D F S F D B D F S F D B E B D F C E D C E D F D S F F D F C F B F S B F C F D C E F B F D F
        fg_reel_2    0 | F D F W F C F F B W C F B C W C F B F E D F B W D F B D F B F C B F E W D F B F D F B W D F B
        fg_reel_3    0 | E S D E D F E S E D E B E E D E C E F C E D B E C E D E S C B E C B E S E E C E S C E E B E E
    )");

    // The rules below refer to WILDS, so the group is made before them.
    addGroup("WILDS", "W W2 W3 W4 W5 W10 W20 W25 W50");
    // With C, W5, C the multiplicative evaluator turns the pay of 1 into 5.
    auto ways = addRuleSet(WAYS_RULE_SET_ID, createWays_3x3(), rules(R"(
        B  2    all  WILDS B
        C  1    all  WILDS C
        D  0.6  all  WILDS D
        E  0.4  all  WILDS E
        F  0.2  all  WILDS F
    )"));
    // Pays nothing and only marks the win of free spins. S is missing from the middle strips, so a
    // wild has to fill that place.
    auto trigger = addRuleSet(FIELD_RULE_SET_ID, createWays_3x3(), rules("S 0 all WILDS S"));

    addContext({BASE_GAME_CONTEXT_ID, baseReels, {ways, trigger}, Evaluator::Multiplicative});
    addContext({FREE_GAME_CONTEXT_ID, freeReels, {ways, trigger}, Evaluator::Multiplicative});
    // Leaves the base game active once the machine is built.
    ActivateContext(BASE_GAME_CONTEXT_ID);
}

}  // namespace Kelvra::Pyxa::Slots::Machine101
