#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots::Machine147 {


// Its scatters come on the three middle reels alone. The wins wait for any of them, and for wilds.
class Machine147GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    bool isLandingHeard(std::size_t reel) const override;
    bool isLandingWaitedFor() const override;
};

}  // namespace Kelvra::Pyxa::Slots::Machine147
