/*
 * Plays an extra sound when a reel stops with a multiplying symbol in view, and puts the machine
 * together with that controller and its win sounds.
 */
#include "core/audio/ISoundService.h"
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/machines/Machine080/Machine080MathConfig.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine080 {

// The wild that multiplies is heard when it lands.
class Machine080GameController : public FreeSpinsGameController {
public:
    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    void PlayReelStopSound(SlotReelControllerV2& reel) override {
        // A factor of 0 marks a symbol that does not multiply.
        const auto multiplies = [](const ReelSymbol& shown) { return shown->Symbol->Factor() > 0; };
        // One match is enough, so a reel with two such symbols still plays the sound once.
        if (std::ranges::any_of(reel.getCurrentDisplayedSymbols(), multiplies)) SoundService->play("scatter_landing_2");
        // The usual handling of the stop follows in either case.
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
};

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto& controller = machine.add<Machine080GameController>(std::make_unique<Machine080EvaluationController>());
    controller.SoundsWin = {
        {"win_super", 80, false}, {"win_big", 40, false}, {"win_medium", 10, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine080
