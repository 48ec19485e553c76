/*
 * Builds a wheel from its look and turns it to a wedge chosen beforehand. addWheel() puts fields
 * and letters on the rotor, while the winning light, the hub and the pointer stay on the still
 * object around it. spin() sets the rotor's angle from WheelRun, whose curve ends on the wanted
 * wedge, and onAnimate() reads that angle to sway the pointer and count pins. The mode becomes
 * Turning in spin(), Won in showWinningWedge() and Waiting in forget(), and the lamps follow it.
 * showWinningWedge() comes after spin(), which sets the wedge that isn't dimmed.
 */
#include "core/ui/WheelController.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include "core/ui/Skin.h"

#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Words.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void WheelController::markWedge(int wedge) {
    light(wedge, 1);
    const float radius = object().place.size.y / 2;
    SceneObject& mark = rotor->addChild("Mark");
    mark.place.rotation.z = -angleOf(wedge);
    Skin::addImage(mark, "icon", {0, radius * 0.36F}, Vec2{1, 1} * (radius * 0.14F), {{"role", "check"}});
    _marks.emplace_back(mark);
}

void WheelController::clearMarks() {
    for (const auto& mark : std::exchange(_marks, {})) mark->destroy();
}

void WheelController::members(Members& m) {
    m("rotor", rotor)("pointer", pointer)("winningWedge", winningWedge);
}

// Wound up by 14 degrees, it is let go, reaches its full speed after half a second and slows down by friction.
float WheelRun::length() const {
    // The fall comes on top of the seconds: with 4.6 the whole run takes 5.05 plainly, 5.6 from
    // the pin before the field and 5.55 from the one behind it.
    return seconds + (end == End::Plain ? 0.45F : end == End::Before ? 1 : 0.95F);
}

// Gives the angle in four parts: wound back to -14, speeding up, slowing down to the first rest,
// and the fall to way. The run must last longer than 0.9 seconds, as winding and starting take
// that much and the remainder is a divisor.
float WheelRun::at(float time) const {
    constexpr float back = 14, winding = 0.4F, starting = 0.5F, power = 2.2F;
    // A field of 30 degrees with its middle at 1440 gives a first rest at 1423.8, 1452.6 or
    // 1444.2, in the order of the cases below.
    const float half = field / 2;
    // Where it comes to its first rest: on the pin before its field, on the one behind it, or a little off the middle.
    const float rest = end == End::Before   ? way - half - std::min(1.2F, field * 0.06F)
                       : end == End::Beyond ? way + half - std::min(2.4F, field * 0.12F)
                                            : way + field * 0.14F;
    if (time < winding) {
        const float part = time / winding;
        return -back * part * part * (3 - 2 * part);
    }
    const float slowing = seconds - winding - starting, whole = rest + back;
    // Splits the way so that both parts meet at the same speed: 2 * started / starting equals
    // power * slowed / slowing. For a plain run of 4.6 seconds to 1440 with a field of 30, the
    // 1458.2 degrees become 188.7 of speeding up and 1269.5 of slowing down, and both give about
    // 755 degrees a second.
    const float slowed = whole / (1 + power * starting / (2 * slowing)), started = whole - slowed;
    if (time < winding + starting) {
        const float part = (time - winding) / starting;
        return -back + started * part * part;
    }
    if (time < seconds) {
        const float left = 1 - (time - winding - starting) / slowing;
        return rest - slowed * std::pow(left, power);
    }
    // From there it falls to the middle.
    const float hangs = end == End::Before ? 0.42F : end == End::Beyond ? 0.3F : 0;
    // This leaves 0.58 seconds for the fall before, 0.65 beyond and 0.45 plainly. While it hangs,
    // the wheel still creeps by 0.5 or 0.3 degrees; a plain run has no hanging time and never
    // reaches that division.
    const float fall = length() - seconds - hangs, past = time - seconds;
    if (past < hangs) return rest + (end == End::Before ? 0.5F : 0.3F) * past / hangs;
    const float part = std::pow(std::min(1.0F, (past - hangs) / fall), 1.3F);
    const float from = rest + (hangs == 0 ? 0 : end == End::Before ? 0.5F : 0.3F);
    // 4.7124 is three quarters of a full turn in radians. The cosine starts at 1 and gets to 0 at
    // a third of the part, where the wheel first crosses the middle; the squared factor keeps the
    // swing beyond it small and brings it to way at the end.
    return from + (way - from) * (1 - std::cos(part * 4.7124F) * (1 - part) * (1 - part));  // once beyond it and back
}

void WheelController::shade(float light) {
    for (int wedge = 0; wedge < wedgeCount; wedge++) {
        if (wedge != _won) this->light(wedge, light);
    }
}

void WheelController::light(int wedge, float light) {
    if (_fields.empty()) return;  // its picture is one piece
    const auto i = static_cast<std::size_t>(wedge);
    _fields[i]->get<Image>()->light = light;
    for (Graphic* part : _letters[i]->getAllBelow<Graphic>(true)) part->light = light;  // also before it is seen
}

Routine WheelController::spin(int toWedge, float duration, int minSpins) {
    tell("");
    hideWinningWedge();
    // Has to come before _won changes: the new winner may have been dimmed with the others at the
    // last win, and shade() would then pass it over.
    shade(1);
    _won = toWedge;
    mode = Mode::Turning;
    float& angle = rotor->place.rotation.z;
    angle = std::fmod(angle, 360.0F);
    const float from = angle, side = turnsBack ? -1.0F : 1.0F;
    // Wedge 3 of 12 lies at 90. From 30 with 4 turns the way is 60 + 1440 = 1500 and ends at 1530;
    // turned back it is -60 + 1440 = 1380 and ends at -1350. Both are 90 on the circle.
    WheelRun run{.way = side * (angleOf(toWedge) - from) + 360.0F * static_cast<float>(minSpins),
                 .field = angleOf(1),
                 .seconds = duration};
    const std::uint32_t luck = _luck.below(10);  // whatever lies beside the field that wins
    // Luck decides only how the wheel comes to rest: each ending finishes at way, so the wedge
    // stays the same.
    run.end = luck < 4 ? WheelRun::End::Before : luck < 6 ? WheelRun::End::Beyond : WheelRun::End::Plain;
    const float length = run.length();
    _rests = world().time().now + length;
    // Writes through the rotor, because [=] would copy the value behind angle instead of keeping
    // the reference.
    const auto turn = [=, this](float part) { rotor->place.rotation.z = from + side * run.at(part * length); };
    co_await world().tweens().value<float>(0, 1, length, turn).ease(Ease::Linear).with(*this);
    angle = from + side * run.way;
}

float WheelController::left() const {
    return static_cast<float>(std::max(0.0, _rests - world().time().now));
}

// Pins stand between the wedges. The pointer gives way to the one that comes, and snaps back when it has passed.
void WheelController::onAnimate() {
    constexpr float push = 26, back = 190, reach = 5;  // degrees; and a second
    for (const auto& cabin : _hanging) cabin->place.rotation.z = -rotor->place.rotation.z;
    // The half moves whole numbers from the middles of the wedges to the pins between them. With
    // 12 wedges, 43 degrees give 1.93: one pin has passed, and the next is 2 degrees off.
    const float side = turnsBack ? -1.0F : 1.0F, place = side * rotor->place.rotation.z / angleOf(1) + 0.5F;
    const int pins = static_cast<int>(std::floor(place));
    const float before = (static_cast<float>(pins) + 1 - place) * angleOf(1);
    const bool hasPassed = std::exchange(_pins, pins) != pins;
    float lean = std::min(0.0F, side * pointer->place.rotation.z + back * world().time().delta);
    // The greater lean wins: what is left after springing back, or the push of the coming pin,
    // which grows over the last 5 degrees. At 2 degrees it is 26 * 0.6 = 15.6.
    lean = hasPassed ? -push : std::min(lean, -push * std::max(0.0F, 1 - before / reach));
    pointer->place.rotation.z = side * lean;
    if (!hasPassed) return;
    constexpr double betweenTicks = 0.05;  // seconds
    const double now = world().time().now;
    if (now - _lastTick < betweenTicks) return;
    _lastTick = now;
    ticked();
}

void RimLamps::draw(DrawList& list, const Look& look) const {
    if (!picture) return;
    const auto now = static_cast<float>(std::fmod(world().time().now, 1000.0));
    const float size = radius * 0.2F;
    for (int i = 0; i < count; i++) {
        const float angle = radians(90 - 360 * static_cast<float>(i) / static_cast<float>(count));
        float lit = 0;
        if (wheel->mode == WheelController::Mode::Won) {
            lit = std::sin(now * 16 + static_cast<float>(i % 2) * 3.14F) > 0 ? 1 : 0.15F;
        } else {  // every eighth lamp leads a tail of light
            const bool isTurning = wheel->mode == WheelController::Mode::Turning;
            const float speed = isTurning ? 22 : 5, tail = isTurning ? 0.7F : 0.4F;
            // How far the light is ahead of this lamp, from 0 to below 8. Adding 8000, a multiple
            // of 8, keeps the remainder from going negative without moving the light. While the
            // wheel turns, a lamp 1 behind has 0.3 and one 2 behind has the least, 0.08.
            const float behind = std::fmod(now * speed - static_cast<float>(i) + 8000, 8.0F);
            lit = std::max(0.08F, 1 - behind * tail);
        }
        const Vec2 at = Vec2{std::cos(angle), std::sin(angle)} * radius;
        list.picture(picture, {at.x - size / 2, at.y - size / 2, size, size}, look.place, look.tint.withAlpha(lit),
                     Blend::Add);
    }
}

// The wheel stays where it stands, and marks and covers stay until clearMarks().
void WheelController::forget() {
    tell("");
    shade(1);
    hideWinningWedge();
    mode = Mode::Waiting;
}

void WheelController::ask() {
    // Comes first, because tell() within it hides the press and shows the emblem, which is then
    // turned round.
    forget();
    if (!_press) return;
    if (_emblem) _emblem->setActive(false);
    _press->setActive(true);
}

void WheelController::tell(std::string_view prize) {
    // Without a painted hub there is nothing to write on: wheels made from one picture, or with
    // another wheel inside, have none.
    if (!_press) return;
    _press->setActive(false);
    _told->setText(prize);
    if (_emblem) _emblem->setActive(prize.empty());
}

Routine WheelController::showWinningWedge() {
    winningWedge->object().setActive(true);
    mode = Mode::Won;
    winningWedge->play("win");
    world().tweens().value<float>(1, 0.72F, 0.35F, [this](float light) { shade(light); }).with(*this);
    co_await until([this] { return !winningWedge->isPlaying(); });
}

namespace {

constexpr float rim = 0.87F;  // of the whole size is the wheel within it
constexpr std::string_view gold = "#ffa408";

// With its tip in the middle of the parent.
SceneObject& addWedge(SceneObject& parent, float radius, float degrees, std::string_view picture, SvgValues values) {
    // The width is the chord of the arc, and edge is how far the arc rises above it: with radius
    // 100 and 30 degrees, 51.8 and 3.4. The pivot at the tip lets a wedge be turned to its place
    // around the middle of the wheel.
    const float half = radians(degrees / 2);
    SceneObject& wedge = Skin::addObject(parent, "Wedge", {}, {2 * radius * std::sin(half), radius});
    wedge.place.pivot = {0.5F, 0};
    const float edge = radius * (1 - std::cos(half));
    values["edge"] = numberText(edge);
    addPicture(wedge, picture, values);
    return wedge;
}

// How the prizes are written: across their fields, or from the rim inwards where these are narrow.
struct Lettering {
    float radius, half;  // of the fields; of one, in radians
    float inner;         // the part that another wheel hides
    std::size_t longestNumber = 1;
    bool isAcross = true;

    // Each text needs at least one character, as front() is read. Its length is that of its first
    // word, and it counts as a number if it starts with a digit.
    Lettering(const std::vector<std::string>& texts, float radius, float inner)
        : radius(radius), half(radians(180.0F / static_cast<float>(texts.size()))), inner(inner) {
        std::size_t longest = 1;
        for (const std::string& text : texts) {
            const std::size_t letters = text.substr(0, text.find(' ')).size();
            longest = std::max(longest, letters);
            if (std::isdigit(static_cast<unsigned char>(text.front())))
                longestNumber = std::max(longestNumber, letters);
        }
        // Lengthwise has to be clearly bigger to be chosen. Take four letters, radius 100 and no
        // inner wheel: 12 fields give 14.4 across against 21.9 * 0.62 = 13.6, so across; 24 fields
        // give 7.1 against 14.1 * 0.62 = 8.7, so lengthwise.
        isAcross = across(longest) >= lengthwise(longest) * 0.62F;
    }
    static float wide(std::size_t letters) {
        return 0.64F * static_cast<float>(std::max<std::size_t>(letters, 2));
    }  // for their height
    float chord() const { return 2 * radius * 0.73F * std::tan(half) * 0.94F; }
    float across(std::size_t letters) const {
        return std::min((inner > 0 ? 0.19F : 0.25F) * radius, chord() / wide(letters));
    }
    float room() const { return std::min(0.56F, 0.91F - inner) * radius; }
    float lengthwise(std::size_t letters) const { return std::min(chord() * 0.78F, room() / wide(letters)); }
};

constexpr std::pair<std::string_view, std::pair<std::string_view, std::string_view>> gems[] = {
    {"MINI", {"#12a05a", "emerald"}}, {"MINOR", {"#1668e0", "sapphire"}}, {"MAJOR", {"#8a22d8", "diamond"}},
    {"GRAND", {"#e01030", "ruby"}},   {"MEGA", {"#ff7a08", "ruby"}},      {"JACKPOT", {"#ffa408", "ruby"}}};

void addWedgeText(SceneObject& wedge, std::string_view text, const Lettering& letters, bool isGreat,
                  std::string_view gem) {
    const float radius = letters.radius;
    std::string_view first = text, second;
    if (letters.isAcross && text.find(' ') != text.npos) {
        first = text.substr(0, text.find(' '));
        second = text.substr(first.size() + 1);
    }
    const std::size_t longest = letters.longestNumber;  // a word beside them doesn't make numbers small
    const float most = letters.isAcross ? letters.across(longest) : letters.lengthwise(longest);
    const float own = letters.isAcross ? letters.across(first.size()) : letters.lengthwise(first.size());
    // Short texts get at most 1.4 times the height of the longest number, so that the sizes on one
    // wheel stay close.
    TextStyle style = Skin::golden(std::min(own, most * 1.4F));
    style.outline = style.size / 9;
    if (isGreat) {
        style.color = style.bottom = {};
        style.outlineColor = Color::hex(0xa80818);
    }
    if (letters.isAcross) {
        const float y = radius * (letters.inner > 0 ? 0.35F : 0.31F);
        Skin::addText(wedge, first, {0, y}, {letters.chord(), radius * 0.3F}, style).shrinksTo = 12;
        if (!second.empty()) {
            style.size *= 0.42F;
            style.outline = style.size / 7;
            Skin::addText(wedge, second, {0, y - radius * 0.16F}, {letters.chord() * 0.86F, radius * 0.2F}, style)
                .shrinksTo = 12;
        }
    } else {
        style.align = TextStyle::Align::Right;
        // Positions count from the middle of the wedge, hence the last half radius. With radius
        // 100 and room for 56 the label's middle is at 14, which is 64 from the tip, and it
        // reaches from 36 to 92. Aligned right and turned by 90 degrees, short and long texts end
        // at the same distance from the rim.
        const float at = radius * 0.92F - letters.room() / 2 - radius / 2;
        auto& label = Skin::addText(wedge, first, {0, at}, {letters.room(), letters.chord()}, style);
        label.object().place.rotation.z = 90;
        if (isGreat)
            label.object().place.scale.y = std::clamp(most / style.size, 1.0F, 1.3F);  // as tall as the numbers
        label.shrinksTo = 12;
    }
    if (gem.empty() || !letters.isAcross || letters.inner > 0) return;
    Skin::addImage(wedge, "symbol", {0, radius * 0.05F}, Vec2{1, 1} * (radius * 0.2F), {{"role", std::string(gem)}});
}

}  // namespace

void WheelController::coverWedge(int wedge) {
    const float radius = object().place.size.y / 2 * rim;
    SceneObject& cover = addWedge(*rotor, radius, angleOf(1), "wheel/field", {{"main", "#4a4450"}});
    cover.get<Image>()->color.a = 0.7F;  // its prize can still be read
    cover.place.rotation.z = -angleOf(wedge);
    _marks.emplace_back(cover);
}

void WheelController::paintHub(SceneObject& object, const WheelLook& look) {
    const float size = object.rectSize().x;
    const bool isShared = look.art.empty();
    SvgValues values = look.values();
    if (isShared) values["main"] = "#d8182c";
    addPicture(object, isShared ? "wheel/hub" : look.art + "/hub", values).takesPointer = false;
    if (look.emblem) {
        SceneObject& emblem = Skin::addObject(object, "Emblem", {0, 0}, Vec2{1, 1} * (size * 0.66F));
        auto& image = emblem.add<Image>(look.emblem);
        image.keepsProportions = true;
        image.takesPointer = false;
        _emblem = emblem;
    }
    SceneObject& press = Skin::addObject(object, "Press", {}, object.rectSize());
    TextStyle style = Skin::plain(size * 0.2F);
    style.outline = size * 0.022F;
    style.outlineColor = Color::hex(0x2a0a10);
    Skin::addText(press, "PRESS", {0, size * 0.06F}, {size * 0.68F, size * 0.3F}, style);
    TextStyle small = Skin::golden(size * 0.115F);
    small.outline = size * 0.016F;
    Skin::addText(press, "TO SPIN", {0, -size * 0.12F}, {size * 0.6F, size * 0.2F}, small);
    press.add<AnimationMachine>("Idle: pulse 1.4 loop");
    press.setActive(false);
    _press = press;
    _told = Skin::addText(object, "", {}, {size * 0.68F, size * 0.5F}, Skin::golden(size * 0.32F));
    _told->shrinksTo = 12;
}

SvgValues WheelLook::values() const {
    SvgValues all = metal;
    all["main"] = art.empty() ? main : colors[0];
    // With a single colour the second is the same one; the list must not be empty.
    all["second"] = colors[1 % colors.size()];
    return all;
}

void WheelController::hang(const WheelLook& look) {
    constexpr int count = 12;
    for (int i = 0; i < count; i++) {
        const float angle = radians(360.0F * (static_cast<float>(i) + 0.5F) / count);
        const Vec2 at = Vec2{std::cos(angle), std::sin(angle)} * (look.size * 0.538F);
        const std::string& color = look.colors[static_cast<std::size_t>(i) % look.colors.size()];
        Image& cabin =
            Skin::addImage(*rotor, look.art + "/hanging", at, Vec2{1, 1} * (look.size * 0.12F), {{"main", color}});
        cabin.takesPointer = false;
        _hanging.emplace_back(cabin.object());
    }
}

// Their colours begin anew behind the greatest prize, so that neighbours differ. What is painted on the rim may reach
// over them, but not over what is written there.
void WheelController::addFields(const WheelLook& look) {
    const int count = wedgeCount;
    const float radius = look.size / 2 * rim;
    const auto textOf = [&](int wedge) -> const std::string& { return look.wedges[static_cast<std::size_t>(wedge)]; };
    const auto gemOf = [&](int wedge) {
        return std::ranges::find(gems, std::string_view(textOf(wedge)), [](const auto& each) { return each.first; });
    };
    // Goes by the text, so that each wedge with the same prize as the golden one is great.
    const auto isGreat = [&](int wedge) { return look.golden >= 0 && textOf(wedge) == textOf(look.golden); };
    std::vector<std::string> paints(look.wedges.size());
    std::size_t color = 0;
    for (int i = 0; i < count; i++) {
        // With golden 2 of 8 wedges the order is 3, 4, 5, 6, 7, 0, 1, 2; with -1 it starts at 0.
        const int wedge = (i + look.golden + 1) % count;
        std::string& paint = paints[static_cast<std::size_t>(wedge)];
        if (isGreat(wedge)) {
            paint = gold;
            color = 0;
        } else {
            paint = look.colors[color++ % look.colors.size()];
        }
        if (!isGreat(wedge) && gemOf(wedge) != std::end(gems)) paint = gemOf(wedge)->second.first;
    }
    const auto rib = look.metal.find("metal");
    for (int i = 0; i < count; i++) {
        const bool isJackpot = gemOf(i) != std::end(gems) && !isGreat(i);
        SvgValues values{{"main", paints[static_cast<std::size_t>(i)]},
                         {"look", isGreat(i)  ? "great"
                                  : isJackpot ? "jackpot"
                                              : "plain"}};
        if (rib != look.metal.end()) values["rib"] = rib->second;
        SceneObject& wedge = addWedge(*rotor, radius, angleOf(1), "wheel/field", std::move(values));
        wedge.place.rotation.z = -angleOf(i);
        _fields.emplace_back(wedge);
    }
    if (!look.art.empty())
        Skin::addImage(*rotor, look.art + "/rim", {}, Vec2{1, 1} * (look.size * WheelLook::withRim), look.values())
            .takesPointer = false;
    // The inner part is given for the whole size, but the letters reckon with the fields' radius,
    // which is 0.87 of it: 0.435 becomes 0.5.
    const Lettering letters(look.wedges, radius, look.inner / rim);
    for (int i = 0; i < count; i++) {
        // Has the size, pivot and turn of its field, so that the text lies over it. Letters are
        // stored in the order of the fields, as light() uses one index for both.
        SceneObject& text = Skin::addObject(*rotor, "Text", {}, _fields[static_cast<std::size_t>(i)]->rectSize());
        text.place.pivot = {0.5F, 0};
        text.place.rotation.z = -angleOf(i);
        const bool isJackpot = gemOf(i) != std::end(gems) && !isGreat(i);
        addWedgeText(text, textOf(i), letters, isGreat(i), isJackpot ? gemOf(i)->second.second : "");
        _letters.emplace_back(text);
    }
}

WheelController& addWheel(SceneObject& parent, const WheelLook& look) {
    SceneObject& object = Skin::addObject(parent, "Wheel", look.position, {look.size, look.size});
    auto& wheel = object.add<WheelController>();
    const float radius = look.size / 2 * rim;
    // There has to be at least one wedge, as angleOf() divides by this. It is set before hang(),
    // addFields() and the light, which need the finished count.
    wheel.wedgeCount = static_cast<int>(look.wedges.size());
    wheel.rotor = object.addChild("Rotor");
    if (!look.picture.empty()) {
        Skin::addImage(*wheel.rotor, look.picture, {}, {look.size, look.size});
    } else {
        if (hasPicture(look.art + "/hanging")) wheel.hang(look);
        wheel.addFields(look);
    }

    // A child of the still object and not of the rotor: it stays under the pointer, and spin()
    // brings the winning wedge below it.
    SceneObject& light = addWedge(object, radius, wheel.angleOf(1), "wheel/light", {});
    wheel.winningWedge = light.add<ClipPlayer>("win: blink 0.75");
    if (look.picture.empty()) {
        // What turns along is lit from above all the same.
        Skin::addImage(object, look.art.empty() ? "wheel/rim" : "wheel/shine", {}, object.place.size, look.values())
            .takesPointer = false;
        if (look.hasLamps) {
            // A rim of its own is part of the rotor, so its lamps turn along; on the shared rim
            // they stand still.
            SceneObject& bearer = look.art.empty() ? object : *wheel.rotor;
            auto& lamps = Skin::addObject(bearer, "Lamps", {}, object.place.size).add<RimLamps>();
            lamps.wheel = wheel;
            lamps.picture = drawPicture("particle/glow", {64, 64});
            lamps.radius = look.size / 2 * 0.919F;
        }
        if (look.inner == 0) {
            wheel.hub = Skin::addObject(object, "Hub", {}, Vec2{1, 1} * (look.size * 0.31F));
            wheel.paintHub(*wheel.hub, look);
        }
    }
    const Vec2 size = Vec2{0.12F, 0.144F} * look.size;
    wheel.pointer = Skin::addImage(object, "wheel/pointer", {0, look.size * 0.492F + size.y * 0.2F}, size,
                                   look.art.empty() ? look.metal : look.values())
                        .object();
    wheel.pointer->place.pivot.y = 0.8F;  // about which it gives way
    wheel.hideWinningWedge();
    return wheel;
}

}  // namespace pyxa
