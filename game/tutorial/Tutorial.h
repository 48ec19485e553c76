#pragma once
#include "app/session/ShellSignals.h"
#include "core/operations/Operation.h"
#include "core/runtime/Service.h"

namespace pyxa {

class ClaimBonus;
struct HostLine;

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
    std::shared_ptr<Operation<bool>> say(std::vector<HostLine> lines, bool isPressAwaited = false);
    void report(const std::string& step, const char* moment) const;
    void skip();

    Inject<class DailyBonus> _dailyBonus{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class HourlyBonus> _hourlyBonus{this};
    Inject<class IAnalyticsProvider> _analytics{this, InjectionObligationType::Optional};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class ResourceParametersModel> _parameters{this};
    Inject<class Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<class PlayerDataModel> _playerData{this};
    Inject<ShowInboxSignal> _showInboxSignal{this};
    Inject<class WorldMapSubSystem> _worldMap{this};

    Ref<class MapScreen> _map;  // on which it takes place

    RoutineHandle _lesson;
    bool _hasArrived = false;
    bool _knowsRoad = false;  // and is about to be sent to the first machine
};

}  // namespace pyxa
