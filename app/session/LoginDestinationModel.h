#pragma once
#include <optional>

#include "app/api/records/Lobby.h"
#include "core/injection/Inject.h"

namespace pyxa {

class ResourceParametersModel;
class IStatsService;

// A world or a machine that a link leads to.
struct LinkDestination {
    std::string Id;
    bool IsSlot = false;
};

// Where the player begins: where a link leads, else in the world of the last visit, else on the map.
class LoginDestinationModel : public Injectable {
public:
    struct Destination {
        std::string WorldID;  // empty: the map
        std::string SlotID;   // empty: the world itself
    };

    // Decided once in a run.
    const Destination& choose(const std::vector<WorldData>& worlds, const std::optional<Destination>& linked,
                              bool needsTutorial);

private:
    std::optional<Destination> lastVisited(const std::vector<WorldData>& worlds) const;

    Inject<ResourceParametersModel> _resourceParameters{this};
    Inject<IStatsService> _statsService{this};

    std::optional<Destination> _destination;
};

// The number by which the statistics remember a world.
std::int32_t stableStringHash(std::string_view id);

}  // namespace pyxa
