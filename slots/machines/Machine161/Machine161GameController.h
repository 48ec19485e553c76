#pragma once
#include "slots/engine/game/ProgressGameController.h"
#include "slots/machines/Machine161/Machine161EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine161 {

// Shows the ladder of multipliers beside the reels, and on which step of it the next spin is played.
class Machine161GameController : public ProgressGameController {
public:
    std::vector<Ref<SceneObject>> Multipliers;  // lit one at a time, from the lowest
    Sound SoundMultiplierUp = "multiplier_up";
    Sound SoundMultiplierReset = "multiplier_reset";

    Machine161GameController()
        : ProgressGameController(std::make_unique<Machine161EvaluationController>(), Scope::Bet, {"MultiplierIndex"}) {}

protected:
    Progress CurrentProgress() const override { return {evaluation().MultiplierIndex()}; }
    void RestoreProgress(const Progress& saved) override;
    Routine handleGameBegin() override;
    Routine handlePostWinAnimation() override;
    void HandleGameBrokenOff() override;

private:
    Machine161EvaluationController& evaluation() const {
        return static_cast<Machine161EvaluationController&>(Evaluation());
    }
    void ShowMultiplier(int index);

    int _shownMultiplier = 0;
};

}  // namespace Kelvra::Pyxa::Slots::Machine161
