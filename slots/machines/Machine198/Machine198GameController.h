#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots::Machine198 {


// A scatter on one of the last two reels is greeted only while three of them are still possible.
class Machine198GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    std::vector<bool> GetFGLandingSoundMask() const override;
    bool isLandingHeard(std::size_t reel) const override;
    bool isLandingWaitedFor() const override { return hasAnyLanded() || showsWild(); }
};

}  // namespace Kelvra::Pyxa::Slots::Machine198
