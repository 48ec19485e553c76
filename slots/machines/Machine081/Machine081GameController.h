/*
 * Ties the evaluation of this machine to its meters, labels and sounds. The constructor gives the
 * base class the evaluation controller and the names of the progress values, which are the bank
 * and two counts of scatters. A spin whose data have WheelIsTriggered set is reported as a bonus
 * spin.
 */
#pragma once
#include "engine/animation/AnimationMachine.h"
#include "slots/engine/dress/ProgressMeter.h"
#include "slots/engine/dress/WheelPlace.h"
#include "slots/engine/game/ProgressGameController.h"
#include "slots/machines/Machine081/Machine081EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine081 {

// Flies the coins that land into the bank beside the reels, and looks up to the wheel above them when it turns.
class Machine081GameController : public ProgressGameController {
public:
    Ref<Label> BankText;
    Ref<ProgressMeter> ScattersProgress;
    Ref<AnimationMachine> BankMeter;
    Ref<WheelPlace> Place;
    Ref<Label> WheelBankText, WheelFactorText, WheelTotalWinText;
    Sound SoundScatterCollect = "scatter_collect";
    Sound SoundFeatureTrigger = "feature_trigger";
    Sound SoundWheelFieldsHighlight = "wheel_win_counting";
    Sound MusicFeature = "bonus_music";

    Machine081GameController()
        : ProgressGameController(std::make_unique<Machine081EvaluationController>(), Scope::Machine,
                                 {"Bank", "ScattersCount", "ScattersCountMax"}) {}

    // The unchecked cast relies on the constructor, which hands the base an evaluation controller
    // of just this type.
    Machine081EvaluationController& evaluation() const {
        return static_cast<Machine081EvaluationController&>(Evaluation());
    }

protected:
    bool IsBonusSpin() const override { return spin().WheelIsTriggered; }
    Progress CurrentProgress() const override;
    void RestoreProgress(const Progress& saved) override;
    Routine HandleRoundBegin() override;
    Routine handlePostWinAnimation() override;
    Routine HandleRoundEnd() override;
    void HandleGameBrokenOff() override;

private:
    // Needs a current evaluation, as the pointer is followed without a check; the same holds for
    // IsBonusSpin, which reads it.
    const Machine081EvaluationData& spin() const {
        return static_cast<const Machine081EvaluationData&>(*CurrentEvaluationData());
    }
    void ShowCollected(const ScatterBank& collected);
    // Takes the bank by value, so the routine has its own object to read after a pause.
    Routine CollectScatters(ScatterBank collected);
    Routine SpinWheel();
    Routine ShowWheelMeter(Label& meter, std::int64_t value);
    void FinishWheel();

    bool _isWheelStarted = false;
};

}  // namespace Kelvra::Pyxa::Slots::Machine081
