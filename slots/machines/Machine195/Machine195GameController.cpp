/*
 * Leads the player through the round once the reels have stopped. If the evaluation has turned the
 * tower, the BONUS is shown, the view goes up, and the drums spin to the offer that the spin data
 * already holds. Each refusal has the evaluation write the next offer over the present one before
 * the drums turn again. What the data holds when the view comes down is what the round pays.
 */
#include "slots/machines/Machine195/Machine195GameController.h"

#include "core/audio/ISoundService.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

// The pay table follows the bet, too.
void Machine195GameController::onWagerChanged(std::int64_t, std::int64_t newWager) {
    // The evaluation does this again before each spin. Here it lets the pays change as soon as the
    // bet does.
    evaluation().MathConfig.ActivateContextOf(newWager);
    TopPanelText->setText(newWager < Machine195MathConfig::BIG_BET ? "BET 10K + FOR AN EXTRA TOP TOWER OFFER!"
                                                                   : "EXTRA TOP TOWER OFFER ACTIVATED!");
}

// Wilds are greeted while all reels may show one, the BONUS only on the line.
std::vector<bool> Machine195GameController::GetFGLandingSoundMask() const {
    std::vector<bool> mask = FreeSpinsGameController::GetFGLandingSoundMask();
    // The last reel may show a BONUS above or below the line, and then its entry becomes false
    // even if the base class had set it.
    if (spin().ReelsData().back()->shows(evaluation().MathConfig.BONUS)) mask.back() = spin().IsTowerTriggered();
    return mask;
}

Routine Machine195GameController::HandleRoundEnd() {
    if (spin().IsTowerTriggered()) {
        co_await HighlightBonusSymbol();
        co_await PlayBonusGame();
        SlotGameController::PlayWinSound(spin().TowerTotalFactors);
        bangFrontPanelMeter(spin().TotalWin());
    }
    co_await FreeSpinsGameController::HandleRoundEnd();
}

Routine Machine195GameController::HighlightBonusSymbol() {
    // Third reel, middle row, both counted from 0. BONUS stands on no other reel.
    constexpr Cell onLine{2, 1};
    SoundService->play(SoundBonusTrigger, false);
    CurrentReelsGroupController->darkenReelsBackground();
    co_await playWinAnimations({{.Hits = {onLine}, .ShowLines = false}});
    co_await ResetWinController();
}

Routine Machine195GameController::PlayBonusGame() {
    co_await Place->LookUp();
    co_await SpinTower();
    while (spin().OffersLeft > 0) {
        // The number told leaves out the last draw, since that one is paid without a question.
        // With three offers the popup says that 1 remains, then LAST OFFER, and after a second
        // refusal the loop ends with OffersLeft at 0.
        co_await OfferPopup->Ask(spin().TotalWin(), spin().OffersLeft - 1, spin().IsBestOption());
        if (OfferPopup->IsAccepted()) break;
        evaluation().TriggerTower(spin());
        co_await SpinTower();
    }
    co_await Place->LookDown();
}

Routine Machine195GameController::SpinTower() {
    constexpr ReelsSpinData timing{.AccelerationDuration = 2,
                                   .StartEasing = Ease::Linear,
                                   .SpinningSpeed = 2400,
                                   .SpinningDuration = 1,
                                   .StoppingDistance = 200};
    SoundService->play(SoundTowerDrumSpin, false);
    std::vector<OperationPtr> spins;
    for (const auto& drum : Tower->ReelControllers) {
        // The size of spins is the number of drums started so far, and so the index of the present
        // one. The drums start half a second apart and turn together, which is why their
        // operations are gathered here and waited for afterwards.
        spins.push_back(Tower->processReelSpin(*drum, spin().TowerIndexes[spins.size()], timing, SpinDirection::RIGHT));
        co_await seconds(0.5);
    }
    for (const OperationPtr& spin : spins) co_await spin;
    co_await HighlightTowerSymbols();
}

void Machine195GameController::OnDrumStop(SlotReelController&) {
    SoundService->play(SoundTowerDrumStop, false);
}

Routine Machine195GameController::HighlightTowerSymbols() {
    co_await seconds(0.5);
    // An offer of 0 gets no cheer but takes the same two seconds.
    if (spin().TowerTotalFactors > 0) {
        SoundService->play(SoundTowerHighlight, false);
        for (const auto& drum : Tower->ReelControllers) drum->View->CurrentSymbol()->View().Animator->play();
    }
    co_await seconds(1.5);
}

void Machine195GameController::HandleGameBrokenOff() {
    FreeSpinsGameController::HandleGameBrokenOff();
    // A round that breaks off in the middle of the bonus doesn't come to the end of Ask or to
    // LookDown, so the popup and the view are put back here.
    OfferPopup->object().setActive(false);
    Place->Leave();
}

}  // namespace Kelvra::Pyxa::Slots::Machine195
