#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// Asks those who have played a while, once, where the house may write to them.
class EmailPrompt : public Service {
protected:
    void construct() override;

private:
    void onMachineLeft(const SlotGameExitArgs&);
    Routine ask();

    Inject<class Guards> _guards{this};
    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<class IStatsService> _stats{this};
    Inject<class Navigation> _navigation{this};
    Inject<class PlayerProfile> _profile{this};
    Inject<PostEmailSignal> _postEmailSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};
    RoutineHandle _asking;
};

}  // namespace pyxa
