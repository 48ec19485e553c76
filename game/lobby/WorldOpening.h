#pragma once
#include "app/api/records/Progression.h"
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

struct WorldOpeningPopupCloseSignal : Signal<> {};  // the celebration of a new world is over

// Opens the next world as soon as its goals are reached: the server agrees, the map learns of it, the player sees what
// they have won and may go there at once. If the server doesn't agree yet, it is asked again while they go on.
class WorldOpening : public Service {
protected:
    void construct() override;

private:
    void onGoalsReached();
    void onGameEnd(const SlotGamePlaySignalArgs&) { askAgain(); }
    void onMoved(const WorldNavigationMoveArgs& place);
    void askAgain();
    Routine open();
    Routine openLate();
    Routine waitForGames();
    Routine askServer(int attempts);
    Routine update();
    Routine celebrate();
    void claimGift();

    Inject<class IServerAPI> _api{this};
    Inject<class CommandsExecutor> _commands{this};
    Inject<class AchievementSubsystem> _achievements{this};
    Inject<class Guards> _guards{this};
    Inject<class PlayerResources> _resources{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ISlotServiceCommon> _slotService{this};
    Inject<class IWagerRequestsSender> _wagers{this};
    Inject<class Navigation> _navigation{this};
    Inject<class Rewards> _rewards{this};
    Inject<class SlotWinReactionsSubsystem> _winReactions{this};
    Inject<class WorldMapSubSystem> _worldMap{this};
    Inject<class IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<class StoreModel> _store{this, InjectionObligationType::Optional};
    Inject<struct AchievementsCompleteSignal> _completeSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<WorldOpeningPopupCloseSignal> _popupCloseSignal{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _opening;
    WorldOpeningResponseData _opened;  // the last world, if one has opened
    std::string _openingId;            // of the next one
    bool _hasMore = false;             // goals are reached while a world opens
    bool _isRefused = false;           // the next one, though its goals are reached
};

}  // namespace pyxa
