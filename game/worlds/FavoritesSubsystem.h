#pragma once
#include <deque>

#include "app/api/records/Lobby.h"
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"

namespace pyxa {
template <class TResult>
class Operation;

struct UpdateFavoritesSignal : Signal<> {};  // there are other favourites than before

// What the player is told about their favourites.
PYXA_ENUM(FavoriteTooltipType, std::int32_t, FirstTimeSlotAdded, FirstTimeSlotRemoved, SpaceIsOut, AddSlotHint, Error);
struct FavoriteTooltipSignal : Signal<FavoriteTooltipType> {};

// The player's favourite machines. A change is seen at once; what the server refuses is undone.
class FavoritesSubsystem : public Service {
public:
    static constexpr int MAX_SLOTS_COUNT = 24;

    bool isOpen() const;                                                      // a benefit of the second world
    const std::vector<std::string>& favoriteSlots() const { return _shown; }  // the newest first
    bool isFavorite(std::string_view slotId) const { return std::ranges::find(_shown, slotId) != _shown.end(); }
    std::size_t count() const { return _count; }  // with those in closed worlds, which aren't shown
    bool hasFreeSlots() const { return _count < MAX_SLOTS_COUNT; }

    void setSlots(std::vector<FavoriteServerData> slots);  // as the server has them

    // Done when the server has answered.
    std::shared_ptr<Operation<void>> add(std::string slotId);
    std::shared_ptr<Operation<void>> remove(std::string slotId);

private:
    struct Change {
        std::string slotId;
        bool isAdded = false;
    };

    std::shared_ptr<Operation<void>> make(Change wanted);
    void update();
    void showFirstTime(const char* statistic, FavoriteTooltipType tooltip);

    Inject<class IServerAPI> _api{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class IStatsService> _statsService{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<UpdateFavoritesSignal> _updateFavoritesSignal{this};
    Inject<FavoriteTooltipSignal> _needShowTooltipSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<FavoriteServerData> _slots;
    std::deque<std::shared_ptr<const Change>> _changes;  // not answered yet; the first is on its way
    std::vector<std::string> _shown;
    std::size_t _count = 0;
};

}  // namespace pyxa
