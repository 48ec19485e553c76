#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ClaimBonus;
class DailyBonus;
class FirstSteps;
class Guards;
struct HostLine;
class HourlyBonus;
class IAnalyticsProvider;
class IPyxaUIManager;
class IResourceParameters;
class IUIManager;
class LoadingMonitor;
class MapScreen;
class Navigation;
class PlayerDataModel;
class Rewards;
class WorldMapSubSystem;

// Leads new players from their first coins to a machine, and back on the map to the next world and to what the casino
// gives them each hour and each day. The server keeps what they have seen, so that it goes on wherever they have left.
class Tutorial : public Service {
protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs& place);
    bool isNewcomer() const;
    Routine greet();
    Routine showWelcomeBonus();
    Routine play();
    Routine showRoad();
    Routine hurryTo(std::string world);
    std::string secondWorld() const;
    Routine showNextWorld();
    Routine explainGoals();
    Routine showBonuses();
    Routine showBonus(ClaimBonus& bonus, std::string text);
    Routine untilQuiet();
    bool isQuiet() const;
    std::shared_ptr<Operation<bool>> say(std::vector<HostLine> lines, bool isPressAwaited = false);
    void report(const std::string& step, const char* moment) const;
    void skip();

    Inject<DailyBonus> _dailyBonus{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<HourlyBonus> _hourlyBonus{this};
    Inject<IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IResourceParameters> _parameters{this};
    Inject<IUIManager> _layers{this};
    Inject<LoadingMonitor> _loadingMonitor{this};
    Inject<Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<PlayerDataModel> _playerData{this};
    Inject<Rewards> _rewards{this};
    Inject<ShowInboxSignal> _showInboxSignal{this};
    Inject<WorldMapSubSystem> _worldMap{this};

    Ref<MapScreen> _map;  // on which it takes place

    RoutineHandle _lesson;
    bool _hasArrived = false;
    bool _knowsRoad = false;  // and is about to be sent to the first machine
};

}  // namespace pyxa
