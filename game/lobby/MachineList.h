#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace pyxa {

class ScalingProgressivesSubsystem;
class ISlotServiceCommon;
struct SlotData;
struct WorldData;

// A machine in the list. A press that lasts makes it a favourite, as a press on its heart does.
class MachineCell : public Component {
public:
    static constexpr Vec2 size{156, 132}, favoriteSize{238, 130};

    Event<MachineCell&> chosen, marked;
    const std::string SlotId;

    explicit MachineCell(std::string slotId) : SlotId(std::move(slotId)) {}

    void build(const SlotData& slot, bool isLocked, bool canBeMarked);
    void showMark(bool isFavorite);
    // What its greatest jackpot has grown to, in turn with its name.
    void showJackpot(ScalingProgressivesSubsystem& service, const ISlotServiceCommon& player, std::int64_t leastBet);
    bool isLocked() const { return _lock.get() != nullptr; }
    Tween rattle();  // its lock, at which somebody has tried
    void onUpdate() override;

private:
    void onClicked(Button&);
    void onHeart(Button&) { marked(*this); }

    Ref<SceneObject> _heart, _lock;
    Ref<Label> _name, _jackpot;
    std::optional<bool> _isFavorite;  // as its heart shows
    float _held = 0;                  // seconds
    Vec2 _pressedAt;
    bool _isMarkedByHolding = false;
};

class WorldsNavigationWidget : public BasicCanvasWidget {
public:
    Ref<SceneObject> Rail, Pages;
    Ref<ScrollView> View;
    Ref<ButtonWidget> CloseButton;
};

// The machines of all worlds on pages below each other, the player's favourites first. The road beside them leads from
// page to page.
class WorldsNavigationController : public WidgetController<WorldsNavigationWidget> {
public:
    void onUpdate() override;

private:
    struct Page {
        std::string worldId;  // empty: the favourites
        Ref<SceneObject> object;
        float top, height;
        bool isPainted = false;
    };

    void onCreated() override;
    void buildPages();
    Page buildPage(const WorldData* world);  // none: the favourites
    std::size_t favoritePlaces() const;
    void stackPages();
    void paint(Page& page);
    void paintFavorites(Page& page);
    MachineCell& addCell(SceneObject& page, const std::string& slotId, Vec2 at, Vec2 size);
    void buildRail();
    void onStop(Button& stop);
    void onChosen(MachineCell& cell);
    Routine showGoals(Ref<MachineCell> cell, std::string worldId);
    Routine tellGoals(std::string worldId);
    void onFree(Button&);
    void onMarked(MachineCell& cell);
    void onFavoritesChanged();
    void onMapInitialized();
    void onVisit(Button& button);
    void enter(std::string worldId, std::string slotId);

    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<struct GlobalBenefitsData> _benefits{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<ScalingProgressivesSubsystem> _jackpots{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<class Navigation> _navigation{this};
    Inject<class Painter> _painter{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct FavoriteTooltipSignal> _needShowTooltipSignal{this};
    Inject<struct MapInitializedSignal> _mapInitializedSignal{this};
    Inject<struct UpdateFavoritesSignal> _updateFavoritesSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    std::vector<Page> _pages;
    std::vector<Ref<SceneObject>> _stops;  // of the road
};

void registerMachineList(WidgetPrefabs& widgets);

}  // namespace pyxa
