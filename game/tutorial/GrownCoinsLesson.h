#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"

namespace pyxa {

// Introduces the never-ending bonus once a world has brought it: the player collects its first coins.
class GrownCoinsLesson : public Service {
protected:
    void construct() override;

private:
    void onArrived() { start(introduce()); }
    Routine introduce();

    Inject<class FirstSteps> _firstSteps{this};
    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<struct PlayerArrivedSignal> _playerArrivedSignal{this};
    Inject<class NeverEndingBonus> _bonus{this};
};

}  // namespace pyxa
