/*
 * Lights the reels and changes their sound for a spin on the wild strips. The evaluation
 * controller has to choose the strips before the spin begins, as this code only asks which context
 * is active. The lights go out when the spin ends or the game is broken off.
 */
#include "core/ui/Skin.h"
#include "slots/engine/dress/MachineDress.h"
#include "slots/machines/Machine146/Machine146EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine146 {

// A storm rises around reels that are crowded with wilds, as long as they turn.
class Machine146GameController : public FreeSpinsGameController {
public:
    Ref<GameWidget> Highlight;  // lights around all reels
    Sound SoundWildReelsHighlight = "wild_reels_spin";

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleSpinBegin() override {
        if (isWild()) {
            Highlight->appear(fadeDuration);
            FreeSpinsBackground->appear(fadeDuration);
        }
        // Set anew on each spin, or the sound of a wild spin would carry over to ordinary ones. It
        // is set before the base class begins the spin.
        SoundsReelSpin = {isWild() ? SoundWildReelsHighlight : "reel_spin"};
        return FreeSpinsGameController::HandleSpinBegin();
    }
    // Runs after ordinary spins too, so it need not know whether the lights were on.
    Routine handleSpinEnd() override {
        HideAnticipation();
        return FreeSpinsGameController::handleSpinEnd();
    }
    // A game can break off while the lights are on, so they are put out here as well.
    void HandleGameBrokenOff() override {
        FreeSpinsGameController::HandleGameBrokenOff();
        HideAnticipation();
    }
    // All reels are held back, and lit together.
    void onAnticipationStart(SlotReelController&) override {}

private:
    static constexpr float fadeDuration = 1;  // seconds

    bool isWild() const { return static_cast<Machine146EvaluationController&>(Evaluation()).IsWild(); }
    void HideAnticipation() {
        Highlight->disappear(fadeDuration);
        FreeSpinsBackground->disappear(fadeDuration);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto& controller = machine.add<Machine146GameController>(std::make_unique<Machine146EvaluationController>());
    controller.SoundsWin = {
        {"win_super", 100, false}, {"win_big", 50, false}, {"win_medium", 15, false}, {"win_small", 0, false}};
    // The first name must equal the one activateCheat compares with. Any other name, such as
    // "rnd", returns to the ordinary draw.
    controller.FeatureCheats = {"wild reels", "rnd"};
    dressMachine(controller, look);

    SceneObject& highlight = Skin::addObject(machine, "Highlight", {}, {});
    // The single lights stay on for good, and only their parent is shown or hidden.
    for (const auto& light : addReelLights(highlight, *controller.ReelsGroupDefault, look.Accent))
        light->setActive(true);
    controller.Highlight = highlight.add<GameWidget>();
    highlight.setActive(false);
}

}  // namespace Kelvra::Pyxa::Slots::Machine146
