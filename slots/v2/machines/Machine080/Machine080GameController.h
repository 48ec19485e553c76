/*
 * Checks the symbols in view when a reel stops and plays an extra sound if one of them has a
 * factor above 0. The base class then handles the stop as usual, with or without that sound.
 */
#pragma once
#include "core/audio/ISoundService.h"
#include "slots/v2/engine/game/FreeSpinsGameController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine080 {

// The wild that multiplies is heard when it lands.
class Machine080GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    void PlayReelStopSound(SlotReelControllerV2& reel) override {
        const auto multiplies = [](const ReelSymbol& shown) { return shown->Symbol->Factor() > 0; };
        if (std::ranges::any_of(reel.getCurrentDisplayedSymbols(), multiplies)) SoundService->play("scatter_landing_2");
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
};

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine080
