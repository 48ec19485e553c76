/*
 * Builds a prize wheel out of wedges or one ready picture, turns it to a wedge and lights up the
 * winner. addWheel() puts the wedges on a rotor, while the light and the pointer belong to the
 * wheel itself and stand still. Spin() and PointAtWedge() change nothing but the rotor's angle, so
 * the wedge that won comes to lie under the light. ShowWinningWedge() is meant for a wheel that
 * has stopped, as Spin() hides the light first.
 */
#include "slots/engine/dress/WheelController.h"
#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa::Slots {

void WheelController::members(Members& m) {
    m("rotor", rotor)("winningWedge", winningWedge);
}

void WheelController::PointAtWedge(int wedge) {
    rotor->place.rotation.z = angleOf(wedge);
}

Routine WheelController::Spin(int toWedge, float duration, int minSpins) {
    HideWinningWedge();
    float& angle = rotor->place.rotation.z;
    // Drops the full turns of earlier spins, which can't be seen: 1085 degrees become 5. Otherwise
    // a second spin to the same wedge would find the rotor already at its target and hardly move.
    angle = std::fmod(angle, 360.0F);
    const float target = angleOf(toWedge) + 360.0F * static_cast<float>(minSpins);
    co_await world().tweens().turn(*rotor, target, duration).ease(Ease::OutCubic).with(*this);
}

// Ends when the clip does. The light isn't switched off here; the next Spin() begins with
// HideWinningWedge().
Routine WheelController::ShowWinningWedge() {
    winningWedge->object().setActive(true);
    winningWedge->play("win");
    co_await until([this] { return !winningWedge->isPlaying(); });
}

namespace {

namespace Skin = Zimbre::Skin;
constexpr float rim = 0.84F;  // of the whole size is the wheel within it
constexpr std::string_view colors[] = {"#e01830", "#f0a010", "#1c6fe8", "#18a83c",
                                       "#9a2be8", "#f07010", "#0fa0b0", "#e83090"};

// With its tip in the middle of the parent.
SceneObject& addWedge(SceneObject& parent, float radius, float degrees, std::string_view color) {
    // The picture is as wide as the chord between the wedge's corners, and edge is how far the arc
    // bulges beyond that chord. With 8 wedges and a radius of 100 half is 22.5 degrees, the width
    // about 76.5 and edge about 7.6.
    const float half = radians(degrees / 2);
    SceneObject& wedge = Skin::addObject(parent, "Wedge", {}, {2 * radius * std::sin(half), radius});
    wedge.place.pivot = {0.5F, 0};
    const float edge = radius * (1 - std::cos(half));
    addPicture(wedge, "wheel_wedge", {{"main", std::string(color)}, {"edge", numberText(edge)}});
    return wedge;
}

// On a narrow wedge it runs from the rim to the middle.
void addWedgeText(SceneObject& wedge, std::string_view text, float radius) {
    const float width = wedge.place.size.x * 0.7F;
    // With equal wedges this is so from 15 on: 14 give a width of 0.31 of the radius, 15 give
    // 0.29.
    if (width < radius * 0.3F) {
        // The box is turned by 90 degrees, so its length lies along the radius and its height has
        // to fit the wedge's width.
        const Vec2 size{radius * 0.5F, width};
        Skin::addText(wedge, text, {0, radius * 0.13F}, size, Skin::golden(radius * 0.18F)).object().place.rotation.z =
            -90;
    } else {
        const Vec2 size{width, radius * 0.3F};
        Skin::addText(wedge, text, {0, radius * 0.22F}, size, Skin::golden(radius * 0.25F)).shrinksTo = 12;
    }
}

}  // namespace

WheelController& addWheel(SceneObject& parent, const WheelLook& look) {
    SceneObject& object = Skin::addObject(parent, "Wheel", look.position, {look.size, look.size});
    auto& wheel = object.add<WheelController>();
    wheel.rotor = object.addChild("Rotor");
    wheel.wedgeCount = static_cast<int>(look.wedges.size());
    // The wedges have to be listed even if a picture shows them, since their number sets the step
    // and the width of the light. For a size of 740 the radius is 310.8.
    const float radius = look.size / 2 * rim, degrees = 360.0F / static_cast<float>(look.wedges.size());
    if (!look.picture.empty()) Skin::addImage(*wheel.rotor, look.picture, {}, {look.size, look.size});
    for (std::size_t i = 0; i < look.wedges.size() && look.picture.empty(); i++) {
        SceneObject& wedge = addWedge(*wheel.rotor, radius, degrees, colors[i % std::size(colors)]);
        // Wedge i is turned back by i steps: of 8 wedges the one with index 2 lies at -90 degrees.
        wedge.place.rotation.z = -degrees * static_cast<float>(i);
        addWedgeText(wedge, look.wedges[i], radius);
    }

    // A white wedge of the same shape, added to the wheel and not to the rotor. It brightens
    // whichever wedge has stopped beneath it, and needs no angle of its own.
    SceneObject& light = addWedge(object, radius, degrees, "#ffffff");
    Image& image = *light.get<Image>();
    image.blend = Blend::Add;
    image.color.a = 0.45F;
    wheel.winningWedge = light.add<ClipPlayer>("win: blink 1.5");
    if (look.picture.empty()) {
        Skin::addImage(object, "wheel", {}, object.place.size, {{"main", look.main}});
    } else {
        const Vec2 pointer = Vec2{0.11F, 0.132F} * look.size;
        Skin::addImage(object, "pointer", {0, look.size * 0.49F}, pointer, {{"main", look.main}});
    }
    // This needs winningWedge, so it comes after the light has been made.
    wheel.HideWinningWedge();
    return wheel;
}

}  // namespace Kelvra::Pyxa::Slots
