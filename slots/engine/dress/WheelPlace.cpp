#include "slots/engine/dress/WheelPlace.h"

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"

namespace Kelvra::Pyxa::Slots {

Routine WheelPlace::Spin(WheelController& wheel, int toWedge, const SlotGameController& game) {
    _spinSound = game.play(SoundSpin);
    co_await wheel.Spin(toWedge);
    _spinSound.Stop();
    game.play(SoundWinningWedge);
    world().tweens().shake(object(), {0, 17, 0}, 4, 90, 0.15F);
    co_await wheel.ShowWinningWedge();
}

void WheelPlace::Leave() {
    _spinSound.Stop();
    OverheadPlace::Leave();
}

WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAsset& look,
                          std::string picture, Vec2 position, float size) {
    const float y = look.Art.empty() ? 720 : 940;  // out of sight of what the machine wears on its roof
    SceneObject& object = Zimbre::Skin::addObject(machine, "WheelPlace", {0, y}, {});
    auto& place = object.add<WheelPlace>();
    addSky(object, look);
    if (const auto art = ::Pyxa::Slot::MachineArt::of(look.Art); art && !art.has("above")) {
        constexpr Vec2 stand{620, 540};  // from the wheel's axle to the floor
        const Vec2 at{position.x, position.y - stand.y / 2};
        Zimbre::Skin::addImage(object, "wheel_stand", at, stand, {{"main", look.Main}}).takesPointer = false;
    }
    place.Wheel = addWheel(object, {.wedges = std::move(wedges),
                                    .position = position,
                                    .size = size,
                                    .main = look.Main,
                                    .picture = std::move(picture)});
    object.setActive(false);
    return place;
}

SceneObject& addWheelSign(WheelPlace& place, std::string_view text, const SlotThinConfigAsset& look) {
    SceneObject& sign = Zimbre::Skin::addObject(place.object(), "Sign", {0, -445}, {640, 92});
    addPicture(sign, "meter", {{"main", look.Main}});
    Zimbre::Skin::addText(sign, text, {}, {580, 80}, Zimbre::Skin::golden(56)).shrinksTo = 30;
    return sign;
}

}  // namespace Kelvra::Pyxa::Slots
