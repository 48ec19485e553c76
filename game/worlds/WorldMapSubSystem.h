#pragma once
#include "app/api/records/Lobby.h"
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"

namespace pyxa {
template <class TResult>
class Operation;

struct LinkDestination;

struct MapInitializedSignal : Signal<> {};  // the worlds are known, or have changed

// The worlds in the order of the road, which of them are open, and the machines that stand in them. Whoever needs to
// know where something is asks here.
class WorldMapSubSystem : public Service {
public:
    // Fetches the map, and with it what depends on the player's worlds: bets, jackpots, goals, benefits, favourites.
    std::shared_ptr<Operation<void>> load();

    const std::vector<WorldData>& worlds() const { return _worlds; }
    const WorldData* getWorldData(std::string_view worldId) const;          // also the preview world
    void setPreviewWorld(WorldData world) { _preview = std::move(world); }  // of a promotion; it isn't on the map
    const WorldData* currentWorld() const { return getWorldData(_currentWorldId); }  // none: the player is on the map
    const WorldData* lastOpenedWorld() const;
    const WorldData* nextOpenedWorld() const;  // none: all are open
    int indexOf(std::string_view worldId) const;
    bool isMoreToCome() const { return _isMoreToCome; }  // behind the last one

    const SlotData* getSlot(std::string_view slotId) const;
    const WorldData* getSlotWorld(std::string_view slotId) const;  // the last open one that has it
    const WorldData* wayTo(const LinkDestination& place) const;    // the world through which a link or an offer leads
    bool isAvailable(std::string_view slotId) const { return getSlotWorld(slotId) != nullptr; }

protected:
    void construct() override;

private:
    void take(WorldMapResponseData map);
    std::shared_ptr<Operation<void>> loadJackpots(std::vector<std::string> keys);
    void onMoved(const WorldNavigationMoveArgs& place);

    Inject<class IServerAPI> _api{this};
    Inject<class ISlotSubsystem> _slots{this};
    Inject<class IStatsService> _statsService{this};
    Inject<class IProgressivesService> _progressives{this};
    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class BenefitsSubsystem> _benefits{this};
    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<MapInitializedSignal> _mapInitializedSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<WorldData> _worlds;
    WorldData _preview;
    std::string _currentWorldId;  // empty on the map
    bool _isMoreToCome = false;
};

}  // namespace pyxa
