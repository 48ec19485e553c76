/*
 * Lays one large wild over the middle reel during free spins and fits the sounds to it. The
 * overlay is switched on after the base class has started the free spins, and off after it has
 * finished them. While it is on, it moves with each win and the reel beneath it stops silently.
 * Reels are counted from zero here, so the middle one is 1.
 */
#include "core/audio/ISoundService.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine144/Machine144MathConfig.h"

namespace Kelvra::Pyxa::Slots::Machine144 {

// A single wild covers the middle reel as long as free spins are played.
class Machine144GameController : public FreeSpinsGameController {
public:
    Ref<OverlayingSymbolAnimator> WildReel;
    Sound SoundWildReel = "expanding_wild";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    void PlayReelStopSound(SlotReelController& reel) override {
        if (!IsBonusGame() || reel.Reel().Index != 1) FreeSpinsGameController::PlayReelStopSound(reel);
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        // A line crosses all reels and its rules ask for matching symbols on each, so a line win
        // in free spins includes this wild.
        if (WildReel->object().active() && CurrentEvaluationData()->getReelsCombosTotalWin() > 0) WildReel->play();
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    Routine StartFreeSpins() override {
        // Waits for the base class to finish its start, so the wild does not appear too early.
        co_await FreeSpinsGameController::StartFreeSpins();
        SoundService->play(SoundWildReel, false);
        WildReel->object().setActive(true);
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        WildReel->object().setActive(false);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine144EvaluationController>();
    // The symbol is fetched before the evaluation is moved into the controller, since the pointer
    // is empty afterwards.
    const Symbol wild = evaluation->MathConfig.symbol("W1");
    auto& controller = machine.add<Machine144GameController>(std::move(evaluation));
    controller.Scatters = {wild};
    // The middle strip is the only base strip with a wild, so no other reel can bring the trigger.
    controller.FirstScatterReel = 1;
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine144MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {
        {"win_super", 100, false}, {"win_big", 50, false}, {"win_medium", 15, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
    controller.WildReel =
        addExpandedWild(machine, *controller.ReelsGroupDefault, 1, SymbolLook(*wild, look.Symbols), look.Main);
}

}  // namespace Kelvra::Pyxa::Slots::Machine144
