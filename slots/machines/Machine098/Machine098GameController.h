#pragma once
#include "slots/engine/dress/PickGameController.h"

namespace Kelvra::Pyxa::Slots::Machine098 {

// Lets the player look for fruits until the one that is won has shown three times.
class Machine098GameController : public PickGameController {
public:
    std::vector<Ref<AnimationMachine>> Fruits;  // with their prizes, below the board

    using PickGameController::PickGameController;

protected:
    std::vector<int> PrizesToShow() override;
    void ShowWinners() override;
    bool isLandingHeard(std::size_t) const override { return !CurrentReelsGroupController->IsForceStop(); }
};

}  // namespace Kelvra::Pyxa::Slots::Machine098
