#pragma once
#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

// One line of sevens and bars, on which each wild doubles the win. A BONUS on the line turns a tower of drums, which
// makes offers. Big bets are paid a little less on the line, but get one more offer.
class Machine195MathConfig : public StandardMathConfig {
public:
    Machine195MathConfig();

    enum ContextId { BASE_GAME_SMALL_CONTEXT_ID, BASE_GAME_BIG_CONTEXT_ID };
    static constexpr std::int64_t BIG_BET = 10'000;  // and all above it
    void ActivateContextOf(std::int64_t wager) {
        ActivateContext(wager < BIG_BET ? BASE_GAME_SMALL_CONTEXT_ID : BASE_GAME_BIG_CONTEXT_ID);
    }

    const Symbol WILD2X = symbol("WILD");
    const Symbol BONUS = symbol("BONUS");

    // The drums from the lowest up. The topmost one multiplies what the others show together.
    SlotReelsSet* TOWER_REELS_SET;
    SlotReelsSet* LAST_TOWER_REELS_SET;  // the same by the weights of the last offer
};

}  // namespace Kelvra::Pyxa::Slots::Machine195
