#pragma once
#include "slots/v2/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

using namespace Framework;

// Its scatters count on the three middle reels alone, in a row from the first of them.
class Machine147GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    std::vector<bool> GetFGLandingSoundMask() const override;
    bool isLandingHeard(std::size_t reel) const override;
    bool isLandingWaitedFor() const override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
