/*
 * Plays the sounds of the machine and shows which reels stay put, reading the held reels from the
 * evaluation controller and keeping no copy of them. The bet lock is renewed when a spin begins,
 * the frames when the round ends, and both after a game was broken off. The build function at the
 * end creates the controller and must fill the frames before a round can end.
 */
#include "core/audio/ISoundService.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine143/Machine143EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine143 {

// Frames the reels that are held for the next game, and locks the bet as long as there are any.
class Machine143GameController : public FreeSpinsGameController {
public:
    std::vector<Ref<SceneObject>> ReelLockedFrames;
    Sound SoundMoneyLandFlush = "money_stack";
    Sound Sound9MoneyAwarded = "win_burst";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        LockBet();
        return FreeSpinsGameController::HandleSpinBegin();
    }
    void PlayReelStopSound(SlotReelController& reel) override {
        // The wild's sound comes on top of the ordinary stop sound, which the base class still
        // plays.
        if (reel.View->CurrentSymbol()->Symbol == evaluation().MathConfig.WILD)
            SoundService->play(SoundMoneyLandFlush, false);
        FreeSpinsGameController::PlayReelStopSound(reel);
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        // The text must equal the name of the rule in the math config, or a full window of money
        // stays without its own sound.
        if (CurrentEvaluationData()->hasRule("MONEY x9")) SoundService->play(Sound9MoneyAwarded, false);
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    // The frames are not touched when a spin begins, so those of the last round stay lit while the
    // reels turn.
    Routine HandleRoundEnd() override {
        ShowHeldReels();
        return FreeSpinsGameController::HandleRoundEnd();
    }
    // The base class goes first, so that lock and frames follow the state it leaves behind.
    void HandleGameBrokenOff() override {
        FreeSpinsGameController::HandleGameBrokenOff();
        LockBet();
        ShowHeldReels();
    }

private:
    // The cast holds because build passes in exactly this type of evaluation controller.
    const Machine143EvaluationController& evaluation() const {
        return static_cast<const Machine143EvaluationController&>(Evaluation());
    }
    // Assigns the result either way, so the bet is freed again once no reel is held.
    void LockBet() { IsBetLocked = evaluation().isHeld(0) || evaluation().isHeld(1) || evaluation().isHeld(2); }
    void ShowHeldReels() {
        for (int reel = 0; reel < 3; reel++) {
            const bool isHeld = evaluation().isHeld(reel);
            ReelLockedFrames[static_cast<std::size_t>(reel)]->setActive(isHeld);
            CurrentReelsGroupController->getReelByIndex(reel).View->SetBackground(isHeld ? ReelBackgroundFreeSpins
                                                                                             : ReelBackgroundBase);
        }
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine143GameController>(std::make_unique<Machine143EvaluationController>());
    controller.SoundsWin = {{"win_super", 10}, {"win_big", 3}, {"win_medium", 1, false}, {"win_small", 0}};
    dressMachine(controller, look);
    // ShowHeldReels reads indexes 0 to 2, so there must be one light for each of the three reels.
    controller.ReelLockedFrames = addReelLights(machine, *controller.ReelsGroupDefault, look.Accent);
}

}  // namespace Kelvra::Pyxa::Slots::Machine143
