/*
 * Joins the wheel game of the base class to this machine's evaluation and adds its own staging.
 * The progress has to be loaded before activation, and the lights and the pop-up have to be set
 * before the first spin, because the methods use them unchecked.
 */
#pragma once
#include "slots/services/SlotProgressController.h"
#include "slots/engine/dress/WheelGameController.h"
#include "slots/engine/dress/WinPopUp.h"
#include "slots/machines/Machine044/Machine044EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine044 {

// Greets the player with dancing symbols, counts up what the wheel pays, and remembers how often the player has spun.
class Machine044GameController : public WheelGameController {
public:
    std::vector<Ref<SceneObject>> WinLights;  // one for each reel
    Ref<WinPopUp> WheelPopUp;
    Sound SoundIntro = "machine_intro";

    Machine044GameController() : WheelGameController(std::make_unique<Machine044EvaluationController>()) {}
    // The cast holds because the constructor passes exactly this type.
    Machine044EvaluationController& evaluation() const {
        return static_cast<Machine044EvaluationController&>(Evaluation());
    }

    std::shared_ptr<Operation<>> LoadInitialData() override;
    void Activate() override;
    void Deactivate() override;

protected:
    bool isLandingWaitedFor() const override { return spin().WheelIsTriggered; }
    // Only the third reel carries WHEEL, so the other two stay false.
    std::vector<bool> GetFGLandingSoundMask() const override { return {false, false, spin().WheelIsTriggered}; }
    Routine HandleSpinBegin() override;
    void PlayReelStopSound(SlotReelController& reel) override;
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override;
    Routine SpinWheel() override;
    Routine HandleGameEnd(ISlotGameResult& result) override;
    void HandleGameBrokenOff() override;

private:
    Routine PlayIntro();
    void SkipIntro();
    void LightWin(bool isOn);
    void Zoom(float fieldOfView, float duration);
    void EndZoom(float duration);
    void SaveProgress();

    RoutineHandle _intro;
    AudioHandler _introSound;
    // Empty at other times, which tells EndZoom that there is nothing to undo.
    Ref<WorldCameraController> _camera;  // while the player is close to the wheel
    float _usualFieldOfView = 0;
    Tween _zoom;
    // Filled by LoadInitialData and not in the constructor, as it needs the slot's id and the
    // injected service.
    std::optional<SlotProgressController<GameProgressDataBase>> _progress;

    Inject<ISlotProgressService> _progressService{this};
};

}  // namespace Kelvra::Pyxa::Slots::Machine044
