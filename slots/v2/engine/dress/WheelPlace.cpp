/*
 * Shows a machine's wheel above it and lets the camera travel there and back. The place is built
 * switched off; LookUp shows it, Spin turns the wheel with its sounds, and LookDown returns and
 * hides it. Throughout the visit _camera is set, from before the way up until after the way down,
 * so Leave can break off at any point between.
 */
#include "slots/v2/engine/dress/WheelPlace.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/camera/WorldCameraController.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

Routine WheelPlace::LookUp() {
    appear(1);
    _camera = WorldCameraController::forMachine(*object().parent());
    co_await _camera->translate({0, 0.65F, -0.5F}, 1.5F);
    co_await seconds(0.3);
}

Routine WheelPlace::Spin(int toWedge, ISoundService& sounds) {
    _spinSound = sounds.play(SoundSpin, false);
    co_await Wheel->Spin(toWedge);
    _spinSound.Stop();
    sounds.play(SoundWinningWedge, false);
    co_await Wheel->ShowWinningWedge();
}

Routine WheelPlace::LookDown() {
    co_await _camera->revertTranslate(1.5F);
    _camera = {};
    disappear();
}

void WheelPlace::Leave() {
    if (!_camera) return;
    _spinSound.Stop();
    _camera->revertTranslate(0.3F);
    _camera = {};
    disappear();
}

WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAssetV2& look) {
    SceneObject& object = Zimbre::Skin::addObject(machine, "WheelPlace", {0, 720}, {});
    SceneObject& sky =
        Zimbre::Skin::addObject(object, "Sky", {0, -220}, {3000, 1690});  // behind the machine's body, too
    sky.add<Canvas>(-98);
    sky.add<Image>(drawPicture(look.Background, {1280, 720}, {{"main", look.FreeGameMain}}));
    auto& place = object.add<WheelPlace>();
    place.Wheel = addWheel(object, {.wedges = std::move(wedges), .size = 740, .main = look.Main});
    object.setActive(false);
    return place;
}

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
