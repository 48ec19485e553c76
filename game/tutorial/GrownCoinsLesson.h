#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"

namespace pyxa {

class FirstSteps;
class Guards;
class IPyxaUIManager;
class NeverEndingBonus;

// Introduces the never-ending bonus once a world has brought it: the player collects its first coins.
class GrownCoinsLesson : public Service {
protected:
    void construct() override;

private:
    void onMoved(const WorldNavigationMoveArgs& place);
    Routine introduce();

    Inject<FirstSteps> _firstSteps{this};
    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<NavigationMoveFinishedSignal> _navigationMoveFinishedSignal{this};
    Inject<NeverEndingBonus> _bonus{this};

    bool _isHere = false, _isInLobby = false;
};

}  // namespace pyxa
