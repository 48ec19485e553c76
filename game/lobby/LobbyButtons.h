#pragma once
#include <deque>

#include "core/runtime/Service.h"
#include "core/ui/Widget.h"
#include "engine/ui/Button.h"
#include "game/ui/DialogsSignals.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct AchievementProgressUpdateArgs;
struct AchievementProgressUpdateSignal;
struct BenefitReceivedSignal;
struct FavoriteTooltipSignal;
class IUIManager;
struct ReceivedBenefitArgs;
class ISoundService;
class ScreenPositionsModel;
class ISlotServiceCommon;
class SlotWinReactionsSubsystem;
struct UpdateFavoritesSignal;
struct WorldAchievementModel;
struct WorldAchievementStateChangedSignal;

enum class FavoriteTooltipType : std::int32_t;
class AchievementSubsystem;
class FirstSteps;
class FavoritesSubsystem;
class Guards;
class IAnalyticsProvider;
class IPyxaUIManager;
class IResourceParameters;
class IStatsService;
class Painter;
class Rewards;
class Ring;
class TopBar;
class WorldMapSubSystem;

// What the lobby adds to the top bar: how far the next world is, the way to all machines, and beside a machine the
// heart that makes it a favourite. Short messages about them appear below.
class LobbyButtons : public Service {
public:
    Event<WidgetMonitor> listOpened;  // of all machines

    SceneObject& listButton() const { return *_list; }

protected:
    void construct() override;

private:
    struct ReachedGoal {
        std::string worldId, text;
    };

    void onProgress(const AchievementProgressUpdateArgs& progress);
    void onGoalReached(const WorldAchievementModel& goal);
    Routine tellOfGoals();
    Routine showGoals(std::string worldId);
    bool areGoalsLeft(std::string_view worldId) const;
    void onGoalsClicked(Button&);
    Routine answer();
    void onListClicked(Button&);
    Routine showList();
    void onMachineEntered(const SlotGameEnterStartArgs& args);
    void onMachineLeft(const SlotGameExitArgs&);
    void onBenefitReceived(const ReceivedBenefitArgs&);
    void onHeartClicked(Button&);
    void onFavoritesChanged();
    void onTooltip(const FavoriteTooltipType& type);
    void say(std::string text, std::uint32_t color);
    void fly(bool isAdded);

    Inject<TopBar> _topBar{this};
    Inject<AchievementSubsystem> _achievements{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<FavoritesSubsystem> _favorites{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<Rewards> _rewards{this};
    Inject<IStatsService> _stats{this};
    Inject<IUIManager> _layers{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<ISoundService> _soundService{this};
    Inject<ScreenPositionsModel> _screenPositions{this};
    Inject<SlotWinReactionsSubsystem> _winReactions{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<AchievementProgressUpdateSignal> _progressUpdateSignal{this};
    Inject<BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<FavoriteTooltipSignal> _needShowTooltipSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};
    Inject<UpdateFavoritesSignal> _updateFavoritesSignal{this};
    Inject<WorldAchievementStateChangedSignal> _goalReachedSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    Ref<SceneObject> _goals, _list, _heart;
    Ref<Ring> _ring;
    std::deque<ReachedGoal> _reachedGoals;  // of which the player doesn't know yet
    RoutineHandle _telling, _answering;
    std::string _worldId;    // that the goals open
    std::string _machineId;  // beside which the heart stands
};

}  // namespace pyxa
