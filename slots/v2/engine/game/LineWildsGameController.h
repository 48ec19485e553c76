#pragma once
#include "slots/v2/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// For machines of three reels and one line whose wilds multiply its win. A wild that lands on the line makes a show of
// itself, two of them have the last reel held back, and the reels are lit from a win to the next game.
class LineWildsGameController : public FreeSpinsGameController {
public:
    std::vector<Ref<SceneObject>> WinLights;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    static bool isOnWild(const SlotReelControllerV2& reel);  // rests on one, or lands

    Routine HandleSpinBegin() override;
    void onReelSpinStop(SlotReelControllerV2& reel) override;
    void PlayReelStopSound(SlotReelControllerV2& reel) override;
    Routine playWinAnimations(std::vector<WinDataV2> wins) override;
    Routine ResetWinController() override;
    void HandleGameBrokenOff() override;

private:
    void lightReels(bool isLit);
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
