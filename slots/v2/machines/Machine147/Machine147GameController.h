#pragma once
#include "slots/v2/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147 {

using namespace Framework;

// Its scatters come on the three middle reels alone. The wins wait for any of them, and for wilds.
class Machine147GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    bool isLandingHeard(std::size_t reel) const override;
    bool isLandingWaitedFor() const override;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine147
