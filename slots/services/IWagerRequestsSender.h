#pragma once
#include "app/api/records/Wager.h"
#include "app/session/IUnbookedGames.h"

namespace pyxa {

// Takes games to the server.
class IWagerRequestsSender : public IUnbookedGames {
public:
    // A game that is decided and still to be shown. Called again, the player's choice has changed it.
    virtual void keepWager(WagerRequestData wager) = 0;
    virtual void postKeptWager() = 0;  // its show is over

    // What a machine has kept with the games that the server doesn't know yet. Mostly nothing.
    virtual std::string progressOf(std::string_view machine) const = 0;
    virtual bool haveWon(std::string_view jackpot) const = 0;  // one of those games
};

}  // namespace pyxa
