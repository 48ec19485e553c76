/*
 * Puts the host together from pictures laid over one another and brings it to life. Building keeps
 * hold of the parts that move, turning sets the side and the arm once, and the rest follows from
 * the world's clock in each frame. Only whether it speaks is set from outside.
 */
#include "game/tutorial/Glim.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace pyxa {
namespace {

constexpr float sway = 8;                    // pixels
constexpr float highest = 30, lowest = -65;  // degrees
constexpr Vec2 body{250, 550}, middle{0, 37}, shoulder{50, 34};

float swing(double now, float seconds) {  // between -1 and 1
    // The time is that of a full swing: with 2 seconds, half a second gives sin(pi / 2) = 1.
    return static_cast<float>(std::sin(now * 6.283185 / seconds));
}

}  // namespace

Glim& Glim::build(SceneObject& parent, Vec2 chest) {
    SceneObject& place = Skin::addObject(parent, "Glim", chest, {});
    place.add<CanvasGroup>().blocksInput = false;
    auto& glim = place.add<Glim>();
    SceneObject& figure = Skin::addObject(place, "Figure", {}, {});
    const auto put = [&](std::string_view picture, Vec2 at, Vec2 drawn) -> SceneObject& {
        return Skin::addImage(figure, picture, at * size, drawn * size).object();
    };
    SceneObject& glow = put("store/glow", {-4, -160}, {400, 400});
    glow.get<Image>()->blend = Blend::Add;
    for (Ref<SceneObject>& wing : glim._wings) {
        wing = put("host/wing", {0, 14}, {270, 290});
        // With the pivot on the left edge, a change of width makes the wing beat from its root.
        // The second wing gets a negative width in onUpdate() and so becomes the mirror image.
        wing->place.pivot = {0, 100 / 290.0F};
    }
    put("host/glim", middle, body);
    glim._lids = put("host/lids", middle, body);
    glim._arm = put("host/arm", shoulder, {244, 112});
    glim._arm->place.pivot = {24 / 244.0F, 0.5F};
    put("host/epaulette", {50, 48}, {60, 48});
    glim._figure = figure;
    glim._glow = glow;
    glim.pointTo(chest + Vec2{400, 90});
    return glim;
}

void Glim::pointTo(Vec2 place) {
    const Vec2 way = place - object().place.position.xy();
    const float side = way.x < 0 ? -1 : 1;
    _figure->place.scale.x = side;
    // The figure is mirrored as a whole, so the angle is worked out as if the place were on the
    // right. For a way of {400, 90} it is atan2(90 - 39.1, 400 - 57.5), about 8 degrees.
    const float angle = std::atan2(way.y - shoulder.y * size, std::abs(way.x) - shoulder.x * size) * 57.29578F;
    _arm->place.rotation.z = std::clamp(angle, lowest, highest);
}

void Glim::onUpdate() {
    const double now = world().time().now;
    _figure->place.position.y = sway * swing(now, 2);
    const float beat = 0.9F + 0.1F * swing(now, 0.12F);
    _wings[0]->place.scale.x = beat;
    _wings[1]->place.scale.x = -beat;
    // The lids show for the first 0.12 of every 4 seconds.
    _lids->setActive(std::fmod(now, 4) < 0.12);
    _glow->get<Image>()->color.a = isSpeaking ? 0.75F + 0.25F * swing(now, 0.3F) : 0.5F;
}

}  // namespace pyxa
