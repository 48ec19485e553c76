#pragma once
#include "app/api/records/Wager.h"
#include "core/signals/Signal.h"

namespace pyxa {

// The server has booked a game. Raised once for each, in the order in which they were played.
struct WagerClaimedArgs {
    struct WagerRequestData WagerRequestData;
    struct WagerResponse WagerResponse;
};
struct WagerClaimedSignal : Signal<WagerClaimedArgs> {};

// The server won't book a game that the player has won. Its record stays on this device, and is handed in again each
// time the game starts.
struct WinRefusedArgs {
    std::int64_t Win = 0;
    std::string Machine;
    bool IsFormer = false;  // won before the game was started
};
struct WinRefusedSignal : Signal<WinRefusedArgs> {};

// The device has no room for the record of a game: until the server has booked it, it is only in this run's memory.
struct GameNotKeptSignal : Signal<> {};

}  // namespace pyxa
