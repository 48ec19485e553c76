#pragma once
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

class Injector;
class PlayerDataModel;

// Puts the testers' panel before each machine that is entered, unless the casino is for all.
class TesterPanels : public Service {
protected:
    void construct() override;

private:
    void onEntered(const SlotGameEnterStartArgs& args);

    Inject<Injector> _injector{this};
    Inject<PlayerDataModel> _player{this, InjectionObligationType::Optional};  // none where no casino is
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
};

}  // namespace pyxa
