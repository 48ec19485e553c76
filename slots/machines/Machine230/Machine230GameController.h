#pragma once
#include "slots/engine/dress/WheelGameController.h"
#include "slots/machines/Machine230/Machine230EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine230 {

// Spins the wheel as one more reel beside the others.
class Machine230GameController : public WheelGameController {
public:
    Ref<SlotReelsGroupController> WheelReels;
    Ref<WinControllerDefault> WheelWinController;  // plays the wedge that wins
    Ref<SceneObject> WheelLights, WedgeLight;        // while the wheel turns, and from its stop to the next spin
    Sound SoundWheelSpin = "wheel_spin";
    std::vector<WinSound> SoundsWheelWin{{"wheel_win_big", 500}, {"wheel_win_medium", 50}, {"wheel_win_small", 10}};

    using WheelGameController::WheelGameController;

    Machine230EvaluationController& evaluation() const {
        return static_cast<Machine230EvaluationController&>(Evaluation());
    }

protected:
    std::vector<bool> GetFGLandingSoundMask() const override { return {false, false, spin().WheelIsTriggered}; }
    Routine HandleInitialization() override;
    Routine handleGameBegin() override;
    Routine HandleSpinBegin() override;
    Routine HandleRoundEnd() override;
    Routine SpinWheel() override;
    Routine ResetWinController() override;
    void HandleGameBrokenOff() override;

private:
    void updateGaffingDataBonus();
};

}  // namespace Kelvra::Pyxa::Slots::Machine230
