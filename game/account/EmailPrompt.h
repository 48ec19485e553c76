#pragma once
#include "app/session/ShellSignals.h"
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class Guards;
class IPyxaUIManager;
class IStatsService;
class Navigation;
class PlayerProfile;

// Asks those who have played a while, once, where the house may write to them.
class EmailPrompt : public Service {
protected:
    void construct() override;

private:
    void onMachineLeft(const SlotGameExitArgs&);
    Routine ask();

    Inject<Guards> _guards{this};
    Inject<IPyxaUIManager> _uiManager{this};
    Inject<IStatsService> _stats{this};
    Inject<Navigation> _navigation{this};
    Inject<PlayerProfile> _profile{this};
    Inject<PostEmailSignal> _postEmailSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};
    RoutineHandle _asking;
};

}  // namespace pyxa
