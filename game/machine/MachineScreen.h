#pragma once
#include "game/machine/MachineWardrobe.h"
#include "game/navigation/Screen.h"
#include "slots/engine/game/BaseSlotGame.h"
#include "slots/services/SlotSignals.h"

namespace pyxa {

// A machine that the player sits at. What they have begun there is paid when they leave.
class MachineScreen : public Screen {
public:
    BaseSlotGame& machine() const { return *_machine; }

    std::string title() const override;
    std::shared_ptr<Operation<>> load() override;
    void fit() override;
    void enter() override;
    void leave() override;

protected:
    void construct() override;

private:
    Ref<BaseSlotGame> _machine;
    Inject<Injector> _injector{this};
    Inject<MachineWardrobe> _wardrobe{this};
    Inject<SlotGameEnterStartSignal> _slotGameEnterStartSignal{this};
    Inject<SlotGameEnteredSignal> _slotGameEnteredSignal{this};
    Inject<SlotGameExitSignal> _slotGameExitSignal{this};
};

}  // namespace pyxa
