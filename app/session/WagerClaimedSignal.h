#pragma once
#include "app/api/records/Wager.h"
#include "core/signals/Signal.h"

namespace Kelvra::Pyxa {

// The server has booked a game. Raised once for each, in the order in which they were played.
struct WagerClaimedArgs {
    struct WagerRequestData WagerRequestData;
    struct WagerResponse WagerResponse;
};
struct WagerClaimedSignal : Signal<WagerClaimedArgs> {};

}  // namespace Kelvra::Pyxa
