/*
 * Shows each spin in its colour and builds the scene of the machine. HandleSpinBegin sets the
 * trigger rules and the backgrounds before the base class starts the spin, while StartFreeSpins
 * and FinishFreeSpins switch the music and the lights around the free spins. _isGoldShown
 * remembers whether the golden backdrop is up, so that it is only animated when that changes.
 * build creates the evaluation first, because the symbols, the cheats and the wedges are read from
 * its math.
 */
#include "slots/machines/Machine100/Machine100GameController.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/dress/MachineDress.h"

namespace Kelvra::Pyxa::Slots::Machine100 {
namespace {

constexpr const char* gold = "#ffb414";

void light(const std::vector<Ref<SceneObject>>& lights, bool isOn) {
    for (const auto& each : lights) each->setActive(isOn);
}

}  // namespace

// A SPIN is greeted while three on a line are still possible; in free spins, if it wins more of them.
std::vector<bool> Machine100GameController::GetFGLandingSoundMask() const {
    if (spin().IsFreeSpin())
        return {showsScatter(0), showsScatter(1), showsScatter(2) && spin().FreeSpinsRetriggered > 0};
    // The second entry asks for the anticipation of the third reel, which is set just when a line
    // shows SPINs on its first two reels.
    return {showsScatter(0), spin().ReelsData()[2]->Anticipation, spin().WheelIsTriggered};
}

Routine Machine100GameController::HandleSpinBegin() {
    using Math = Machine100MathConfig;
    TriggerRuleSet = spin().IsFreeSpin() ? Math::RESPIN_RULE_SET_ID : Math::BONUS_RULE_SET_ID;
    SetBackgrounds();
    // In golden free spins only the gold context has any weight, so gold is no surprise there and
    // its sound is left out.
    const bool isExpected = spin().IsFreeSpin() && spin().IsGoldFreeGame;
    if (spin().IsGold() && !isExpected) SoundService->play(SoundGoldReel, false);
    co_await WheelGameController::HandleSpinBegin();
}

void Machine100GameController::SetBackgrounds() {
    const bool isGold = spin().IsGold();
    // exchange stores the new state and returns the old one. Two golden spins in a row therefore
    // leave the backdrop up without a second appear().
    if (std::exchange(_isGoldShown, isGold) != isGold) isGold ? GoldBackground->appear() : GoldBackground->disappear();
    const PicturePtr& paper = spin().IsFreeSpin() ? ReelBackgroundFreeSpins : ReelBackgroundBase;
    SetReelBackground(isGold ? ReelBackgroundGold : paper);
}

void Machine100GameController::PlaySpinSound() {
    if (!spin().IsFreeSpin()) WheelGameController::PlaySpinSound();
}

Routine Machine100GameController::handlePostWinAnimation() {
    co_await WheelGameController::handlePostWinAnimation();
    // A free spin without a win is held for half a second longer.
    if (spin().IsFreeSpin() && spin().TotalWin() == 0) co_await seconds(0.5);
}

Routine Machine100GameController::StartFreeSpins() {
    const bool isGold = spin().IsGoldFreeGame;
    // The music is chosen before the base class starts the free spins, so that it finds the right
    // one.
    MusicFreeGame = isGold ? MusicGoldFreeGame : MusicBasicFreeGame;
    co_await WheelGameController::StartFreeSpins();
    light(isGold ? GoldFreeGameLights : FreeGameLights, true);
}

void Machine100GameController::FinishFreeSpins() {
    WheelGameController::FinishFreeSpins();
    // Both sets are put out, so it doesn't matter which kind of free spins has ended.
    light(FreeGameLights, false);
    light(GoldFreeGameLights, false);
    // The last free spin may have been golden. Resetting the flag as well lets the next golden
    // spin raise the backdrop again.
    if (std::exchange(_isGoldShown, false)) GoldBackground->disappear();
}

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine100EvaluationController>();
    // The reference stays good after the move below, since that hands over the pointer and leaves
    // the object where it is.
    const Machine100MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine100GameController>(std::move(evaluation));
    controller.PopUpDuration = 1.5F;
    controller.Scatters = {math.SPIN};
    controller.SoundsWin = {{"win_super", 10}, {"win_big", 5}, {"win_medium", 1, false}, {"win_small", 0}};
    controller.FeatureCheats = {"RANDOM", "BLUE", "RED", "GOLD"};
    dressMachine(controller, look);

    SceneObject& background = Skin::addObject(machine, "GoldBackground", {}, {1280, 720});
    background.add<Canvas>(-99);
    addPicture(background, look.Background, {{"main", gold}});
    controller.GoldBackground = background.add<GameWidget>();
    // Hidden at first, in step with _isGoldShown, which starts as false.
    background.setActive(false);
    const SlotReelsGroupController& reels = *controller.ReelsGroupDefault;
    const Vec2 reel = reels.getReelByIndex(0).View->reelBackground->object().rectSize();
    controller.ReelBackgroundGold = drawPicture("reel", reel, {{"main", "#fff0bc"}});
    controller.FreeGameLights = addReelLights(machine, reels, look.Accent);
    controller.GoldFreeGameLights = addReelLights(machine, reels, gold);

    std::vector<std::string> wedges;
    for (Symbol prize : math.WHEEL.Values) {
        const std::string number = numberText(prize->Factor());
        // CREDIT_5 reads ×5, FREE_12 reads 12 FREE and GOLD_10 reads 10 GOLD. The labels keep the
        // order of WHEEL.Values, as a wedge is known by its index there.
        wedges.push_back(!prize->IsBonus ? "×" + number : number + (prize == math.GOLD_FREE_GAMES ? " GOLD" : " FREE"));
        auto& cheats = controller.FeatureCheats;
        // Prizes recur on the wheel, CREDIT_5 on three wedges for example, but each name is
        // offered once as a cheat.
        if (std::ranges::find(cheats, prize->Name) == cheats.end()) cheats.push_back(prize->Name);
    }
    controller.Place = addWheelPlace(machine, std::move(wedges), look);
}

}  // namespace Kelvra::Pyxa::Slots::Machine100
