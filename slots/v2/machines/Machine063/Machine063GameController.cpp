/*
 * Turns the background music down for win sounds and for the news of more free spins, and up again
 * afterwards. A single handle holds the pending return of the music, and whatever needs silence
 * next stops it first. The build function joins this controller with the evaluation and the ways
 * win controller, then dresses the machine.
 */
#include "core/audio/IMusicService.h"
#include "slots/v2/engine/dress/MachineDress.h"
#include "slots/v2/machines/Machine063/Machine063EvaluationController.h"

namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063 {

// The music makes room for the sounds of wins and for the news of more free spins.
class Machine063GameController : public FreeSpinsGameController {
public:
    float MusicFadeDuration = 0.2F;

    using FreeSpinsGameController::FreeSpinsGameController;

    void members(Members& m) override {
        FreeSpinsGameController::members(m);
        m("MusicFadeDuration", MusicFadeDuration);
    }

protected:
    std::vector<bool> GetFGLandingSoundMask() const override {
        std::vector<bool> mask(5);
        // The scan ends at the first reel without a scatter: with scatters on reels 1 and 3 but
        // not 2, only reel 1 is set. Reels 0 and 4 stay false.
        for (std::size_t reel = 1; reel < 4 && showsScatter(reel); reel++) mask[reel] = true;
        return mask;
    }
    AudioHandler PlayWinSound() override {
        AudioHandler sound = FreeSpinsGameController::PlayWinSound();
        // Otherwise the return of the music after the previous win could fall into the middle of
        // the new sound.
        _delayedMusic.stop();
        if (sound) _delayedMusic = start(DelayBackgroundMusic(sound.Length()));
        return sound;
    }
    Routine SkipWin() override {
        // This is no coroutine, so the fade is requested at the call itself, before the routine of
        // the base class is handed back.
        if (!isMusicAboutToChange()) AmbientMusicFadeIn();
        return FreeSpinsGameController::SkipWin();
    }
    Routine ReTriggerFreeSpins() override {
        // A return left over from a win sound would raise the music during the announcement.
        _delayedMusic.stop();
        AmbientMusicFadeOut();
        co_await FreeSpinsGameController::ReTriggerFreeSpins();
        AmbientMusicFadeIn();
    }

private:
    void AmbientMusicFadeOut() { MusicService->GetPlayMusicBackController().SetVolume(0, MusicFadeDuration); }
    void AmbientMusicFadeIn() { MusicService->GetPlayMusicBackController().SetVolume(1, MusicFadeDuration); }
    // True when free spins have been triggered or the last one is used up. The music is then not
    // brought back after a win.
    bool isMusicAboutToChange() const {
        return freeSpins().IsFreeSpinsTriggered || (IsBonusGame() && freeSpins().FreeSpinsLeft == 0);
    }
    Routine DelayBackgroundMusic(float delay) {
        AmbientMusicFadeOut();
        if (isMusicAboutToChange()) co_return;
        // The fade begins early so that it ends together with the sound: a sound of 3 seconds and
        // a fade of 0.2 give a wait of 2.8.
        co_await seconds(delay - MusicFadeDuration);
        AmbientMusicFadeIn();
    }

    RoutineHandle _delayedMusic;
};

void build(SceneObject& machine, const SlotThinConfigAssetV2& look) {
    auto evaluation = std::make_unique<Machine063EvaluationController>();
    const Machine063MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine063GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = {math.Z};
    controller.TriggerRuleSet = Machine063MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 10, false}, {"win_medium", 5, false}, {"win_small", 0, false}};
    controller.SoundsFGLanding = {{}, "scatter_landing_1", "scatter_landing_2", "scatter_landing_3"};
    controller.WinController = machine.add<WaysWinControllerV2>();
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slot::v2::Slots::Machine063
