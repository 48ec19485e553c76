#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots::Machine101 {


// Reveals how often the wilds in sight pay once a spin has won, and lets the reels glow in free games.
class Machine101GameController : public FreeSpinsGameController {
public:
    std::vector<Ref<SceneObject>> ReelGlowings;  // one for each reel

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleRoundBegin() override;
    Routine handleSpinEnd() override;
    Routine StartFreeSpins() override;
    void FinishFreeSpins() override;

private:
    Routine ShowWildMultipliersSymbols();
    Routine AnimateReelGlowing();

    std::vector<Ref<SceneObject>> _shownMultipliers;
    RoutineHandle _reelGlowing;
    Random _random;  // for the colours
};

}  // namespace Kelvra::Pyxa::Slots::Machine101
