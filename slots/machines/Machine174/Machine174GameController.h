#pragma once
#include "slots/engine/dress/PickGameController.h"

namespace Kelvra::Pyxa::Slots::Machine174 {

// Greets the wild, which has only the middle reel to land on.
class Machine174GameController : public PickGameController {
public:
    using PickGameController::PickGameController;

protected:
    std::vector<bool> GetFGLandingSoundMask() const override { return {false, showsScatter(1), false}; }
};

}  // namespace Kelvra::Pyxa::Slots::Machine174
