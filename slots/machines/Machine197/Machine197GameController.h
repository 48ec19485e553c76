#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots::Machine197 {


// A scatter on the last reel is greeted only beside one on the fourth, and none is once the player stops the reels. The
// wins follow at once.
class Machine197GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    std::vector<bool> GetFGLandingSoundMask() const override;
    void onReelSpinStop(SlotReelController& reel) override;
    bool isLandingWaitedFor() const override { return false; }
};

}  // namespace Kelvra::Pyxa::Slots::Machine197
