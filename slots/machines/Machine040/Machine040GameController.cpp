/*
 * Shows the wild reel of each free spin and puts the machine together. build makes the evaluation
 * and the controller, and lays one wild over each reel. In a free spin the context tells which of
 * them counts: it appears when the reels have stopped, plays if the spin wins, and is hidden
 * before the next spin and when the free spins finish.
 */
#include "core/audio/ISoundService.h"
#include "slots/engine/dress/ExpandedWild.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine040/Machine040EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine040 {

// In each free spin one reel turns into a single wild as soon as all have stopped.
class Machine040GameController : public FreeSpinsGameController {
public:
    std::vector<Ref<OverlayingSymbolAnimator>> WildReels;  // one for each reel
    Sound SoundWildReelTransformation = "expanding_wild";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        HideWildReel();
        return FreeSpinsGameController::HandleSpinBegin();
    }
    void PlayReelStopSound(SlotReelController& reel) override {
        // In the bonus game the reel with index 1 skips the stop sound of the base class; the
        // other reels keep theirs.
        if (!IsBonusGame() || reel.Reel().Index != 1) FreeSpinsGameController::PlayReelStopSound(reel);
    }
    Routine handleSpinEnd() override {
        if (IsBonusGame()) {
            SoundService->play(SoundWildReelTransformation, false);
            wildReel().object().setActive(true);
            // Leaves the new wild in view for two seconds before the base class goes on with the
            // end of the spin.
            co_await seconds(2);
        }
        co_await FreeSpinsGameController::handleSpinEnd();
    }
    Routine HandleSpinWin(std::int64_t previouslyAccumulatedWin) override {
        const SlotEvaluationData& spin = *CurrentEvaluationData();
        if (spin.ContextId != Machine040MathConfig::BASE_CONTEXT_ID && spin.TotalFactor > 0) wildReel().play();
        return FreeSpinsGameController::HandleSpinWin(previouslyAccumulatedWin);
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        // No further free spin begins that would hide the last wild.
        HideWildReel();
    }

private:
    OverlayingSymbolAnimator& wildReel() const {
        // The contexts of the three wild reels have to follow each other without a gap, in the
        // order of WildReels. Ask for it in free spins only: a context below the first becomes a
        // huge index, and at() throws.
        const int reel = CurrentEvaluationData()->ContextId - Machine040MathConfig::BONUS_1_CONTEXT_ID;
        return *WildReels.at(static_cast<std::size_t>(reel));
    }
    void HideWildReel() {
        for (const auto& wild : WildReels) wild->object().setActive(false);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine040EvaluationController>();
    // Stays valid after the move below, which hands over the pointer while the object stays where
    // it is, for as long as the controller keeps it.
    const Machine040MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine040GameController>(std::move(evaluation));
    controller.Scatters = {math.W1_BASE};
    controller.FirstScatterReel = 1;
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine040MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 13, false}, {"win_medium", 6, false}, {"win_small", 0, false}};
    dressMachine(controller, look);
    const SymbolLook wild(*math.W1_BONUS, look.Symbols);
    // The order matters, since wildReel() takes the index in WildReels for the reel.
    for (int reel : {0, 1, 2})
        controller.WildReels.emplace_back(
            addExpandedWild(machine, *controller.ReelsGroupDefault, reel, wild, look.Main));
}

}  // namespace Kelvra::Pyxa::Slots::Machine040
