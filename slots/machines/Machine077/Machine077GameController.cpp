/*
 * Gives the machine its sounds, a pause and its setup. As a spin begins, landing sounds are chosen
 * from the scatters the reels will show, and a mask tells which reels are heard. build hands the
 * evaluation to the controller and fills in symbols, sounds and cheats before the machine is
 * dressed.
 */
#include "core/audio/ISoundService.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine077/Machine077EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine077 {

// Scatters sound higher the more of them have landed. In free spins, where two of them count, they may leave out a
// reel.
class Machine077GameController : public FreeSpinsGameController {
public:
    Sound SoundMachine077Win = "win_burst";  // for the best symbol

    using FreeSpinsGameController::FreeSpinsGameController;

    void members(Members& m) override {
        FreeSpinsGameController::members(m);
        m("SoundMachine077Win", SoundMachine077Win);
    }

protected:
    Routine HandleSpinBegin() override {
        int landed = 0;
        SoundsFGLanding.clear();
        // The count runs on from reel to reel: scatters on the first and third give landing sounds
        // 1, 1 and 2. A reel without one gets an entry too, which keeps the list at one name per
        // reel.
        for (std::size_t reel = 0; reel < 3; reel++) {
            landed += showsScatter(reel);
            SoundsFGLanding.emplace_back("scatter_landing_" + std::to_string(landed));
        }
        return FreeSpinsGameController::HandleSpinBegin();
    }
    std::vector<bool> GetFGLandingSoundMask() const override {
        if (!isFreeSpin()) return FreeSpinsGameController::GetFGLandingSoundMask();
        // The third reel stays silent when neither of the others has a scatter, as two can no
        // longer be reached.
        const bool first = showsScatter(0), second = showsScatter(1);
        return {first, second, showsScatter(2) && (first || second)};
    }
    AudioHandler PlayWinSound() override {
        SlotEvaluationData& data = *CurrentEvaluationData();
        // The burst plays as well as the usual win sound, not instead of it.
        if (data.hasRule("PIC1_3") || (data.hasRule("PIC1_2") && data.getReelsCombosTotalFactor() > 3))
            SoundService->play(SoundMachine077Win, false);
        return FreeSpinsGameController::PlayWinSound();
    }
    Routine handlePostWinAnimation() override {
        const bool isNothing = CurrentEvaluationData()->TotalWin() == 0 && freeSpins().FreeSpinsRetriggered == 0;
        if (isFreeSpin() && isNothing) co_await seconds(0.5);
    }

private:
    bool isFreeSpin() const { return CurrentEvaluationData()->ContextId == Machine077MathConfig::FREE_GAME_CONTEXT_ID; }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine077EvaluationController>();
    // Taken before the move, which leaves evaluation null. The object itself stays where it is, so
    // math remains valid below.
    const Machine077MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine077GameController>(std::move(evaluation));
    controller.Scatters = {math.S};
    controller.Wilds = math.symbols("W W2 W3");
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine077MathConfig::BONUS_RULE_SET_ID;
    controller.SoundsReelSpin = {};  // only the music is heard
    controller.SoundsWin = {{"win_super", 15}, {"win_big", 5}, {"win_medium", 1, false}, {"win_small", 0, false}};
    // The last two are symbol names that activateCheat looks up; rnd names no wild, so they are
    // drawn by weight.
    controller.FeatureCheats = {"rnd", "WILD2X", "WILD3X"};
    controller.WinController = machine.add<WaysWinController>();
    dressMachine(controller, look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine077
