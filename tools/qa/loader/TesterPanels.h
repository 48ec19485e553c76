#pragma once
#include "core/runtime/Service.h"
#include "slots/services/SlotSignals.h"

namespace Kelvra::Zimbre {
class Injector;
}

namespace Kelvra::Pyxa {

// Puts the testers' panel before each machine that is entered.
class TesterPanels : public Service {
protected:
    void Construct() override;

private:
    void onEntered(const SlotGameEnterStartArgs& args);

    Inject<Injector> _injector{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
};

}  // namespace Kelvra::Pyxa
