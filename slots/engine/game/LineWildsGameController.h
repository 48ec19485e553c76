#pragma once
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots {

// For machines of three reels and one line whose wilds multiply its win. A wild that lands on the line makes a show of
// itself, two of them have the last reel held back, and the reels are lit from a win to the next game.
class LineWildsGameController : public FreeSpinsGameController {
public:
    std::vector<Ref<SceneObject>> WinLights;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    static bool isOnWild(const SlotReelController& reel);  // rests on one, or lands

    Routine HandleSpinBegin() override;
    void onReelSpinStop(SlotReelController& reel) override;
    void PlayReelStopSound(SlotReelController& reel) override;
    Routine playWinAnimations(std::vector<WinData> wins) override;
    Routine ResetWinController() override;
    void HandleGameBrokenOff() override;

private:
    void lightReels(bool isLit);
};

}  // namespace Kelvra::Pyxa::Slots
