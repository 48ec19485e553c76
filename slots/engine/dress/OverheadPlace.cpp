#include "slots/engine/dress/OverheadPlace.h"

#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/camera/WorldCameraController.h"

namespace pyxa {
namespace {

// What surrounds a machine is seen in the light of its place, which free games change.
class MachineLight : public Component {
public:
    std::vector<Ref<Image>> Places;  // that show the machine's own once more
    Ref<Image> Above;

    void onEnable() override {
        SceneObject& machine = *object().parent()->parent();
        const Image* place = machine.find("Background")->get<Image>();
        for (const auto& each : machine.children()) {
            if (each->name == "PlaceInLight" && each->active()) place = each->get<Image>();
        }
        for (const auto& other : Places) {
            other->picture = place->picture;
            other->color = place->color;
        }
        if (Above) Above->color = place->color;
    }
};

}  // namespace

Routine OverheadPlace::lookUp(float duration) {
    appear();  // before the machine's own background shows its edges
    _camera = WorldCameraController::forMachine(*object().parent());
    const float above = (object().place.position.y - 720) / 720;
    co_await _camera->translate({0, 0.65F + above, -0.5F}, duration);
    co_await seconds(duration / 5);
}

Routine OverheadPlace::lookDown(float duration) {
    co_await _camera->revertTranslate(duration);
    _camera = {};
    disappear();
}

void OverheadPlace::drawNear() {
    if (_camera) _camera->approach({0, 0.07F, 0.16F}, 3);
}

void OverheadPlace::stepBack(float duration) {
    if (_camera) _camera->approach({}, duration);
}

Routine OverheadPlace::giveWayTo(OverheadPlace& other) {
    constexpr float fading = 0.5F;
    other._camera = std::exchange(_camera, {});
    other.appear(fading);
    co_await seconds(fading);  // so that nothing shines through
    disappear(fading);
    co_await seconds(fading);
}

void OverheadPlace::leave() {
    if (_camera) {
        stepBack(0.3F);
        _camera->revertTranslate(0.3F);
        _camera = {};
    }
    disappear();
}

void addSky(SceneObject& place, const SlotThinConfigAsset& look) {
    constexpr Vec2 screen{1280, 720}, storey{2140, 1204};
    const float floor = screen.y / 2 - place.place.position.y;
    SceneObject& sky = Skin::addObject(place, "Sky", {0, floor + storey.y / 2}, storey);
    sky.add<Canvas>(-98);
    const auto art = MachineArt::of(look.Art);
    auto& light = sky.add<MachineLight>();
    if (art && art.has("above"))
        light.Above = sky.add<Image>(drawPicture(art.name("above"), screen));  // it is only seen from afar
    else
        light.Places.emplace_back(sky.add<Image>());
    // The machine's place goes on to both sides, which come into sight on the way.
    for (float side : {-1.0F, 0.0F, 1.0F}) {
        const Vec2 at{side * screen.x, -(storey.y + screen.y) / 2};
        SceneObject& ground = Skin::addObject(sky, "Place", at, screen);
        if (side != 0) ground.place.scale.x = -1;
        light.Places.emplace_back(ground.add<Image>());
    }
    Skin::addImage(sky, "storey", {0, 16 - storey.y / 2}, {storey.x, 80}, {{"main", look.Main}});
}

}  // namespace pyxa
