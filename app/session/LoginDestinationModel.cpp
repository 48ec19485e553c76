/*
 * Picks where the player begins and keeps that answer for the run. A link wins over everything
 * else, a tutorial that is due and switched on skips the last world, and an empty Destination is
 * the fallback.
 */
#include "app/session/LoginDestinationModel.h"

#include "app/session/IStatsService.h"
#include "app/session/ResourceParametersModel.h"
#include "app/session/StatsKeys.h"

namespace pyxa {

const LoginDestinationModel::Destination& LoginDestinationModel::choose(const std::vector<WorldData>& worlds,
                                                                        const std::optional<Destination>& linked,
                                                                        bool needsTutorial) {
    if (_destination) return *_destination;
    _destination = linked;
    const bool isTutorial = needsTutorial && _resourceParameters->getResourceParameters<bool>("tutorial_enabled");
    if (!_destination && !isTutorial) _destination = lastVisited(worlds);
    if (!_destination) _destination.emplace();
    return *_destination;
}

std::optional<LoginDestinationModel::Destination> LoginDestinationModel::lastVisited(
    const std::vector<WorldData>& worlds) const {
    if (!_resourceParameters->getResourceParameters<bool>("player.last_visited_world")) return std::nullopt;
    const std::int64_t hash = _statsService->getStat(StatsKeys::LAST_VISITED_WORLD);
    for (const WorldData& world : worlds) {
        // The statistic holds a hash and not an ID, so each open world is hashed and compared; if
        // the world has closed since, the result is nullopt.
        if (world.isOpen() && stableStringHash(world.ID) == hash) return Destination{world.ID, ""};
    }
    return std::nullopt;
}

// Players' statistics hold these numbers, so this can never change.
std::int32_t stableStringHash(std::string_view id) {
    std::uint32_t hashes[2] = {5381, 5381};
    // Even and odd positions feed separate hashes: for "ab", 5381 * 33 is 177573, which gives
    // 177604 with 97 and 177607 with 98.
    for (std::size_t i = 0; i < id.size(); i++) {
        std::uint32_t& hash = hashes[i % 2];
        hash = (hash * 33) ^ static_cast<unsigned char>(id[i]);
    }
    return static_cast<std::int32_t>(hashes[0] + hashes[1] * 1566083941);
}

}  // namespace pyxa
