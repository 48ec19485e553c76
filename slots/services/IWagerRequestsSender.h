#pragma once
#include "app/api/records/Wager.h"

namespace Kelvra::Pyxa {

// Takes finished games to the server.
class IWagerRequestsSender {
public:
    virtual ~IWagerRequestsSender() = default;

    virtual void EnqueueWagerPostRequest(WagerRequestData wager) = 0;
    virtual bool HasPendingOrActiveRequests() const = 0;  // until false, the server doesn't know of all games yet
};

}  // namespace Kelvra::Pyxa
