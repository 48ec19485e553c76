#pragma once
#include "engine/ui/Label.h"
#include "slots/engine/evaluation/FreeSpins.h"
#include "slots/engine/game/GameWidget.h"
#include "slots/engine/game/SlotGameController.h"

namespace Kelvra::Pyxa::Slots {

// Shows what a machine with free spins has in common with all others of the kind: scatters that land with a sound and
// a show, the reel that is held back while one more would win, the pop-up that announces the spins, their counter,
// background and music. A machine whose evaluation wins no free spins never shows any of it.
class FreeSpinsGameController : public SlotGameController {
public:
    // What the machine's template sets.
    std::vector<Symbol> Scatters;
    std::size_t FirstScatterReel = 0;
    std::vector<Symbol> Wilds;  // make a show of themselves as well
    int TriggerRuleSet = -1;    // whose win is shown before the pop-up
    Ref<GameWidget> FreeSpinsTriggerPopUp, FreeSpinsCounter, FreeSpinsBackground;
    Ref<Label> FreeSpinsPopUpText, FreeSpinsCounterText;
    std::vector<Ref<SceneObject>> AnticipationFrames;        // one for each reel
    std::vector<Sound> SoundsFGLanding;                      // the same; "scatter_landing_1" and so on
    PicturePtr ReelBackgroundBase, ReelBackgroundFreeSpins;  // none: the reels stay as they are
    Sound SoundFGTrigger = "free_spins_trigger";
    Sound SoundFGPopUp = "window_open";
    Sound SoundAnticipation = "anticipation";
    Sound MusicFreeGame = "free_spins_music";
    float PopUpDuration = 2;   // seconds
    bool HushesMusic = false;  // as long as a win or the news of more free spins is heard

    using SlotGameController::SlotGameController;
    void members(Members& m) override;

protected:
    // The reels whose scatters still count in this spin, and so land with a sound. Unless a machine has a rule of its
    // own: those of an unbroken row from the first reel that has any.
    virtual std::vector<bool> GetFGLandingSoundMask() const;
    bool showsScatter(std::size_t reel) const;
    // Whether a landing is heard, though the player may have stopped the reels.
    virtual bool isLandingHeard(std::size_t) const { return true; }
    // Whether the wins wait until the show of what has landed is over.
    virtual bool isLandingWaitedFor() const;
    virtual Routine StartFreeSpins();
    virtual Routine ReTriggerFreeSpins();
    virtual void FinishFreeSpins();
    Routine HighlightFGCombo();  // the win of TriggerRuleSet

    bool isFirstLanding(std::size_t reel) const;
    bool hasAnyLanded() const;
    bool showsWild() const;
    void SetReelBackground(const PicturePtr& picture);  // none: it stays as it is
    // The free spins of the spin that is played; nothing special on other machines.
    const FreeSpinsEvaluationData& freeSpins() const;

    Routine HandleRoundBegin() override;
    Routine HandleSpinBegin() override;
    Routine handleSpinEnd() override;
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override;
    Routine HandleRoundEnd() override;
    void HandleGameBrokenOff() override;
    void onReelSpinStop(SlotReelController& reel) override;
    void onAnticipationStart(SlotReelController& reel) override;
    void onAnticipationFinish(SlotReelController& reel) override;
    void PlayReelStopSound(SlotReelController& reel) override;
    AudioHandler PlayWinSound() override;
    Routine SkipWin() override;

private:
    Routine ShowTriggerFreeSpinsPopUp(std::string text, bool showsFreeGame);
    void hideAnticipation();
    Routine HushMusic(float duration);
    void SetMusicVolume(float volume);
    void SetFreeSpinsCounter(int count);

    std::vector<bool> _fgLandingSoundMask;
    bool _isFreeSpinsStarted = false;
    AudioHandler _anticipationSound;
    RoutineHandle _hush;
};

}  // namespace Kelvra::Pyxa::Slots
