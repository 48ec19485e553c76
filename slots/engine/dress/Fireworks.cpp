/*
 * Sets off rockets that grow, sink, fade and remove themselves, so a caller has nothing to clean
 * up. The colours may come from lightsOf() and are used in turn.
 */
#include "slots/engine/dress/Fireworks.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "slots/engine/dress/WheelGuests.h"

namespace pyxa {

// Needs at least one colour if there are places. Rocket 3 is 460 wide like rocket 0, starts after
// 0.84 seconds and is gone after 2.54; until its turn comes, alpha 0 hides it.
void raiseRockets(SceneObject& parent, std::span<const Vec2> places, const std::vector<Color>& lights) {
    for (std::size_t i = 0; i < places.size(); i++) {
        const float size = i % 3 == 0 ? 460 : i % 3 == 1 ? 360 : 270, wait = 0.28F * static_cast<float>(i);
        Image& rocket = Skin::addImage(parent, "wheel/firework", places[i], {size, size});
        rocket.takesPointer = false;
        rocket.color = lights[i % lights.size()].withAlpha(0);
        const auto burst = [&place = rocket.object(), &rocket](float part) {
            // Opens fast and then slows down: halfway through, open is 0.94 and the scale 0.99.
            // The light stays full until about 0.55 of the time.
            const float open = 1 - (1 - part) * (1 - part) * (1 - part) * (1 - part);
            place.place.scale = {0.1F + open * 0.95F, 0.1F + open * 0.95F, 1};
            place.place.position.y -= part * 0.5F;
            rocket.color.a = part >= 1 ? 0 : std::min(1.0F, (1 - part) * 2.2F);
        };
        const auto vanish = [&place = rocket.object()] { place.destroy(); };
        World::current().tweens().animate(1.7F, burst).delay(wait).with(rocket).onComplete(vanish);
    }
}

std::vector<Color> lightsOf(const SlotThinConfigAsset& look) {
    std::vector<Color> lights;
    for (const std::string& light : {look.Buttons, look.InfoButton, look.Accent})
        lights.push_back(lerp(colorOf(light), Color{}, 0.12F));
    return lights;
}

}  // namespace pyxa
