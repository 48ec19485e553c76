/*
 * Runs a pick bonus after the wins of a spin: it shows the winning combo, moves the camera up to
 * the board, waits for the picks, shows the winners, returns and pays. StartBonusGame holds this
 * order, while clicks arrive on their own through SelectSymbol; the two meet in
 * _openedSymbolsCount. What the picks show comes from the spin's evaluation, so the player's
 * choice of item does not change the win. _camera is set while the board is open, which tells
 * HandleGameBrokenOff whether there is anything to undo.
 */
#include "slots/engine/dress/PickGameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/utility/StringUtil.h"
#include "slots/cabinet/CabinetController.h"
#include "slots/camera/WorldCameraController.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace Kelvra::Pyxa::Slots {

using Zimbre::StringUtil::GetUSFormat4Symbols;

// The one on the last reel counts only with one on the first.
bool PickGameController::landsWithOuterWild(std::size_t reel) const {
    const auto& reels = CurrentEvaluationData()->ReelsData();
    const bool isOuter = reel == 0 || reel + 1 == reels.size();
    // For the first reel both checks look at the same reel, so its wild counts alone. Without an
    // OuterWild nothing lands this way.
    return OuterWild && isOuter && reels.front()->shows(OuterWild) && reels[reel]->shows(OuterWild);
}

std::vector<bool> PickGameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask = FreeSpinsGameController::GetFGLandingSoundMask();
    // Landings that the free spins have found already are kept; the wild only adds to them.
    for (std::size_t reel = 0; reel < mask.size(); reel++) mask[reel] = mask[reel] || landsWithOuterWild(reel);
    return mask;
}

void PickGameController::onReelSpinStop(SlotReelController& reel) {
    FreeSpinsGameController::onReelSpinStop(reel);
    if (!landsWithOuterWild(static_cast<std::size_t>(reel.Reel().Index))) return;
    for (const ReelSymbol& shown : reel.getCurrentDisplayedSymbols()) {
        if (shown->Symbol != OuterWild) continue;
        if (auto* animator = dynamic_cast<OverlayingSymbolAnimator*>(shown->View().Animator.get()))
            animator->ShowStopping();
    }
}

Routine PickGameController::handlePostWinAnimation() {
    if (!spin().IsBonusTriggered) co_return;
    co_await HighlightBonusCombo();
    co_await ResetWinController();
    co_await StartBonusGame();
}

Routine PickGameController::HighlightBonusCombo() {
    SoundService->play(SoundBonusTrigger, false);
    CurrentReelsGroupController->darkenReelsBackground();
    // The evaluation must hold a combo of BonusRuleSet whenever the bonus is triggered.
    // DetermineShowLineIsNeeded keeps that combo out of the usual line show, so this is where it
    // is seen.
    co_await playWinAnimation(*CurrentEvaluationData()->getCombo(BonusRuleSet));
}

Routine PickGameController::StartBonusGame() {
    constexpr float cameraMove = 1.5F;
    Initialize();
    BonusGame->appear();
    ShowTopper(false);
    MusicService->PlayClip(MusicBonusGame);
    _camera = WorldCameraController::forMachine(object());
    co_await _camera->translate({0, 0.72F, 0}, cameraMove);
    // Both run beside the picks. Their handles are kept because the highlighting has no end of its
    // own and must be stopped.
    _shaking = start(ShakeBonusSymbols());
    _highlighting = start(HighlightSelectedBonusSymbols());
    // SelectSymbol moves the count on with each click, and the routine resumes once it has reached
    // the number of prizes.
    co_await until([this] { return _openedSymbolsCount == _indexes.size(); });
    co_await FinishBonusGame();
    if (IsWinShownOnBoard) co_await ShowBonusPopUp();
    co_await _camera->revertTranslate(cameraMove);
    LeaveBoard();
    if (!IsWinShownOnBoard) co_await ShowBonusPopUp();
    // Paid only once the camera is back at the reels, wherever the pop-up was shown.
    PayBonus();
    co_await seconds(1.3);
}

void PickGameController::Initialize() {
    for (const auto& item : BonusSymbols) item->Initialize();
    _indexes = PrizesToShow();
    _openedSymbolsCount = 0;
    ShowPicks();
}

void PickGameController::SelectSymbol(PickItem& item) {
    SoundService->play(SoundSymbolPick, false);
    SoundService->play(SoundSymbolRevealing, false);
    // The count tells which pick this is, whatever item was clicked: with _indexes 4, 1, 2 the
    // second click shows Prizes[1]. It must not pass the size of _indexes, which is why the last
    // pick disables all items.
    const int index = _indexes[_openedSymbolsCount++];
    item.ShowIcon(index, Prizes[static_cast<std::size_t>(index)]);
    ShowPicks();
    if (_openedSymbolsCount < _indexes.size()) return;
    for (const auto& each : BonusSymbols) each->Disable();
}

void PickGameController::ShowPicks() {
    if (!PicksCounter) return;
    const std::size_t left = _indexes.size() - _openedSymbolsCount;
    PicksCounter->setText(left == 0 ? "" : std::to_string(left) + (left == 1 ? " PICK LEFT" : " PICKS LEFT"));
    std::int64_t win = 0;
    // BonusWins is read in the order of the picks and needs an entry for each. Wins of 500 and
    // 1000 add up to 1500 after the second.
    for (std::size_t i = 0; i < _openedSymbolsCount; i++) win += spin().BonusWins[i];
    PicksWinText->setText(win == 0 ? "" : "WIN " + GetUSFormat4Symbols(win));
}

// Never the same one twice in a row.
Routine PickGameController::ShakeBonusSymbols() {
    const PickItem* last = nullptr;
    while (true) {
        std::vector<PickItem*> closed;
        for (const auto& item : BonusSymbols) {
            // A negative Index marks an item that has not been picked. The routine ends when no
            // such item is left but the one shaken last.
            if (item->Index < 0 && item.get() != last) closed.push_back(item.get());
        }
        if (closed.empty()) co_return;
        PickItem& next = *closed[ShowRandom.below(static_cast<std::uint32_t>(closed.size()))];
        next.Shake();
        last = &next;
        co_await seconds(ShakeInterval);
    }
}

Routine PickGameController::HighlightSelectedBonusSymbols() {
    while (true) {
        for (const auto& item : BonusSymbols) {
            if (item->IsSelected) item->Select();
        }
        co_await seconds(3);
    }
}

Routine PickGameController::FinishBonusGame() {
    _shaking.stop();
    _highlighting.stop();
    // An item sets IsSelected one second after its pick. With a shorter wait, ShowWinners would
    // pass over the last one.
    co_await seconds(1.1);  // until the last one has opened
    // Not awaited, so the sound plays while the winners are shown.
    start(PlaySymbolMatchSound());
    ShowWinners();
    // With a HoldTime of 3 the board stays for 1.1 + 2 = 3.1 seconds after the last pick.
    co_await seconds(HoldTime - 1);
}

void PickGameController::ShowWinners() {
    for (const auto& item : BonusSymbols) {
        if (item->IsSelected) item->Win();
    }
}

// The music steps back for it.
Routine PickGameController::PlaySymbolMatchSound() {
    constexpr float fade = 0.2F;
    AudioHandler music = MusicService->GetPlayMusicBackController();
    const float length = SoundService->play(SoundSymbolHighlight, false).Length();
    music.FadeOut(fade, ActionType::None);
    co_await seconds(length);
    music.FadeIn(fade);
}

Routine PickGameController::ShowBonusPopUp() {
    if (BonusWinPopUp) co_await BonusWinPopUp->Tell(spin().BonusTotalWin, *SoundService);
}

void PickGameController::PayBonus() {
    SlotGameController::PlayWinSound(spin().BonusFactor);
    bangFrontPanelMeter(spin().BonusTotalWin);
}

void PickGameController::LeaveBoard() {
    // Marks the board as left, so that a game broken off later does not move the camera or change
    // the music again.
    _camera = {};
    for (const auto& item : BonusSymbols) item->Disable();
    BonusGame->disappear(0);
    ShowTopper(true);
    MusicService->PlayLowerChannel();
}

// It would stand before the board.
void PickGameController::ShowTopper(bool isShown) {
    if (Cabinet->Topper) Cabinet->Topper->setActive(isShown);
}

void PickGameController::HandleGameBrokenOff() {
    FreeSpinsGameController::HandleGameBrokenOff();
    _shaking.stop();
    _highlighting.stop();
    if (BonusWinPopUp) BonusWinPopUp->object().setActive(false);
    // Without a camera the board is not open: it was not reached, or has been left already.
    if (!_camera) return;
    // The way back is not awaited; the board is gone at once while the camera still moves.
    _camera->revertTranslate(0.3F);
    LeaveBoard();
}

}  // namespace Kelvra::Pyxa::Slots
