#pragma once
#include "app/api/records/Progression.h"
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class AchievementSubsystem;
struct AchievementsCompleteSignal;
class CommandsExecutor;
class Guards;
class IAnalyticsProvider;
class IGiftSubSystem;
class IPlayerResources;
class IPyxaUIManager;
class IServerAPIv2;
class ISlotServiceCommon;
class IWagerRequestsSender;
class Navigation;
class Rewards;
class SlotWinReactionsSubsystem;
class StoreModel;
class WorldMapSubSystem;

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

    Inject<IServerAPIv2> _api{this};
    Inject<CommandsExecutor> _commands{this};
    Inject<AchievementSubsystem> _achievements{this};
    Inject<Guards> _guards{this};
    Inject<IPlayerResources> _resources{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<ISlotServiceCommon> _slotService{this};
    Inject<IWagerRequestsSender> _wagers{this};
    Inject<Navigation> _navigation{this};
    Inject<Rewards> _rewards{this};
    Inject<SlotWinReactionsSubsystem> _winReactions{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<StoreModel> _store{this, InjectionObligationType::Optional};
    Inject<AchievementsCompleteSignal> _completeSignal{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<SlotGameEndSignal> _slotGameEndSignal{this};
    Inject<WorldOpeningPopupCloseSignal> _popupCloseSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _opening;
    WorldOpeningResponseData _opened;  // the last world, if one has opened
    std::string _openingId;            // of the next one
    bool _hasMore = false;             // goals are reached while a world opens
    bool _isRefused = false;           // the next one, though its goals are reached
};

}  // namespace pyxa
