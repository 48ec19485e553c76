#include "core/ui/WheelController.h"

#include "core/ui/Skin.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Zimbre {

void WheelController::MarkWedge(int wedge) {
    const float radius = object().place.size.y / 2;
    SceneObject& mark = rotor->addChild("Mark");
    mark.place.rotation.z = -angleOf(wedge);
    Skin::addImage(mark, "icon", {0, radius * 0.36F}, Vec2{1, 1} * (radius * 0.14F), {{"role", "check"}});
    _marks.emplace_back(mark);
}

void WheelController::ClearMarks() {
    for (const auto& mark : std::exchange(_marks, {})) mark->destroy();
}

void WheelController::members(Members& m) {
    m("rotor", rotor)("pointer", pointer)("winningWedge", winningWedge);
}

void WheelController::PointAtWedge(int wedge) {
    rotor->place.rotation.z = angleOf(wedge);
}

Routine WheelController::Spin(int toWedge, float duration, int minSpins) {
    HideWinningWedge();
    float& angle = rotor->place.rotation.z;
    angle = std::fmod(angle, 360.0F);
    const float target = angleOf(toWedge) + 360.0F * static_cast<float>(minSpins);
    co_await world().tweens().turn(*rotor, target, duration).ease(Ease::OutCubic).with(*this);
}

// Pins stand between the wedges.
void WheelController::onAnimate() {
    constexpr float push = 24, back = 140;  // degrees; and a second
    const int pins = static_cast<int>(std::floor(rotor->place.rotation.z / angleOf(1) + 0.5F));
    float& lean = pointer->place.rotation.z;
    lean = std::min(0.0F, lean + back * world().time().delta);
    if (std::exchange(_pins, pins) == pins) return;
    lean = -push;
    ticked();
}

Routine WheelController::ShowWinningWedge() {
    winningWedge->object().setActive(true);
    winningWedge->play("win");
    co_await until([this] { return !winningWedge->isPlaying(); });
}

namespace {

constexpr float rim = 0.87F;  // of the whole size is the wheel within it
constexpr std::string_view colors[] = {"#f01848", "#1a7cff", "#9020f0", "#10b058", "#ff7a10", "#08a8d0"};
constexpr std::string_view gold = "#f0a010";

// With its tip in the middle of the parent.
SceneObject& addWedge(SceneObject& parent, float radius, float degrees, std::string_view picture, SvgValues values) {
    const float half = radians(degrees / 2);
    SceneObject& wedge = Skin::addObject(parent, "Wedge", {}, {2 * radius * std::sin(half), radius});
    wedge.place.pivot = {0.5F, 0};
    const float edge = radius * (1 - std::cos(half));
    values["edge"] = numberText(edge);
    addPicture(wedge, picture, values);
    return wedge;
}

// On a narrow wedge it runs from the middle to the rim.
void addWedgeText(SceneObject& wedge, std::string_view text, float radius) {
    const float width = wedge.place.size.x * 0.7F;
    if (width < radius * 0.3F) {
        TextStyle style = Skin::plain(radius * std::clamp(0.92F / static_cast<float>(text.size()), 0.08F, 0.15F));
        style.outline = radius * 0.01F;
        style.outlineColor = Color::hex(0x2b0d05);
        style.align = TextStyle::Align::Right;
        const Vec2 size{radius * 0.6F, width};
        Skin::addText(wedge, text, {0, radius * 0.15F}, size, style).object().place.rotation.z = 90;
    } else {
        const Vec2 size{width, radius * 0.3F};
        Skin::addText(wedge, text, {0, radius * 0.22F}, size, Skin::golden(radius * 0.25F)).shrinksTo = 12;
    }
}

}  // namespace

void WheelController::CoverWedge(int wedge) {
    const float radius = object().place.size.y / 2 * rim;
    SceneObject& cover = addWedge(*rotor, radius, angleOf(1), "wheel_wedge", {{"main", "#4a4450"}});
    cover.get<Image>()->color.a = 0.7F;  // its prize can still be read
    cover.place.rotation.z = -angleOf(wedge);
    _marks.emplace_back(cover);
}

namespace {

// Neighbours differ, also where the last one meets the first.
std::string_view colorOf(int wedge, const WheelLook& look) {
    const int count = static_cast<int>(look.wedges.size()), kinds = static_cast<int>(std::size(colors));
    if (wedge == look.golden) return gold;
    return colors[count % kinds == 1 && wedge == count - 1 ? kinds / 2 : wedge % kinds];
}

}  // namespace

WheelController& addWheel(SceneObject& parent, const WheelLook& look) {
    SceneObject& object = Skin::addObject(parent, "Wheel", look.position, {look.size, look.size});
    auto& wheel = object.add<WheelController>();
    wheel.rotor = object.addChild("Rotor");
    wheel.wedgeCount = static_cast<int>(look.wedges.size());
    const float radius = look.size / 2 * rim, degrees = 360.0F / static_cast<float>(look.wedges.size());
    if (!look.picture.empty()) Skin::addImage(*wheel.rotor, look.picture, {}, {look.size, look.size});
    for (int i = 0; i < wheel.wedgeCount && look.picture.empty(); i++) {
        SceneObject& wedge =
            addWedge(*wheel.rotor, radius, degrees, "wheel_wedge", {{"main", std::string(colorOf(i, look))}});
        wedge.place.rotation.z = -degrees * static_cast<float>(i);
        addWedgeText(wedge, look.wedges[static_cast<std::size_t>(i)], radius);
    }

    SceneObject& light = addWedge(object, radius, degrees, "wheel_light", {});
    wheel.winningWedge = light.add<ClipPlayer>("win: blink 1.5");
    if (look.picture.empty()) Skin::addImage(object, "wheel", {}, object.place.size, {{"main", look.main}});
    const Vec2 size = Vec2{0.11F, 0.132F} * look.size;
    wheel.pointer =
        Skin::addImage(object, "pointer", {0, look.size * 0.49F + size.y * 0.2F}, size, {{"main", look.main}}).object();
    wheel.pointer->place.pivot.y = 0.7F;  // about which it gives way
    wheel.HideWinningWedge();
    return wheel;
}

}  // namespace Kelvra::Zimbre
