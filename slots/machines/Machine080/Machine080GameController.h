/*
 * Adds a sound to a stopping reel that shows a multiplying symbol, then lets the base class play
 * its usual one.
 */
#pragma once
#include "core/audio/ISoundService.h"
#include "slots/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slots::Machine080 {

// The wild that multiplies is heard when it lands.
class Machine080GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    void PlayReelStopSound(SlotReelController& reel) override {
        const auto multiplies = [](const ReelSymbol& shown) { return shown->Symbol->Factor() > 0; };
        // Heard once per reel, however many such symbols it shows.
        if (std::ranges::any_of(reel.getCurrentDisplayedSymbols(), multiplies)) SoundService->play("scatter_landing_2");
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
};

}  // namespace Kelvra::Pyxa::Slots::Machine080
