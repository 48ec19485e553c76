#pragma once
#include <deque>

#include "app/api/records/Lobby.h"
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"

namespace Kelvra::Zimbre {
template <class TResult>
class Operation;
}

namespace Kelvra::Pyxa {

struct GlobalBenefitsData;
class IAnalyticsProvider;
class IServerAPIv2;
class IStatsService;
class WorldMapSubSystem;

struct UpdateFavoritesSignal : Signal<> {};  // there are other favourites than before

// What the player is told about their favourites.
PYXA_ENUM(FSTooltipType, std::int32_t, FirstTimeSlotAdded, FirstTimeSlotRemoved, SpaceIsOut, AddSlotHint, Error,
          FirstTimeOpenPanel);
struct FSNeedShowTooltipSignal : Signal<FSTooltipType> {};

// The player's favourite machines. A change is seen at once; what the server refuses is undone.
class FSSubsystem : public Service {
public:
    static constexpr int MAX_SLOTS_COUNT = 24;

    bool IsOpen() const;                                                      // a benefit of the second world
    const std::vector<std::string>& FavoriteSlots() const { return _shown; }  // the newest first
    bool IsFavorite(std::string_view slotId) const { return std::ranges::find(_shown, slotId) != _shown.end(); }
    bool HasFreeSlots() const { return _shown.size() < MAX_SLOTS_COUNT; }

    void SetSlots(std::vector<FSServerData> slots);  // as the server has them

    // Done when the server has answered.
    std::shared_ptr<Operation<void>> Add(std::string slotId);
    std::shared_ptr<Operation<void>> Remove(std::string slotId);

private:
    struct Change {
        std::string slotId;
        bool isAdded = false;
    };

    std::shared_ptr<Operation<void>> make(Change wanted);
    void update();
    void showFirstTime(const char* statistic, FSTooltipType tooltip);

    Inject<IServerAPIv2> _api{this};
    Inject<GlobalBenefitsData> _benefits{this};
    Inject<IStatsService> _statsService{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<UpdateFavoritesSignal> _updateFavoritesSignal{this};
    Inject<FSNeedShowTooltipSignal> _needShowTooltipSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<FSServerData> _slots;
    std::deque<std::shared_ptr<const Change>> _changes;  // not answered yet; the first is on its way
    std::vector<std::string> _shown;
};

}  // namespace Kelvra::Pyxa
