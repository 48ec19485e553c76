#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"
#include "slots/machines/Machine001/Machine001WinController.h"

namespace Kelvra::Pyxa::Slots::Machine001 {

// Spreads a wild on the second or fourth reel over the whole reel before the wins are shown.
class Machine001GameController : public FreeSpinsGameController {
public:
    Sound SoundExpandingWild = "expanding_wild";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleRoundBegin() override;
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override;
    void OnGaffingStart() override;

private:
    auto& expandedWilds() const { return static_cast<Machine001WinController&>(*WinController).ExpandedWilds; }
    void hideExpandedWilds();
    bool expandWilds();
};

}  // namespace Kelvra::Pyxa::Slots::Machine001
