/*
 * Draws a turning drum out of flat faces that are shifted and squashed, without any real depth.
 * One fractional face number describes the whole state: spinning only tweens that number, and each
 * step lays out all faces anew from it. The builders create the faces, let a callback paint them
 * and lay them out once for face 0.
 */
#include "slots/engine/dress/PrizeDrum.h"

#include <numbers>

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace pyxa {
namespace {

constexpr Color colors[] = {Color::hex(0x2a4a9c), Color::hex(0xd8323a), Color::hex(0x1c5468), Color::hex(0xd88a1c)};

}  // namespace

Routine PrizeDrum::spin(int toFace, float duration) {
    constexpr int turns = 4;
    const auto count = static_cast<float>(Faces.size());
    // Starts four turns back at an equivalent angle, so nothing jumps. With 8 faces, from face 3
    // to face 5, it runs from 3 - 32 = -29 up to 5: 34 faces, or four turns and two faces.
    const float from = std::fmod(_shown, count) - count * turns;
    co_await world()
        .tweens()
        .value<float>(from, static_cast<float>(toFace), duration, [this](float face) { show(face); })
        .ease(Ease::OutCubic)
        .with(*this);
}

void PrizeDrum::show(float face) {
    _shown = face;
    const float step = 2 * std::numbers::pi_v<float> / static_cast<float>(Faces.size());
    // Makes neighbouring faces meet at their edges: 8 faces 40 high are 45 degrees apart, and 20 /
    // tan(22.5°) gives about 48. It takes at least three faces to enclose a drum.
    const float radius = Faces.front()->place.size.y / 2 / std::tan(step / 2);  // to the middle of a flat face
    for (std::size_t i = 0; i < Faces.size(); i++) {
        const float angle = (static_cast<float>(i) - face) * step;
        SceneObject& shown = *Faces[i];
        // Faces at the back or nearly edge-on are hidden; past 90 degrees the cosine is negative
        // and would turn them upside down.
        shown.setActive(std::cos(angle) > 0.05F);
        shown.place.position.y = radius * std::sin(angle);
        shown.place.scale.y = std::cos(angle);
    }
}

Routine PrizeDrum::win(int face) {
    for (const auto& number : Faces[static_cast<std::size_t>(face)]->getAllBelow<AnimationMachine>())
        number->trigger("Win");
    // As long as the heartbeat that the prize labels play. Faces painted by another callback need
    // an animation with a "Win" trigger of their own to beat.
    co_await seconds(1.5);
}

PrizeDrum& addPrizeDrum(SceneObject& machine, const Rect& window, const std::vector<std::string>& prizes) {
    // The side of a regular polygon whose corners lie on a circle as high as the window, so about
    // the whole front of the drum shows: 8 prizes in a window 200 high get faces of about 76.5.
    const float height = window.height * std::sin(std::numbers::pi_v<float> / static_cast<float>(prizes.size()));
    const auto paint = [&prizes](SceneObject& face, std::size_t number) {
        face.add<Panel>().color = colors[number % std::size(colors)];
        const Vec2 size = face.place.size;
        Label& text = Skin::addText(face, prizes[number], {}, {size.x - 16, size.y}, Skin::golden(60));
        text.shrinksTo = 20;
        text.object().add<AnimationMachine>("Idle loop; Win: heartbeat 1.5 then Idle");
    };
    PrizeDrum& drum = addPrizeDrum(machine, window, prizes.size(), height, paint);
    Skin::addImage(drum.object(), "drum_light", {}, drum.object().place.size).takesPointer = false;
    return drum;
}

PrizeDrum& addPrizeDrum(SceneObject& machine, const Rect& window, std::size_t faces, float height,
                        const std::function<void(SceneObject&, std::size_t)>& paint) {
    const Vec2 size{window.width, window.height};
    SceneObject& object = Skin::addObject(machine, "PrizeDrum", window.center(), size);
    object.add<Canvas>(45);
    object.add<ClipArea>();
    auto& drum = object.add<PrizeDrum>();
    for (std::size_t number = 0; number < faces; number++) {
        SceneObject& face = Skin::addObject(object, "Face", {}, {size.x, height + 1});
        paint(face, number);
        drum.Faces.emplace_back(face);
    }
    drum.show(0);
    return drum;
}

}  // namespace pyxa
