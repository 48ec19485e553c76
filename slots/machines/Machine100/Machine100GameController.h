#pragma once
#include "slots/engine/dress/WheelGameController.h"
#include "slots/machines/Machine100/Machine100EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine100 {

// Bathes golden spins in gold. Free spins are lit in one of two colours, golden ones in the other.
class Machine100GameController : public WheelGameController {
public:
    Ref<GameWidget> GoldBackground;
    PicturePtr ReelBackgroundGold;
    std::vector<Ref<SceneObject>> FreeGameLights, GoldFreeGameLights;  // one for each reel
    Sound SoundGoldReel = "gold_reel";
    Sound MusicBasicFreeGame = "free_spins_music";
    Sound MusicGoldFreeGame = "gold_free_spins_music";

    using WheelGameController::WheelGameController;

protected:
    std::vector<bool> GetFGLandingSoundMask() const override;
    Routine HandleSpinBegin() override;
    Routine handlePostWinAnimation() override;
    Routine StartFreeSpins() override;
    void FinishFreeSpins() override;
    void PlaySpinSound() override;

private:
    const Machine100EvaluationData& spin() const {
        return static_cast<const Machine100EvaluationData&>(*CurrentEvaluationData());
    }
    void SetBackgrounds();

    bool _isGoldShown = false;
};

}  // namespace Kelvra::Pyxa::Slots::Machine100
