#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "core/ui/Widget.h"

namespace pyxa {

class FavoritesSubsystem;
class FirstSteps;
class Guards;
class IPyxaUIManager;
class IStatsService;
class IUIManager;
class LobbyButtons;
class Navigation;
struct WorldOpeningPopupCloseSignal;
class WorldsNavigationWidget;

// Explains the list of all machines, and the favourites on it as soon as the player may have some. It is offered at the
// start of two runs, and given whenever the player opens the list by themselves before.
class MachineListLesson : public Service {
protected:
    void construct() override;

private:
    // What there is to explain, and how the server remembers it.
    struct Step {
        const char *isDone, *skips;
    };
    static const Step list, favorites;

    bool isOpen(const Step& step) const;
    bool isAnythingOpen() const;
    bool isListThere() const;
    void onArrived(const WorldNavigationMoveArgs&);
    void onWorldOpened();
    Routine offer();
    Routine remind();
    void onListOpened(const WidgetMonitor& opened) { start(explain(opened)); }
    Routine explain(WidgetMonitor opened);
    void beckon(WorldsNavigationWidget& list);
    void complete(const Step& step);
    void skip();

    Inject<FavoritesSubsystem> _favorites{this};
    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IStatsService> _stats{this};
    Inject<IUIManager> _layers{this};
    Inject<LobbyButtons> _buttons{this};
    Inject<Navigation> _navigation{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<WorldOpeningPopupCloseSignal> _worldOpeningPopupCloseSignal{this};

    bool _hasArrived = false;
    bool _isOffered = false;  // in this run
    bool _isSkipped = false;
};

}  // namespace pyxa
