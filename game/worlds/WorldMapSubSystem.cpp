/*
 * Loads the worlds from the server, hands bets, jackpots and favourites on to their services, and
 * answers where a world or machine is and whether the player may go there. load() has to come
 * first; until then there are no worlds to look in. Later the finished moves of the navigation
 * keep the current world, its least wager and the remembered place up to date. The lookups return
 * pointers into the stored worlds, which the next load replaces.
 */
#include "game/worlds/WorldMapSubSystem.h"

#include <ranges>

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Slots.h"
#include "app/session/IStatsService.h"
#include "app/session/LoginDestinationModel.h"
#include "app/session/StatsKeys.h"
#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "game/progress/AchievementSubsystem.h"
#include "game/progress/BenefitsSubsystem.h"
#include "game/worlds/FavoritesSubsystem.h"
#include "game/worlds/Machines.h"
#include "slots/services/IProgressivesService.h"
#include "slots/services/ISlotSubsystem.h"

namespace pyxa {
namespace {

// Stands in when the map names no bets.
const std::vector<std::int64_t> USUAL_BETS{50, 100, 250, 500, 1000, 2500, 5000, 10000, 50000, 100000, 250000, 1000000};

// Takes the place of a world's hash in LAST_VISITED_WORLD when the player was last on the map.
constexpr std::int64_t ON_THE_MAP = std::numeric_limits<std::int32_t>::min();

ILog& logger() {
    static ILog& log = LogMan::getClassLogger<WorldMapSubSystem>();
    return log;
}

bool hasSlot(const WorldData& world, std::string_view slotId) {
    return std::ranges::find(world.Games, slotId, &SlotData::ID) != world.Games.end();
}

template <class T>
const T* orNone(const std::vector<T>& all, typename std::vector<T>::const_iterator found) {
    return found == all.end() ? nullptr : &*found;
}

}  // namespace

void WorldMapSubSystem::construct() {
    _navigationMoveFinishedSignal->addListener<&WorldMapSubSystem::onMoved>(*this);
}

std::shared_ptr<Operation<>> WorldMapSubSystem::load() {
    const auto reply = _api->ask(calls::getMapConfig);
    co_await reply;
    std::string failure = reply->error();
    // A reply without worlds counts as a failure as well, and nothing held from an earlier load is
    // touched.
    if (failure.empty() && (!reply->result().Data || reply->result().Data->Worlds.empty()))
        failure = "it has no worlds";
    if (!failure.empty()) {
        logger().e("Could not get map config: {0}", {failure});
        if (_analytics) {
            _analytics->postErrorEvent({.ErrorType = EventErrorType::AppLoadingError,
                                        .ErrorCode = CmdErrorCodes::GET_MAP_CONFIG_ERROR,
                                        .ErrorTitle = "getMapConfig",
                                        .ErrorMessage = "Could not get map config: " + failure});
        }
        co_return Failure{failure};
    }
    const std::vector<FavoriteServerData> favorites = reply->result().Data->FavoriteSlots;
    // Begun here but awaited only further down, so the jackpots travel while the rest goes on.
    const auto jackpots = loadJackpots(reply->result().Data->Progressives.Global);
    take(*reply->result().Data);
    // Only after take(): the favourites ask this map which machines are available, and would be
    // filtered by the worlds of before.
    _favorites->setSlots(favorites);

    // Both are started before either is awaited, so they run side by side.
    const auto goals = _achievements->sync(), benefits = _benefits->sync();
    co_await jackpots;
    co_await benefits;
    co_await goals;
    // Sent even if the goals failed, since the worlds are in place by now.
    _mapInitializedSignal->dispatch();
    if (goals->isError()) co_return Failure{goals->error()};
    co_return Success{};
}

// Machines that are still being built are left out.
void WorldMapSubSystem::take(WorldMapResponseData map) {
    if (map.BetLevels.empty()) logger().e("The map names no bets", {});
    _slots->setBetsSteps(map.BetLevels.empty() ? USUAL_BETS : map.BetLevels);
    for (WorldData& world : map.Worlds) {
        // The unbuilt machines have to go first, because titleOf() needs a title that exists.
        std::erase_if(world.Games, [](const SlotData& slot) { return !isBuilt(slot.ID); });
        for (SlotData& slot : world.Games) slot.Name = titleOf(slot.ID);
    }
    _worlds = std::move(map.Worlds);
    _isMoreToCome = map.ComingSoon.Enabled;
    // When the map is loaded again inside a world, that world's least bet stays in force. On the
    // map the last open world decides.
    const WorldData* world = getWorldData(_currentWorldId);
    if (!world) world = lastOpenedWorld();
    if (world) _slots->updateCommonWagerMinValue(world->MinBet);
}

std::shared_ptr<Operation<>> WorldMapSubSystem::loadJackpots(std::vector<std::string> keys) {
    if (keys.empty()) co_return Success{};
    const auto jackpots = _progressives->fetchSWProgressiveValue(std::move(keys));
    co_await jackpots;
    if (jackpots->isError()) {
        logger().e("Could not load site wide progressives. Error: {0}", {jackpots->error()});
        // The error ends in the log and not in the result, so missing jackpots don't keep load()
        // from going on.
        co_return Success{};
    }
    std::vector<ProgressiveInfo> siteWide;
    for (const ProgressiveData& each : jackpots->result()) siteWide.push_back({each.KeyName, each.MinBet, each.MaxBet});
    _slots->setSiteWideProgressives(std::move(siteWide));
    co_return Success{};
}

// The next start begins where the player was last, but in no promotion. Each world has its own least bet.
void WorldMapSubSystem::onMoved(const WorldNavigationMoveArgs& place) {
    const WorldData* world = getWorldData(place.DestinationId);
    if (place.Destination == NavigationState::World && world) {
        _currentWorldId = world->ID;
        _slots->updateCommonWagerMinValue(world->MinBet);
        // A preview world becomes the current one and sets the least wager, but isn't remembered
        // for the next start.
        if (world->IsPreviewWorld) return;
        _statsService->postStat(StatsKeys::LAST_VISITED_WORLD, POSTStatOperation::set,
                                stableStringHash(_currentWorldId));
    } else if (place.Destination == NavigationState::Map && !std::exchange(_currentWorldId, "").empty()) {
        // The exchange clears the current world and tells whether there was one. A move to the map
        // from nowhere, as at the start, therefore leaves the statistic as it is.
        _statsService->postStat(StatsKeys::LAST_VISITED_WORLD, POSTStatOperation::set, ON_THE_MAP);
    } else if (place.Destination == NavigationState::Slot) {
        // The current world is kept while the player is in a machine; only the visits to this
        // machine are counted.
        _statsService->postStat(StatsKeys::SLOT_ENTER_COUNT_PREFIX + place.DestinationId, POSTStatOperation::incr, 1);
    }
}

const WorldData* WorldMapSubSystem::getWorldData(std::string_view worldId) const {
    // Until a promotion sets it, the preview has an empty ID. Without the first check an empty
    // worldId, which means the map, would find it.
    if (!worldId.empty() && worldId == _preview.ID) return &_preview;
    return orNone(_worlds, std::ranges::find(_worlds, worldId, &WorldData::ID));
}

const WorldData* WorldMapSubSystem::lastOpenedWorld() const {
    // Searched from the end of the road, so open worlds further back don't matter.
    const auto open = std::ranges::find(_worlds | std::views::reverse, false, &WorldData::Locked);
    return open == _worlds.rend() ? nullptr : &*open;
}

const WorldData* WorldMapSubSystem::nextOpenedWorld() const {
    return orNone(_worlds, std::ranges::find(_worlds, true, &WorldData::Locked));
}

int WorldMapSubSystem::indexOf(std::string_view worldId) const {
    // An unknown ID gives the number of worlds, one past the last index: 9 on a map of nine.
    return static_cast<int>(std::ranges::find(_worlds, worldId, &WorldData::ID) - _worlds.begin());
}

// Looks in locked worlds too; isAvailable() tells whether the player can get in.
const SlotData* WorldMapSubSystem::getSlot(std::string_view slotId) const {
    for (const WorldData& world : _worlds) {
        const auto slot = std::ranges::find(world.Games, slotId, &SlotData::ID);
        if (slot != world.Games.end()) return &*slot;
    }
    return nullptr;
}

// Whoever has no open world with a machine may still be let in by a promotion.
const WorldData* WorldMapSubSystem::wayTo(const LinkDestination& place) const {
    const WorldData* world = place.IsSlot ? getSlotWorld(place.Id) : getWorldData(place.Id);
    // The preview is tried only when no open world on the map has the machine.
    if (!world && place.IsSlot && hasSlot(_preview, place.Id)) world = &_preview;
    // getWorldData() and the preview may both yield a closed world, so openness is checked here
    // for all ways.
    return world && world->isOpen() ? world : nullptr;
}

const WorldData* WorldMapSubSystem::getSlotWorld(std::string_view slotId) const {
    // Backwards, so that of several open worlds with the same machine the last one wins.
    for (const WorldData& world : _worlds | std::views::reverse) {
        if (world.isOpen() && hasSlot(world, slotId)) return &world;
    }
    return nullptr;
}

}  // namespace pyxa
