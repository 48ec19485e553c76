/*
 * Declares the controller that presents a spin, with its meters, timings and sounds. It owns no
 * game rules: it creates the evaluation controller, hands it to the base class and reads the
 * results back through evaluation() and spin(). The win from prize wilds is held between the end
 * of the reels' spin and the win display.
 */
#pragma once
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/game/ProgressGameController.h"
#include "slots/machines/Machine108/Machine108EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine108 {

// Nudges reels to their wilds, pays the prizes that wilds carry one by one, and shows how near the super bonus is.
class Machine108GameController : public ProgressGameController {
public:
    Ref<ProgressMeter> NudgeProgress, CreditProgress;
    ReelsSpinData NudgeSpinData{.AccelerationDuration = 0.5F,
                                .SpinningSpeed = 200,
                                .SpinningDuration = 0,
                                .AnticipationDuration = 0,
                                .StoppingDuration = 0.5F,
                                .StoppingDistance = 0,
                                .StopEasing = Ease::InQuad};
    Sound SoundNudgeWild = "nudge_wild_landing";
    // Highest threshold first, because the first one reached is taken. The 0 at the end catches
    // small factors such as 0.5.
    std::vector<WinSound> SoundsCreditWild{{"win_mega", 10}, {"win_big", 2}, {"win_medium", 1}, {"win_small", 0}};

    // The names stand in the order of Progress, credit before nudge. Scope::Bet matches the rule
    // that each bet has its own progress.
    Machine108GameController()
        : ProgressGameController(std::make_unique<Machine108EvaluationController>(), Scope::Bet,
                                 {"CreditBonus", "NudgeBonus"}) {}
    Machine108EvaluationController& evaluation() const {
        // The unchecked cast holds because the constructor passes in exactly this type.
        return static_cast<Machine108EvaluationController&>(Evaluation());
    }

protected:
    Progress CurrentProgress() const override;
    void RestoreProgress(const Progress& saved) override;
    std::vector<bool> GetFGLandingSoundMask() const override;
    Routine handleGameBegin() override;
    Routine HandleRoundBegin() override;
    Routine handleSpinEnd() override;
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override;
    Routine HandleRoundEnd() override;
    void HandleGameBrokenOff() override;

private:
    Machine108EvaluationData& spin() const { return static_cast<Machine108EvaluationData&>(*CurrentEvaluationData()); }
    void ShowProgress();
    Routine NudgeWilds();
    Routine PayCreditWilds();

    // Set by PayCreditWilds and read by HandleSpinWin.
    std::int64_t _creditWildsWin = 0;  // of this spin
};

}  // namespace Kelvra::Pyxa::Slots::Machine108
