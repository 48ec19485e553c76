/*
 * Adds the show of free spins to the course of an ordinary game. At the start of a spin the
 * evaluation is already known, and from it comes a mask of the reels whose scatters count; the
 * reel stops, their sounds and the wait at the end of the spin all read that mask. After the wins
 * the triggering combo is highlighted, and at the end of the round free spins are started,
 * extended or finished. The _hush routine silences the music during wins and must be stopped
 * wherever something else takes over the volume.
 */
#include "slots/engine/game/FreeSpinsGameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots {

void FreeSpinsGameController::members(Members& m) {
    SlotGameController::members(m);
    m("SoundFGTrigger", SoundFGTrigger)("SoundFGPopUp", SoundFGPopUp)("SoundAnticipation", SoundAnticipation);
    m("MusicFreeGame", MusicFreeGame);
}

// Gives an empty default if there is no evaluation or it is of another kind, so callers need no
// check. The reference belongs to the current evaluation, so ask again rather than keep it.
const FreeSpinsEvaluationData& FreeSpinsGameController::freeSpins() const {
    static const FreeSpinsEvaluationData none;
    const auto* data = dynamic_cast<const FreeSpinsEvaluationData*>(CurrentEvaluationData());
    return data ? *data : none;
}

// A game may break off in the middle of a pop-up, an anticipation or a hushed win. Stopping _hush
// alone would leave the music silent, hence the volume is set back last, after FinishFreeSpins has
// changed the music.
void FreeSpinsGameController::HandleGameBrokenOff() {
    SlotGameController::HandleGameBrokenOff();
    hideAnticipation();
    if (_isFreeSpinsStarted) FinishFreeSpins();
    _hush.stop();
    SetMusicVolume(1);
}

bool FreeSpinsGameController::showsScatter(std::size_t reel) const {
    const ReelEvaluationData& data = *CurrentEvaluationData()->ReelsData()[reel];
    return std::ranges::any_of(Scatters, [&](Symbol scatter) { return data.shows(scatter); });
}

std::vector<bool> FreeSpinsGameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask(CurrentEvaluationData()->ReelsData().size());
    // The row ends at the first reel without a scatter. With FirstScatterReel 0 and scatters on
    // reels 0, 1 and 3 of five, the mask is true for 0 and 1 alone.
    for (std::size_t reel = FirstScatterReel; reel < mask.size() && showsScatter(reel); reel++) mask[reel] = true;
    return mask;
}

// The free games may be played on other strips. What is in sight stays until it scrolls away.
Routine FreeSpinsGameController::HandleRoundBegin() {
    CurrentReelsGroupController->checkModifiedStripsAndRedraw(CurrentEvaluationData()->ReelsData(), false);
    co_return;
}

Routine FreeSpinsGameController::HandleSpinBegin() {
    // FreeSpinsLeft already includes spins that this very spin will win. With 12 left, 5 of them
    // new, the counter shows 7 until ReTriggerFreeSpins announces the rest.
    SetFreeSpinsCounter(freeSpins().FreeSpinsLeft - freeSpins().FreeSpinsRetriggered);
    // Has to be set before the reels stop, because the stop handlers index it by reel without
    // checking its size.
    _fgLandingSoundMask = GetFGLandingSoundMask();
    co_await SlotGameController::HandleSpinBegin();
}

void FreeSpinsGameController::onReelSpinStop(SlotReelController& reel) {
    const int index = reel.Reel().Index;
    const auto isOneOf = [](const std::vector<Symbol>& symbols, Symbol symbol) {
        return std::ranges::find(symbols, symbol) != symbols.end();
    };
    for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
        const bool isScatter = isOneOf(Scatters, shown->Symbol);
        if (!isScatter && !isOneOf(Wilds, shown->Symbol)) continue;
        auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown->View().Animator.get());
        if (!animator) continue;
        animator->SortingOrder = index + 1;  // later reels above earlier ones
        // Wilds just get their place in the drawing order here; the landing show is for scatters
        // on reels in the mask.
        if (isScatter && _fgLandingSoundMask[static_cast<std::size_t>(index)]) animator->ShowStopping();
    }
    SlotGameController::onReelSpinStop(reel);
}

void FreeSpinsGameController::PlayReelStopSound(SlotReelController& reel) {
    const auto index = static_cast<std::size_t>(reel.Reel().Index);
    if (_fgLandingSoundMask[index] && isLandingHeard(index)) {
        // Without a sound of its own a reel uses a numbered name that counts from 1, so index 2
        // plays "scatter_landing_3".
        const bool isGiven = index < SoundsFGLanding.size();
        SoundService->play(isGiven ? SoundsFGLanding[index] : "scatter_landing_" + std::to_string(index + 1), false);
    }
    SlotGameController::PlayReelStopSound(reel);
}

AudioHandler FreeSpinsGameController::PlayWinSound() {
    const AudioHandler win = SlotGameController::PlayWinSound();
    if (HushesMusic && win) {
        // An earlier hush would otherwise bring the music back while the new win is still heard.
        _hush.stop();
        _hush = start(HushMusic(win.Length()));
    }
    return win;
}

// Where other music follows, this one stays silent.
Routine FreeSpinsGameController::HushMusic(float duration) {
    const AudioHandler music = MusicService->GetPlayMusicBackController();
    // After the last free spin, as after a trigger, the volume stays at 0, since the music is
    // about to change anyway.
    const bool isLastSpin = IsBonusGame() && freeSpins().FreeSpinsLeft == 0;
    SetMusicVolume(0);
    if (freeSpins().IsFreeSpinsTriggered || isLastSpin) co_return;
    co_await seconds(duration);
    // If other music has started during the wait, its volume is left alone.
    if (music == MusicService->GetPlayMusicBackController()) SetMusicVolume(1);
}

void FreeSpinsGameController::SetMusicVolume(float volume) {
    if (HushesMusic) MusicService->GetPlayMusicBackController().SetVolume(volume, 0.2F);
}

Routine FreeSpinsGameController::SkipWin() {
    // Asked before the stop, which ends the routine. A hush that is already over has either
    // restored the volume or left it at 0 on purpose.
    if (_hush.isRunning()) SetMusicVolume(1);
    _hush.stop();
    return SlotGameController::SkipWin();
}

void FreeSpinsGameController::onAnticipationStart(SlotReelController& reel) {
    // Once the player has stopped the reels, the sound is left out, but blur and frame still
    // appear.
    if (!CurrentReelsGroupController->IsForceStop()) _anticipationSound = SoundService->play(SoundAnticipation, false);
    const auto index = static_cast<std::size_t>(reel.Reel().Index);
    reel.View->StartBlurring(CurrentReelsGroupController->AnticipationDuration(reel.Reel().Index));
    if (index < AnticipationFrames.size() && AnticipationFrames[index]) AnticipationFrames[index]->setActive(true);
}

void FreeSpinsGameController::onAnticipationFinish(SlotReelController&) {
    hideAnticipation();
}

// Clears all reels and frames, whichever was held back, so it also serves when a game breaks off.
void FreeSpinsGameController::hideAnticipation() {
    _anticipationSound.Stop();
    for (const auto& reel : CurrentReelsGroupController->ReelControllers) reel->View->EndBlurring();
    for (const auto& frame : AnticipationFrames) {
        if (frame) frame->setActive(false);
    }
}

// With a mask of false, true, true this holds for reel 1 alone. If nothing has landed, the search
// ends at the size of the mask, which matches no reel.
bool FreeSpinsGameController::isFirstLanding(std::size_t reel) const {
    return std::ranges::find(_fgLandingSoundMask, true) - _fgLandingSoundMask.begin() ==
           static_cast<std::ptrdiff_t>(reel);
}

bool FreeSpinsGameController::hasAnyLanded() const {
    return std::ranges::find(_fgLandingSoundMask, true) != _fgLandingSoundMask.end();
}

bool FreeSpinsGameController::showsWild() const {
    return std::ranges::any_of(CurrentEvaluationData()->ReelsData(), [&](const auto& reel) {
        return std::ranges::any_of(Wilds, [&](Symbol wild) { return reel->shows(wild); });
    });
}

// Normally the whole mask must be true. After a forced stop a single landed reel is enough.
bool FreeSpinsGameController::isLandingWaitedFor() const {
    if (CurrentReelsGroupController->IsForceStop()) return hasAnyLanded();
    return std::ranges::find(_fgLandingSoundMask, false) == _fgLandingSoundMask.end();
}

Routine FreeSpinsGameController::handleSpinEnd() {
    if (isLandingWaitedFor()) co_await seconds(0.5);
    co_await SlotGameController::handleSpinEnd();
}

Routine FreeSpinsGameController::HandleSpinWin(std::int64_t previouslyAccumulatedWin) {
    co_await SlotGameController::HandleSpinWin(previouslyAccumulatedWin);
    if (freeSpins().IsFreeSpinsTriggered || freeSpins().FreeSpinsRetriggered > 0) co_await HighlightFGCombo();
}

Routine FreeSpinsGameController::HighlightFGCombo() {
    SoundService->play(SoundFGTrigger, false);
    CurrentReelsGroupController->darkenReelsBackground();
    std::vector<WinData> wins;
    for (const Combo& combo : CurrentEvaluationData()->ReelsCombos()) {
        if (combo.RuleSetId == TriggerRuleSet) wins.push_back(WinData::of(combo, DetermineShowLineIsNeeded(combo)));
    }
    if (!wins.empty()) co_await playWinAnimations(std::move(wins));
}

// The order lets one round do several things. A last spin that wins more spins has FreeSpinsLeft
// above 0 and so does not finish them. The mask is cleared but keeps its size, so it can still be
// indexed by reel.
Routine FreeSpinsGameController::HandleRoundEnd() {
    if (freeSpins().IsFreeSpinsTriggered) co_await StartFreeSpins();
    if (freeSpins().FreeSpinsRetriggered > 0) co_await ReTriggerFreeSpins();
    if (_isFreeSpinsStarted && freeSpins().FreeSpinsLeft == 0) FinishFreeSpins();
    _fgLandingSoundMask.assign(_fgLandingSoundMask.size(), false);
}

Routine FreeSpinsGameController::StartFreeSpins() {
    // Set before the first wait, so that HandleGameBrokenOff cleans up even while the pop-up is
    // showing.
    _isFreeSpinsStarted = true;
    MusicService->PlayClip(MusicFreeGame);
    co_await ShowTriggerFreeSpinsPopUp(std::to_string(freeSpins().FreeSpinsLeft), true);
    co_await seconds(0.5);
}

Routine FreeSpinsGameController::ReTriggerFreeSpins() {
    // A hush still running could raise the volume in the middle of the pop-up.
    _hush.stop();
    SetMusicVolume(0);
    co_await ShowTriggerFreeSpinsPopUp("+" + std::to_string(freeSpins().FreeSpinsRetriggered), false);
    SetMusicVolume(1);
    SetFreeSpinsCounter(freeSpins().FreeSpinsLeft);
    co_await seconds(0.5);
}

Routine FreeSpinsGameController::ShowTriggerFreeSpinsPopUp(std::string text, bool showsFreeGame) {
    SoundService->play(SoundFGPopUp, false);
    FreeSpinsPopUpText->setText(text);
    FreeSpinsTriggerPopUp->object().setActive(true);
    co_await FreeSpinsTriggerPopUp->show();
    co_await seconds(PopUpDuration);
    // At the start of free spins the scene changes while the pop-up is up. A retrigger finds it
    // changed already and skips this.
    if (showsFreeGame) {
        SetReelBackground(ReelBackgroundFreeSpins);
        FreeSpinsBackground->appear();
        FreeSpinsCounter->appear();
    }
    co_await FreeSpinsTriggerPopUp->hide();
    FreeSpinsTriggerPopUp->object().setActive(false);
}

void FreeSpinsGameController::FinishFreeSpins() {
    _isFreeSpinsStarted = false;
    SetReelBackground(ReelBackgroundBase);
    // The pop-up is normally gone by now, but not if the game broke off while it was shown.
    FreeSpinsTriggerPopUp->object().setActive(false);
    FreeSpinsBackground->disappear();
    FreeSpinsCounter->disappear();
    MusicService->PlayLowerChannel();
}

void FreeSpinsGameController::SetReelBackground(const PicturePtr& picture) {
    if (!picture) return;
    for (const auto& reel : CurrentReelsGroupController->ReelControllers) reel->View->SetBackground(picture);
}

void FreeSpinsGameController::SetFreeSpinsCounter(int count) {
    if (FreeSpinsCounterText) FreeSpinsCounterText->setText(std::to_string(count));
}

}  // namespace Kelvra::Pyxa::Slots
