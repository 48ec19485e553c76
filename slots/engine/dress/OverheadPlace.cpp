#include "slots/engine/dress/OverheadPlace.h"

#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/camera/WorldCameraController.h"

namespace Kelvra::Pyxa::Slots {

Routine OverheadPlace::LookUp() {
    appear();  // before the machine's own background shows its edges
    _camera = WorldCameraController::forMachine(*object().parent());
    const float above = (object().place.position.y - 720) / 720;
    co_await _camera->translate({0, 0.65F + above, -0.5F}, 1.5F);
    co_await seconds(0.3);
}

Routine OverheadPlace::LookDown() {
    co_await _camera->revertTranslate(1.5F);
    _camera = {};
    disappear();
}

void OverheadPlace::Leave() {
    if (!_camera) return;
    _camera->revertTranslate(0.3F);
    _camera = {};
    disappear();
}

void addSky(SceneObject& place, const SlotThinConfigAsset& look) {
    constexpr float top = 625, foot = -360;  // above the place, and where the player's view ends before it rises
    const float height = top + place.place.position.y - foot;
    SceneObject& sky = Zimbre::Skin::addObject(place, "Sky", {0, top - height / 2}, {height * 16 / 9, height});
    sky.add<Canvas>(-98);
    const auto art = ::Pyxa::Slot::MachineArt::of(look.Art);
    const std::string picture = art && art.has("above") ? art.name("above") : look.Background;
    sky.add<Image>(drawPicture(picture, {1280, 720}, {{"main", look.FreeGameMain}}));
}

}  // namespace Kelvra::Pyxa::Slots
