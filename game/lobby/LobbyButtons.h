#pragma once
#include <deque>

#include "core/runtime/Service.h"
#include "core/ui/Widget.h"
#include "engine/ui/Button.h"
#include "game/ui/DialogsSignals.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct AchievementProgressUpdateArgs;
struct ReceivedBenefitArgs;
struct WorldAchievementModel;

enum class FavoriteTooltipType : std::int32_t;
class Painter;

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

    Inject<class TopBar> _topBar{this};
    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class IStatsService> _stats{this};
    Inject<class UISubsystem> _layers{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class ISoundService> _soundService{this};
    Inject<class ScreenPositionsModel> _screenPositions{this};
    Inject<class SlotWinReactionsSubsystem> _winReactions{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<struct AchievementProgressUpdateSignal> _progressUpdateSignal{this};
    Inject<struct BenefitReceivedSignal> _benefitReceivedSignal{this};
    Inject<struct FavoriteTooltipSignal> _needShowTooltipSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};
    Inject<struct UpdateFavoritesSignal> _updateFavoritesSignal{this};
    Inject<struct WorldAchievementStateChangedSignal> _goalReachedSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    Ref<SceneObject> _goals, _list, _heart;
    Ref<class Ring> _ring;
    std::deque<ReachedGoal> _reachedGoals;  // of which the player doesn't know yet
    RoutineHandle _telling, _answering;
    std::string _worldId;    // that the goals open
    std::string _machineId;  // beside which the heart stands
};

}  // namespace pyxa
