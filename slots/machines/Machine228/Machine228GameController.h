#pragma once
#include "slots/engine/dress/WheelGameController.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/machines/Machine228/Machine228EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

// Turns three wheels side by side, with an arrow above the one whose turn it is.
class Machine228GameController : public WheelGameController {
public:
    std::vector<Ref<WheelController>> Wheels;
    Ref<SceneObject> Pointer;
    Ref<WinPopUp> WheelPopUp;
    Sound MusicFeature = "bonus_music";

    using WheelGameController::WheelGameController;

protected:
    Routine SpinWheel() override;
    void HandleGameBrokenOff() override;

private:
    const Machine228EvaluationData& spin() const {
        return static_cast<const Machine228EvaluationData&>(*CurrentEvaluationData());
    }
    Vec3 PointerPlace(std::size_t wheel) const;
    void StopWheelMusic();

    bool _isWheelStarted = false;
};

}  // namespace Kelvra::Pyxa::Slots::Machine228
