/*
 * Gives a wheel machine its landing and closing sounds, and puts the machine together. The
 * controller reads what the evaluation has decided about a spin and changes sounds alone, leaving
 * the course of the spin to its base class. The build function makes the evaluation first, because
 * the controller takes it over.
 */
#include "engine/base/Format.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/WheelGameController.h"
#include "slots/machines/Machine114/Machine114EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine114 {

// Lets a SPIN land with a sound of its own, and ends free spins with the sound of all that they have won.
class Machine114GameController : public WheelGameController {
public:
    using WheelGameController::WheelGameController;

protected:
    // A SPIN always counts, but breaks a row of FG.
    std::vector<bool> GetFGLandingSoundMask() const override {
        std::vector<bool> mask = WheelGameController::GetFGLandingSoundMask();
        // SPIN is found on the middle reel, so it takes the place of the FG there: the first reel
        // sounds as before, the second sounds in any case, and the third can no longer complete a
        // row.
        if (spin().WheelIsTriggered) mask = {mask[0], true, false};
        return mask;
    }
    Routine HandleSpinBegin() override {
        const Sound second = spin().WheelIsTriggered ? "scatter_landing_5" : "scatter_landing_2";
        // Set before the base class starts the spin, so that the sounds are ready when reels land.
        SoundsFGLanding = {"scatter_landing_1", second, "scatter_landing_3"};
        return WheelGameController::HandleSpinBegin();
    }
    Routine HandleRoundEnd() override {
        co_await WheelGameController::HandleRoundEnd();
        const bool isFreeSpin = spin().ContextId == Machine114MathConfig::BONUS_GAME_CONTEXT_ID;
        if (isFreeSpin && spin().FreeSpinsLeft == 0) SlotGameController::PlayWinSound(FreeSpinsFactor());
    }

private:
    // What the lines have paid since free spins were last announced.
    double FreeSpinsFactor() const {
        double factor = 0;
        for (const auto& result : Evaluation().getCurrentEvaluationResults()) {
            const auto& data = static_cast<const WheelEvaluationData&>(*result);
            const bool isAnnounced = data.IsFreeSpinsTriggered || data.FreeSpinsRetriggered > 0;
            // A spin that wins free spins sets the sum back to 0 and its own lines are left out.
            // Spins of 5 (winning them), 2, 0 and 3 give 5.
            factor = isAnnounced ? 0 : factor + data.getReelsCombosTotalFactor();
        }
        return factor;
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine114EvaluationController>();
    // Stays valid after the move below, which hands over the pointer and leaves the object where
    // it is.
    const Machine114MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine114GameController>(std::move(evaluation));
    controller.Scatters = math.symbols("FG SPIN");
    controller.TriggerRuleSet = Machine114MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 20, false}, {"win_medium", 10}, {"win_small", 0}};
    dressMachine(controller, look);
    std::vector<std::string> wedges;
    for (double factor : math.WHEEL.Values) wedges.push_back("×" + numberText(factor));
    controller.Place = addWheelPlace(machine, std::move(wedges), look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine114
