#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "core/ui/Widget.h"

namespace pyxa {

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
    void onArrived();
    void onWorldOpened();
    Routine offer();
    Routine remind();
    void onListOpened(const WidgetMonitor& opened) { start(explain(opened)); }
    Routine explain(WidgetMonitor opened);
    void beckon(WorldsNavigationWidget& list);
    void complete(const Step& step);
    void skip();

    Inject<class FavoritesSubsystem> _favorites{this};
    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IStatsService> _stats{this};
    Inject<class LobbyButtons> _buttons{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<struct WorldOpeningPopupCloseSignal> _worldOpeningPopupCloseSignal{this};

    bool _isOffered = false;  // in this run
    bool _isSkipped = false;
};

}  // namespace pyxa
