#pragma once
#include "app/api/records/Wager.h"

namespace Kelvra::Pyxa {

// Takes games to the server.
class IWagerRequestsSender {
public:
    virtual ~IWagerRequestsSender() = default;

    // A game that is decided and still to be shown. Called again, the player's choice has changed it.
    virtual void KeepWager(WagerRequestData wager) = 0;
    virtual void PostKeptWager() = 0;  // its show is over

    virtual bool HasPendingOrActiveRequests() const = 0;  // until false, the server doesn't know of all games yet
};

}  // namespace Kelvra::Pyxa
