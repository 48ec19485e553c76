/*
 * Declares the controller that ties the spin data, the tower and the popup together. It keeps no
 * state of the bonus itself: the present offer and the number still to follow are in the
 * evaluation data, which spin() reads afresh at each call. The overrides hook the tower into the
 * round that the base class runs.
 */
#pragma once
#include "slots/engine/dress/OverheadPlace.h"
#include "slots/engine/game/FreeSpinsGameController.h"
#include "slots/machines/Machine195/Machine195EvaluationController.h"
#include "slots/machines/Machine195/Machine195Popup.h"

namespace Kelvra::Pyxa::Slots::Machine195 {

// Looks up to the tower and turns its drums for one offer after another, until the player takes one.
class Machine195GameController : public FreeSpinsGameController {
public:
    // These four are filled in by the build function of the machine and used without a check, so
    // they have to be set before the first bet or spin.
    Ref<OverheadPlace> Place;
    Ref<SlotReelsGroupController> Tower;
    Ref<Machine195Popup> OfferPopup;
    Ref<Label> TopPanelText;
    Sound SoundBonusTrigger = "bonus_trigger";
    Sound SoundTowerDrumSpin = "wheel_spin";
    Sound SoundTowerDrumStop = "reel_stop_1";
    Sound SoundTowerHighlight = "wheel_winning_wedge";

    Machine195GameController() : FreeSpinsGameController(std::make_unique<Machine195EvaluationController>()) {}

    // The cast holds because the constructor hands the base class this very type.
    Machine195EvaluationController& evaluation() const {
        return static_cast<Machine195EvaluationController&>(Evaluation());
    }
    void OnDrumStop(SlotReelController&);

protected:
    bool IsBonusSpin() const override { return spin().IsTowerTriggered(); }
    void onWagerChanged(std::int64_t oldWager, std::int64_t newWager) override;
    std::vector<bool> GetFGLandingSoundMask() const override;
    bool isLandingWaitedFor() const override { return hasAnyLanded(); }
    Routine HandleRoundEnd() override;
    void HandleGameBrokenOff() override;

private:
    // Needs a current evaluation, as the pointer is followed unchecked.
    Machine195EvaluationData& spin() const { return static_cast<Machine195EvaluationData&>(*CurrentEvaluationData()); }
    Routine HighlightBonusSymbol();
    Routine PlayBonusGame();
    Routine SpinTower();
    Routine HighlightTowerSymbols();
};

}  // namespace Kelvra::Pyxa::Slots::Machine195
