#pragma once
#include "core/signals/Signal.h"
#include "engine/base/Enum.h"

namespace Kelvra::Pyxa {

// Moments at which the casino may have an offer. Whoever sees one tells of it, and needn't know whether there is any:
//
//   _triggeredSignal->dispatch({.Trigger = TriggerType::out_of_bingo_balls});
PYXA_ENUM(TriggerType, std::int32_t, unknown = -1, out_of_coins = 1, game_enter, hourly_bonus_collect,
          daily_bonus_collect, cashier_close, cashier_open, slot_exit, world_enter, offer_button, spin, level_reached,
          vip_benefit_close, bankroll_under_x, level_x_reached, world_enter_id, world_exit, world_exit_id,
          out_of_bingo_balls, Dynamic_popup);

struct DPTriggeringArgs {
    TriggerType Trigger = TriggerType::unknown;
    std::int32_t ReachedLevel = 0;
    std::string WorldId = {};
};
struct DPTriggeredSignal : Signal<DPTriggeringArgs> {};

}  // namespace Kelvra::Pyxa
