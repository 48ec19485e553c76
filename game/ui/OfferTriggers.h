#pragma once
#include <functional>
#include <optional>

#include "app/api/records/Offers.h"
#include "core/signals/Signal.h"

namespace pyxa {

// Whoever sees a moment at which the casino may have an offer tells of it, and needn't know whether there is any:
//
//   _triggeredSignal->dispatch({.Trigger = TriggerType::out_of_bingo_balls});
struct DynamicPopupTriggeringArgs {
    TriggerType Trigger = TriggerType::unknown;
    std::int32_t ReachedLevel = 0;
    std::string WorldId = {};
    // Is called where the casino has nothing now for one who needs it, with the seconds until it will.
    std::function<void(std::optional<std::int32_t> secondsLeft)> IfNone = {};
};
struct DynamicPopupTriggeredSignal : Signal<DynamicPopupTriggeringArgs> {};

}  // namespace pyxa
