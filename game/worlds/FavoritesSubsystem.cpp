/*
 * Keeps the favourites as the server last told them, with the changes that it hasn't answered yet
 * laid over them. A call to add or remove puts a change in the queue, shows it at once and waits
 * for its turn to ask the server. Each answer takes its change off the queue and the list is built
 * anew, so a refused change vanishes by itself.
 */
#include "game/worlds/FavoritesSubsystem.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/IServerAPI.h"
#include "app/api/records/Progression.h"
#include "app/session/IStatsService.h"
#include "app/session/StatsKeys.h"
#include "core/logging/LogMan.h"
#include "game/worlds/WorldMapSubSystem.h"

namespace pyxa {

bool FavoritesSubsystem::isOpen() const {
    return _benefits->Favorites;
}

void FavoritesSubsystem::setSlots(std::vector<FavoriteServerData> slots) {
    _slots = std::move(slots);
    update();
}

std::shared_ptr<Operation<>> FavoritesSubsystem::add(std::string slotId) {
    // The count includes additions still under way, so quick taps can't pass the limit. A refusal
    // here never reaches the queue or the server.
    if (!hasFreeSlots()) {
        _needShowTooltipSignal->dispatch(FavoriteTooltipType::SpaceIsOut);
        co_return Failure{"There is no room for another favourite"};
    }
    const auto added = make({std::move(slotId), true});
    co_await added;
    // The player has been told already, as make() shows the error tooltip.
    if (added->isError()) co_return Failure{added->error()};
    showFirstTime(StatsKeys::FIRST_TIME_FAVORITE_SLOT_ADDED, FavoriteTooltipType::FirstTimeSlotAdded);
    co_return Success{};
}

std::shared_ptr<Operation<>> FavoritesSubsystem::remove(std::string slotId) {
    const auto removed = make({std::move(slotId), false});
    co_await removed;
    if (removed->isError()) co_return Failure{removed->error()};
    showFirstTime(StatsKeys::FIRST_TIME_FAVORITE_SLOT_REMOVED, FavoriteTooltipType::FirstTimeSlotRemoved);
    co_return Success{};
}

// The server answers with all favourites that there are then, so it is asked for one change after another.
std::shared_ptr<Operation<>> FavoritesSubsystem::make(Change wanted) {
    const auto change = std::make_shared<const Change>(std::move(wanted));
    _changes.push_back(change);
    update();
    // Pointers are compared, not contents, so two equal changes in a row still wait for each
    // other.
    co_await until([this, change] { return _changes.front() == change; });
    const auto reply = _api->ask(change->isAdded ? calls::addFavoriteSlot : calls::removeFavoriteSlots, change->slotId);
    co_await reply;
    // Must come before update(), which would otherwise lay the answered change over the list once
    // more, even a refused one.
    _changes.pop_front();
    if (!reply->isError()) _slots = reply->result().Data.value_or(_slots);
    update();
    if (!reply->isError()) {
        if (_analytics) _analytics->postFavoriteSlots({change->isAdded ? 1 : -1, change->slotId});
        co_return Success{};
    }
    LogMan::getClassLogger<FavoritesSubsystem>().w("The favourite {0} stays as it was: {1}",
                                                   {change->slotId, reply->error()});
    _needShowTooltipSignal->dispatch(FavoriteTooltipType::Error);
    co_return Failure{reply->error()};
}

// Those in worlds that are closed, or not built yet, are kept for later.
void FavoritesSubsystem::update() {
    std::vector<std::string> shown;
    // Inserting at the front turns the order round: A, B from the server become B, A. A waiting
    // addition of C gives C, B, A, and a removal of B then leaves C, A.
    for (const FavoriteServerData& slot : _slots) shown.insert(shown.begin(), slot.ID);
    for (const auto& change : _changes) {
        // Erased for additions too, so a machine added again moves to the front instead of
        // standing there twice.
        std::erase(shown, change->slotId);
        if (change->isAdded) shown.insert(shown.begin(), change->slotId);
    }
    // Taken before the filter below, so that hidden favourites still use up room.
    _count = shown.size();
    std::erase_if(shown, [this](const std::string& slotId) { return !_worldMap->isAvailable(slotId); });
    // Listeners hear only of a list that differs from the one before.
    if (std::exchange(_shown, shown) != shown) _updateFavoritesSignal->dispatch();
}

void FavoritesSubsystem::showFirstTime(const char* statistic, FavoriteTooltipType tooltip) {
    if (_statsService->getStat(statistic) != 0) return;
    _statsService->postStat(statistic, POSTStatOperation::set, 1);
    _needShowTooltipSignal->dispatch(tooltip);
}

}  // namespace pyxa
