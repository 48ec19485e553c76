/*
 * Builds a world's street from layers of pictures and keeps it moving. A fixed table gives each
 * world its sky, the place of its landmark and its movers; the builder stacks sky, far layer, far
 * movers, street, near movers and ground in that order. After that goTo() just stores the player's
 * place, and each update works out all positions afresh from that place and the world's clock.
 * Nothing is added up from frame to frame, so a long frame leaves no error behind.
 */
#include "game/lobby/Street.h"

#include <algorithm>
#include <cmath>

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "game/lobby/Painter.h"
#include "game/lobby/WorldLook.h"
#include "game/ui/Shapes.h"

namespace pyxa {

// One of the two things that move. Places are those of its middle on the screen as an artist sees it.
struct Mover {
    std::string_view picture;
    Vec2 at, size;
    Motion motion{};
    float run = 0;       // pixels a second to the right; it leaves the screen and comes again
    float fall = 0;      // pixels a second; its picture fills the screen and goes on at its upper edge
    bool isFar = false;  // behind the street
};

// Streets keep pointers to these entries and to their movers, so the table has to outlive them and
// must not change once it is built.
struct StreetLook {
    std::string_view id;
    std::uint32_t sky[3];  // at its time of day
    float landmark;        // where it stands in the street
    std::vector<Mover> movers;
};

namespace {

constexpr Vec2 screen{1280, 720};  // as drawn
constexpr float streetSpeed = 36;  // pixels for each machine

const StreetLook& lookOf(std::string_view world) {
    static const std::vector<StreetLook> looks{
        {"welcome_vegas",
         {0x4a2a98, 0xe8688c, 0xffd080},
         1000,
         {{"world/balloon", {0, 160}, {80, 114}, {.seconds = 7, .drift = {0, 12}}, 13, 0, true},
          {"two", {0, 170}, {124, 60}, {.seconds = 5, .drift = {0, 14}}, 46, 0, true}}},
        {"downtown",
         {0x06102c, 0x0e2e58, 0x2a7a9c},
         1010,
         {{"one", {0, 478}, {184, 86}, {}, 210}, {"two", {}, {640, 360}, {}, 0, 620}}},
        {"airport",
         {0x1a78dc, 0x66bcf4, 0xe8f8ff},
         1010,
         {{"one", {0, 176}, {250, 104}, {.seconds = 9, .angle = -5, .drift = {0, 26}}, 120, 0, true},
          {"two", {0, 230}, {220, 96}, {}, 16, 0, true}}},
        {"the_strip",
         {0x100538, 0x4a128c, 0xd832a8},
         1010,
         {{"one", {300, 500}, {130, 560}, {.seconds = 7, .angle = 26, .pivot = {0.5F, 0}}, 0, 0, true},
          {"one", {860, 500}, {130, 560}, {.seconds = 9, .angle = -24, .pivot = {0.5F, 0}}, 0, 0, true}}},
        {"wedding_chapel",
         {0x78b0f0, 0xf4c4dc, 0xfff0d4},
         1010,
         {{"one", {0, 250}, {54, 45}, {.seconds = 2.2F, .angle = 12, .drift = {0, 44}}, 34},
          {"two", {}, {640, 360}, {}, 0, 38}}},
        {"red_rock",
         {0xa8243c, 0xf4702c, 0xffdc7c},
         1010,
         {{"one", {0, 478}, {76, 76}, {.seconds = 1.1F, .turn = -150, .drift = {0, 12}}, 96},
          {"two", {1150, 190}, {130, 130}, {.turn = -40}}}},
        {"vegas_shows",
         {0x2a0414, 0x5a0a24, 0x8a1430},
         1100,
         {{"one", {420, 560}, {150, 560}, {.seconds = 6, .angle = 22, .pivot = {0.5F, 0}}},
          {"two", {}, {640, 360}, {}, 0, 52}}},
        {"china_town",
         {0x021c2c, 0x0a4854, 0xd87a3c},
         1010,
         {{"one", {0, 300}, {54, 68}, {.seconds = 6, .drift = {0, 90}}, 22, 0, true},
          {"two", {560, 150}, {170, 170}, {.seconds = 3, .stretch = 0.1F, .fade = 0.95F}, 0, 0, true}}},
        {"fountain",
         {0x040c3c, 0x143c9c, 0x8ad8f8},
         1010,
         {{"one", {1084, 500}, {230, 370}, {.seconds = 2.8F, .pivot = {0.5F, 0}, .stretch = 0.2F}},
          {"two", {0, 470}, {112, 70}, {.seconds = 4, .drift = {0, 3}}, 26, 0, true}}}};
    // The whole id has to match here; any other gets the first look, and its pictures too, since
    // their paths are made from the id of the look.
    const auto found = std::ranges::find(looks, world, &StreetLook::id);
    return found == looks.end() ? looks.front() : *found;
}

// From the artist's coordinates, with 0, 0 at the upper left and y downwards, to those about the
// middle with y upwards: 640, 360 becomes 0, 0.
Vec3 place(Vec2 at) {
    return {at.x - screen.x / 2, screen.y / 2 - at.y, 0};
}

}  // namespace

Street& Street::build(Painter& painter, SceneObject& parent, std::string_view worldId, float above,
                      bool hasOtherWeather) {
    SceneObject& object = Skin::addObject(parent, "Street", {}, screen);
    auto& street = object.add<Street>();
    street._look = &lookOf(worldId);
    street._hasOtherWeather = hasOtherWeather;
    // Half of the extra height goes into the position, so the lower edge stays at -190 while the
    // upper one rises to 360 + above.
    Sky& sky = Skin::addObject(object, "Sky", {0, 85 + above / 2}, {1280, 550 + above}).add<Sky>();
    for (int i = 0; i < 3; i++) sky.colors[i] = Color::hex(street._look->sky[i]);
    const float more = std::ceil(above);
    // The extra sky is added at the top alone: the lower edge stays at 510 as drawn. The picture
    // is told the same top and height, so that it is drawn for the area it fills.
    street.addLayer(painter, "far", 60 - more, 450 + more, 10,
                    {{"top", std::to_string(60 - more)}, {"tall", std::to_string(450 + more)}});
    street.addMovers(painter, true);
    street.addLayer(painter, "street", 60, 460, streetSpeed);
    street.addMovers(painter, false);
    street.addLayer(painter, "ground", 490, 130, 120);
    return street;
}

void Street::addLayer(Painter& painter, std::string_view name, float top, float height, float speed,
                      const SvgValues& area) {
    SceneObject& layer = Skin::addObject(object(), std::string(name), {}, screen);
    const std::string world(_look->id), picture = "street/" + world + "/" + std::string(name);
    const float light = name == "ground" ? 1 : 0.92F;
    // Two copies side by side cover the screen at any shift from 0 to 1280.
    for (const float left : {0.0F, screen.x}) {  // it goes on where it began
        const auto put = [&](const std::string& drawn, Vec2 middle, Vec2 size, const SvgValues& values) {
            Image& image = Skin::addObject(layer, drawn, place(middle).xy(), size).add<Image>();
            image.takesPointer = false;
            image.light = light;
            // The lambda holds its own copies of name, size and values, so it does not depend on
            // this call's locals.
            painter.paint(image, [=] { return drawPicture(drawn, size, values); });
        };
        // Put before the street's picture, so that the street is drawn over its foot.
        if (name == "street") put("world/" + world, {left + _look->landmark, 312}, {400, 390}, {});
        // One pixel wider than the screen, to leave no seam between the two copies.
        put(picture, {left + 640, top + height / 2}, {screen.x + 1, height}, area);
    }
    _layers.push_back({layer, speed});
}

void Street::addMovers(Painter& painter, bool areFar) {
    for (const Mover& mover : _look->movers) {
        if (mover.isFar != areFar || (mover.fall != 0 && _hasOtherWeather)) continue;
        SceneObject& object = Skin::addObject(this->object(), "Mover", place(mover.at).xy(), mover.size);
        object.place.pivot = mover.motion.pivot;
        const std::string own = "street/" + std::string(_look->id) + "/";
        const std::string picture = (mover.picture.starts_with("world/") ? "" : own) + std::string(mover.picture);
        // Falling pictures of 640 x 360 make a sheet of 1280 x 1440 about the middle of the
        // screen. It reaches from -360 to 1080, and after falling almost 360 from 0 to 1440, so
        // the 720 drawn pixels stay covered; three rows would leave a gap at the top.
        const int columns = mover.fall != 0 ? 2 : 1, rows = mover.fall != 0 ? 4 : 1;
        for (int i = 0; i < columns * rows; i++) {
            const Vec2 at{mover.size.x * (static_cast<float>(i % columns) - static_cast<float>(columns - 1) / 2),
                          mover.size.y * (static_cast<float>(i / columns) - static_cast<float>(rows - 1) / 2)};
            Image& image = Skin::addObject(object, "Part", at, mover.size).add<Image>();
            image.takesPointer = false;
            painter.paint(image, [picture, size = mover.size] { return drawPicture(picture, size); });
        }
        _movers.push_back({object, &mover});
    }
}

void Street::onUpdate() {
    for (const Layer& layer : _layers) layer.object->place.position.x = -passed(layer.speed);
    for (const Moving& each : _movers) move(*each.object, *each.mover);
}

// How far a layer has shifted since it last began anew.
float Street::passed(float speed) const {
    // The added ten screens keep the result from going negative when the place is before the first
    // machine, as fmod keeps the sign: at -1 and 36 pixels a machine it gives 1244, not -36.
    return std::fmod(_machine * speed + 10 * screen.x, screen.x);
}

void Street::move(SceneObject& object, const Mover& mover) const {
    const auto now = static_cast<float>(world().time().now);
    const Motion& motion = mover.motion;
    const float swing = std::sin(now / motion.seconds * 2 * 3.1415927F);
    Vec2 at = mover.fall != 0 ? screen * 0.5F : mover.at;
    if (mover.run != 0) {
        // The way is a screen and two widths long, so it turns back while out of sight. The 500
        // puts it on the screen at time 0: a balloon 80 wide starts at 420.
        at.x = std::fmod(now * mover.run + 500, screen.x + 2 * mover.size.x) - mover.size.x;
    } else if (mover.fall == 0 && !mover.isFar) {
        // What stands in the street shifts with it and comes back on the right once it is out on
        // the left: at 420 and 150 wide, a shift of 720 gives -300, and so 980. Far things without
        // a run keep their place on the screen.
        at.x -= passed(streetSpeed);
        if (at.x < -mover.size.x) at.x += screen.x;
    }
    // Going back by exactly one picture height is not seen, because the rows are alike.
    at.y += std::fmod(now * mover.fall, mover.size.y);
    object.place.position = place(at + motion.drift * swing);
    object.place.rotation.z = std::fmod(now * motion.turn, 360.0F) + motion.angle * swing;
    object.place.scale.y = 1 + motion.stretch * swing;
    // The light is full when the swing is at -1 and lowest at 1: a fade of 0.95 goes down to 0.05.
    for (const auto& part : object.children()) part->get<Image>()->color.a = 1 - motion.fade * (1 + swing) / 2;
}

}  // namespace pyxa
