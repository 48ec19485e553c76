#pragma once
#include <string>

namespace pyxa {

// The tournament, as the games report it to the server.
class ITournamentInfo {
public:
    virtual ~ITournamentInfo() = default;

    // Of the running tournament that games at the current machine count toward. Empty where there is none, where
    // tournaments aren't open to the player yet, on the map and in preview worlds.
    virtual std::string tournamentId() const = 0;
};

}  // namespace pyxa
