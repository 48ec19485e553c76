#pragma once
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace Kelvra::Zimbre {
class Injector;
}

namespace Kelvra::Pyxa {

class PlayerDataModel;

// Puts the testers' panel before each machine that is entered, unless the casino is for all.
class TesterPanels : public Service {
protected:
    void Construct() override;

private:
    void onEntered(const SlotGameEnterStartArgs& args);

    Inject<Injector> _injector{this};
    Inject<PlayerDataModel> _player{this, InjectionObligationType::Optional};  // none where no casino is
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
};

}  // namespace Kelvra::Pyxa
