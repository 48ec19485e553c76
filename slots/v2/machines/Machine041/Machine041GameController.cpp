#include "core/audio/IMusicService.h"
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/engine/dress/MultiplierSign.h"
#include "slots/v2/machines/Machine041/Machine041EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041 {

// Hushes the music for as long as a win or the news of more free spins is heard.
class Machine041GameController : public FreeSpinsGameController {
public:
    Ref<MultiplierSign> FreeSpinsAwardLabel;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    AudioHandler PlayWinSound() override {
        const AudioHandler win = FreeSpinsGameController::PlayWinSound();
        if (win) start(DelayBackgroundMusic(win.Length()));
        return win;
    }
    Routine StartFreeSpins() override {
        co_await FreeSpinsGameController::StartFreeSpins();
        FreeSpinsAwardLabel->show(2);
    }
    Routine ReTriggerFreeSpins() override {
        AudioHandler music = MusicService->GetPlayMusicBackController();
        music.Pause();
        co_await FreeSpinsGameController::ReTriggerFreeSpins();
        music.Unpause();
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        FreeSpinsAwardLabel->show(0);
    }

private:
    // Music that another piece has replaced meanwhile stays silent.
    Routine DelayBackgroundMusic(float delay) {
        constexpr float fadeDuration = 0.3F;
        AudioHandler music = MusicService->GetPlayMusicBackController();
        music.FadeOut(fadeDuration, ActionType::None);
        co_await seconds(delay);
        if (music == MusicService->GetPlayMusicBackController()) music.FadeIn(fadeDuration);
    }
};

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto evaluation = std::make_unique<Machine041EvaluationController>();
    const Machine041MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine041GameController>(std::move(evaluation));
    controller.Scatters = math.symbols("SUN MOON");
    controller.SoundsWin = {{"win_big", 20}, {"win_medium", 5}, {"win_small", 0, false}};
    dressMachine(controller, look);
    controller.FreeSpinsAwardLabel = addMultiplierSign(machine, look.Main);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine041
