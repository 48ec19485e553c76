/*
 * Builds a landmark out of one drawing that is painted three times, each time with the other two
 * layers switched off, and swings the middle piece on every update. The still layers fill the
 * whole area, while the moving one is cropped to its mark and placed by its pivot.
 */
#include "game/lobby/Landmark.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/Painter.h"

namespace pyxa {
namespace {

constexpr Vec2 landmarkSize{400, 390};
constexpr float scale = 1;       // of the drawing
constexpr Vec2 middle{0, -145};  // on it
constexpr const char* LAYERS[] = {"back", "moving", "front"};

}  // namespace

// The moving part stands between what is behind it and what hides it.
void Landmark::build(Painter& painter, SceneObject& place, const WorldLook& look) {
    SceneObject& object = Skin::addObject(place, "Landmark", {0, 5.5F}, landmarkSize);
    auto& landmark = object.add<Landmark>();
    // Only a pointer is kept, so the look must outlive the landmark.
    landmark._motion = &look.motion;
    // The drawing needs a mark of this name.
    const Rect part = *pictureMark(look.landmark(), "moving");
    for (const std::string_view layer : LAYERS) {
        SvgValues values{{"stage", "inline"}};
        for (const std::string_view other : LAYERS) {
            if (other != layer) values[std::string(other)] = "none";
        }
        SceneObject& piece = Skin::addObject(object, std::string(layer), {}, landmarkSize);
        if (layer == "moving") {
            const Vec2 pivot = look.motion.pivot;
            // The drawing counts y downwards, the scene upwards. A part at (-20, -200), 40 by 60,
            // with the pivot (0.5, 0) rests at (0, -5).
            landmark._rest =
                Vec2{part.x + part.width * pivot.x - middle.x, middle.y - part.y - part.height * (1 - pivot.y)} * scale;
            piece.place.size = Vec2{part.width, part.height} * scale;
            piece.place.pivot = pivot;
            landmark._part = piece;
            char box[64];
            std::snprintf(box, sizeof box, "%g %g %g %g", part.x, part.y, part.width, part.height);
            values["box"] = box;
        }
        Image& image = piece.add<Image>();
        image.takesPointer = layer != "moving";
        painter.paint(image, [name = look.landmark(), area = piece.place.size, values] {
            return drawPicture(name, area, values);
        });
    }
}

void Landmark::onUpdate() {
    const auto now = static_cast<float>(world().time().now);
    // One full swing takes Motion's seconds: with 4, it is 1 after one second and -1 after three.
    const float swing = std::sin(now / _motion->seconds * 2 * 3.1415927F);
    const Vec2 at = _rest + _motion->drift * swing;
    _part->place.position = {at.x, at.y, 0};
    _part->place.rotation.z = std::fmod(now * _motion->turn, 360.0F) + _motion->angle * swing;
    _part->place.scale.y = 1 + _motion->stretch * swing;
    // With a fade of 0.4, alpha goes from 1 at swing -1 to 0.6 at swing 1.
    _part->get<Image>()->color.a = 1 - _motion->fade * (1 + swing) / 2;
}

}  // namespace pyxa
