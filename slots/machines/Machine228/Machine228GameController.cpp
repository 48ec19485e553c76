/*
 * Builds the three wheels above the reels and plays the bonus on them. The evaluation has already
 * settled the wedges and the win, and the show only follows its list of indexes. All wheels share
 * one Place, whose Wheel is set to the one that turns next. The wheel music has to end on both
 * ways out, after the pop-up or when the game is broken off.
 */
#include "slots/machines/Machine228/Machine228GameController.h"

#include "core/audio/IMusicService.h"
#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/CabinetTemplates.h"
#include "slots/engine/dress/MachineDress.h"

namespace Kelvra::Pyxa::Slots::Machine228 {

// The arrow goes back to the first wheel before the view moves up, since the last bonus may have
// left it at another. One round of the loop runs for each wheel drawn, so a bonus that pays at
// once never moves the arrow.
Routine Machine228GameController::SpinWheel() {
    _isWheelStarted = true;
    MusicService->PlayClip(MusicFeature);
    Pointer->place.position = PointerPlace(0);
    co_await ResetWinController();
    co_await Place->LookUp();
    co_await seconds(1);
    for (std::size_t i = 0; i < spin().WheelIndexes.size(); i++) {
        if (i > 0) co_await world().tweens().move(*Pointer, PointerPlace(i), 0.5F).with(*Pointer);
        // Place spins whatever wheel it holds, and a break-off clears the wedge of that same one,
        // so this must come before the spin.
        Place->Wheel = Wheels[i];
        co_await Place->Spin(spin().WheelIndexes[i], *SoundService);
        Wheels[i]->HideWinningWedge();
    }
    co_await Place->LookDown();
    co_await WheelPopUp->Tell(spin().WheelTotalWin, *SoundService);
    SlotGameController::PlayWinSound(spin().WheelFactor);
    StopWheelMusic();
}

Vec3 Machine228GameController::PointerPlace(std::size_t wheel) const {
    const SceneObject& object = Wheels[wheel]->object();
    return {object.place.position.x, object.place.position.y + object.place.size.y / 2 + 30, 0};
}

// The flag makes this work once per bonus. A game broken off without wheels must not drop a music
// channel that was never raised.
void Machine228GameController::StopWheelMusic() {
    if (std::exchange(_isWheelStarted, false)) MusicService->PlayLowerChannel();
}

void Machine228GameController::HandleGameBrokenOff() {
    WheelGameController::HandleGameBrokenOff();
    Place->Wheel->HideWinningWedge();
    WheelPopUp->object().setActive(false);
    StopWheelMusic();
}

namespace {

void addWheels(Machine228GameController& controller, const Machine228MathConfig& math,
               const SlotThinConfigAsset& look) {
    constexpr float size = 540, distance = 560;
    for (const auto& wheel : math.WHEELS) {
        std::vector<std::string> wedges;
        for (double factor : wheel.Values) {
            const bool isNext = factor == Machine228MathConfig::NEXT_WHEEL;
            wedges.push_back(isNext ? "NEXT" : "×" + numberText(factor));
        }
        // The count of wheels so far gives the column: 0, 1 and 2 become x = -560, 0 and 560. The
        // cast comes before the subtraction, as an unsigned 0 - 1 would wrap around.
        const Vec2 position{distance * (static_cast<float>(controller.Wheels.size()) - 1), -30};
        // The first wheel creates the Place, and the others are hung into it, so that they move
        // with it.
        if (!controller.Place) {
            controller.Place = addWheelPlace(controller.object(), std::move(wedges), look, position, size);
            controller.Wheels.push_back(controller.Place->Wheel);
        } else {
            controller.Wheels.push_back(
                addWheel(controller.Place->object(),
                         {.wedges = std::move(wedges), .position = position, .size = size, .main = look.Main}));
        }
    }
    SceneObject& place = controller.Place->object();
    Image& arrow = Skin::addImage(place, "icon", {}, {70, 70}, {{"role", "play"}, {"main", "#e01830"}});
    // The play icon points right, and this quarter turn makes it point down at the wheel.
    arrow.object().place.rotation.z = -90;
    controller.Pointer = arrow.object();
    Skin::addText(place, "NEXT turns the next wheel!", {0, 370}, {1400, 80}, Skin::golden(60));
}

}  // namespace

void build(SceneObject& machine, const SlotThinConfigAsset& look) {
    auto evaluation = std::make_unique<Machine228EvaluationController>();
    // The reference stays good after the move below, which hands over the pointer but leaves the
    // evaluation where it is.
    const Machine228MathConfig& math = evaluation->MathConfig;
    auto& controller = machine.add<Machine228GameController>(std::move(evaluation));
    controller.Scatters = {math.WHEEL};
    // Reels count from 0, and WHEEL stands on the second one alone.
    controller.FirstScatterReel = 1;
    controller.TriggerRuleSet = Machine228MathConfig::FIELD_RULE_SET_ID;
    controller.SoundsWin = {{"win_big", 10}, {"win_medium", 5}, {"win_small", 0, false}};
    // Besides "rnd", these are the prizes on the wheels. A new prize there needs its entry here.
    controller.FeatureCheats = {"rnd", "2", "3", "5", "10", "12", "15", "18", "20", "50", "75", "100"};
    dressMachine(controller, look);
    addWheels(controller, math, look);
    controller.WheelPopUp = addWinPopUp(machine, ::Pyxa::Slot::reelsWindow.center(), look.Main);
}

}  // namespace Kelvra::Pyxa::Slots::Machine228
