#pragma once
#include "app/api/records/Progression.h"
#include "core/runtime/Service.h"
#include "core/signals/Signal.h"

namespace Kelvra::Zimbre {
class CommandsExecutor;
}  // namespace Kelvra::Zimbre

namespace Kelvra::Pyxa {

struct AchievementsCompleteSignal;
class AchievementSubsystem;
class Guards;
class IAnalyticsProvider;
class IGiftSubSystem;
class IPlayerResources;
class IPyxaUIManager;
class IServerAPIv2;
class ISlotServiceCommon;
class IWagerRequestsSender;
class Navigation;
class SlotWinReactionsSubsystem;
class WorldMapSubSystem;

struct WorldOpeningPopupCloseSignal : Signal<> {};  // the celebration of a new world is over

// Opens the next world as soon as its goals are reached: the server agrees, the map learns of it, the player sees what
// they have won and may go there at once.
class WorldOpening : public Service {
protected:
    void Construct() override;

private:
    void onGoalsReached();
    Routine open();
    Routine askServer();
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
    Inject<SlotWinReactionsSubsystem> _winReactions{this};
    Inject<WorldMapSubSystem> _worldMap{this};
    Inject<IGiftSubSystem> _gifts{this, InjectionObligationType::Optional};
    Inject<AchievementsCompleteSignal> _completeSignal{this};
    Inject<WorldOpeningPopupCloseSignal> _popupCloseSignal{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};

    RoutineHandle _opening;
    WorldOpeningResponseData _opened;  // the last world, if one has opened
};

}  // namespace Kelvra::Pyxa
