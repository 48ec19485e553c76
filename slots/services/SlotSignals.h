/*
 * Defines the signals that tell of bets, game states, games and visits to machines, together with
 * the arguments they carry. Each signal is a type of its own, so that injection can tell apart
 * even those with equal arguments, such as the start and the end of entering a machine.
 */
#pragma once
#include <memory>

#include "core/signals/Signal.h"
#include "slots/services/ISlotGame.h"
#include "slots/services/ISlotGameResult.h"

namespace pyxa {

struct BetChangedArgs {
    std::int64_t OldBet = 0;
    std::int64_t NewBet = 0;
};
struct BetChangedSignal : Signal<BetChangedArgs> {};

struct HighestBetSignal : Signal<> {};  // the player asks for more than that

// The scripted services act on CurrentState alone: Evaluate is where they choose a game's outcome.
struct GameStateChangedArgs {
    ISlotGame* Item = nullptr;
    SlotGameState PreviousState = SlotGameState::Idle;
    SlotGameState CurrentState = SlotGameState::Idle;
};
struct SlotGameStateChangedSignal : Signal<GameStateChangedArgs> {};

// A game as it is played.
struct SlotGameBeginSignalArgs {
    std::int64_t Wager = 0;
};
struct SlotGameBeginSignal : Signal<SlotGameBeginSignalArgs> {};

struct SlotGamePlaySignalArgs {
    bool AutoSpin = false;
    // Shared, because a listener may keep it after the dispatch, as the queue of wins does.
    std::shared_ptr<ISlotGameResult> Result;
};
struct SlotGameEndSignal : Signal<SlotGamePlaySignalArgs> {};

// A visit to a machine.
PYXA_ENUM(GameOpenSource, std::int32_t, Lobby, AdPanel, DeepLink, PushNotification, Inbox, Auto);
struct SlotGameEnterStartArgs {
    ISlotGame* Item = nullptr;
    GameOpenSource Source = GameOpenSource::Lobby;
};
struct SlotGameEnterStartSignal : Signal<SlotGameEnterStartArgs> {};
struct SlotGameEnteredSignal : Signal<SlotGameEnterStartArgs> {};

struct SlotGameExitArgs {
    ISlotGame* Item = nullptr;
};
struct SlotGameExitSignal : Signal<SlotGameExitArgs> {};

}  // namespace pyxa
