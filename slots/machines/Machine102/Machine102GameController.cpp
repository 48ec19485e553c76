/*
 * Builds the machine on screen and recolours it as free spins go on. build() hands the evaluation
 * over to the controller, dresses the machine and then fills Levels. At the start of each bonus
 * round the controller takes the multiplier that the evaluation has left in the free spins' data
 * and shows the level that belongs to it.
 */
#include "slots/engine/dress/MachineDress.h"
#include "slots/engine/dress/MultiplierSign.h"
#include "slots/machines/Machine102/Machine102EvaluationController.h"

namespace Kelvra::Pyxa::Slots::Machine102 {

// The more a free spin pays, the hotter its reels and the lights around them.
class Machine102GameController : public FreeSpinsGameController {
public:
    struct Level {
        PicturePtr ReelBackground;
        Color Light;
    };
    std::vector<Level> Levels;  // one for each free spin
    std::vector<Ref<SceneObject>> ReelLights;
    Ref<MultiplierSign> Multiplier;

    using FreeSpinsGameController::FreeSpinsGameController;

protected:
    Routine HandleRoundBegin() override {
        if (IsBonusGame()) SetMultiplier(freeSpins().WinMultiplier);
        return FreeSpinsGameController::HandleRoundBegin();
    }
    void FinishFreeSpins() override {
        FreeSpinsGameController::FinishFreeSpins();
        Multiplier->show(0);
        for (const auto& light : ReelLights) light->setActive(false);
    }

private:
    void SetMultiplier(int multiplier) {
        // Multiplier 1 takes Levels[0] and 5 takes Levels[4]. With 0 or 6 at() throws, so there
        // must be a level for each multiplier that can come.
        const Level& level = Levels.at(static_cast<std::size_t>(multiplier - 1));
        SetReelBackground(level.ReelBackground);
        for (const auto& light : ReelLights) {
            light->get<Image>()->color = level.Light;
            light->setActive(true);
        }
        Multiplier->show(multiplier);
    }
};

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine102EvaluationController>();
    // Refers into the evaluation itself. Moving the pointer below leaves that object where it is,
    // so the reference still holds afterwards.
    const Machine102MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine102GameController>(std::move(evaluation));
    controller.Scatters = {math.symbol("BONUS")};
    // Counted from 0: among the base strips only the second has BONUS.
    controller.FirstScatterReel = 1;
    controller.PopUpDuration = 1.5F;
    controller.TriggerRuleSet = Machine102MathConfig::FIELD_RULE_SET_ID;
    dressMachine(controller, look);
    const SlotReelsGroupController& reels = *controller.ReelsGroupDefault;
    controller.ReelLights = addReelLights(machine, reels, "#ffffff");
    controller.Multiplier = addMultiplierSign(machine, look.Main);
    const auto addLevel = [&](std::string_view paper, std::uint32_t light) {
        controller.Levels.push_back({drawReelBackground(reels, paper), Color::hex(light)});
    };
    // The order is that of the multipliers, and the five levels match the Count of FREE_SPINS.
    addLevel(look.FreeGamePaper, 0xfff080);
    addLevel("#ffd49c", 0xffd040);
    addLevel("#ffc07c", 0xffa020);
    addLevel("#ffa864", 0xff7010);
    addLevel("#ff9058", 0xff3818);
}

}  // namespace Kelvra::Pyxa::Slots::Machine102
