/*
 * Builds the place above a machine where its wheel stands, and runs the show there. The order for
 * one turn is ask(), awaitPress(), spin(), and then celebrate() and count() for a win; leave() may
 * cut it short. Presses are kept as the time of the last one, which lets awaitPress() accept one
 * made shortly before it began. What a wheel looks like is read by wheelLook() from the machine's
 * text, and drawWheels() uses the same reading to draw the rims ahead.
 */
#include "slots/engine/dress/WheelPlace.h"

#include <algorithm>
#include <stdexcept>

#include "core/audio/ISoundService.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/dress/Fireworks.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {

// Hooks up the two ways to press, by button and by key. awaitPress() doesn't do so itself: without
// an ask() before it, it hears nothing and goes on when its patience ends.
void WheelPlace::ask(WheelController& wheel) {
    for (WheelController* each : object().getAllBelow<WheelController>(true))  // the inner ones cover it
        each->object().getOrAdd<Button>().clicked.add<&WheelPlace::press>(*this);
    world().input.add<&WheelPlace::onInput>(*this);
    _pressed = 0;  // that was meant for what was there before
    wheel.ask();
}

// Many press it as soon as they can read its hub, while it still comes into sight.
Routine WheelPlace::awaitPress(WheelController& wheel) {
    constexpr double patience = 4, coming = 0.8;  // seconds
    // If the wheel has been asking already, a press up to 0.8 seconds old counts: at 10.0 one made
    // at 9.5 does, one made at 9.1 doesn't. Otherwise it has to come from now on.
    const double now = world().time().now, since = wheel.isAsking() ? now - coming : now;
    // A wheel with a hub asks there; one without needs the sign.
    wheel.hub ? wheel.ask() : Hint->setActive(true);
    co_await until([=, this] { return _pressed >= since || world().time().now >= now + patience; });
    Hint->setActive(false);
    if (!wheel.hub) co_return;
    wheel.tell("");
    // The hub goes down before the routine ends, but its way back isn't awaited, so the wheel can
    // start to turn while it springs up.
    co_await world().tweens().move(*wheel.hub, {0, -9, 0}, 0.07F);
    world().tweens().move(*wheel.hub, {0, 0, 0}, 0.2F).ease(Ease::OutBack);
}

void WheelPlace::press(Button&) {
    _pressed = world().time().now;
}

// Whoever plays by the space bar presses it so, too.
void WheelPlace::onInput(const InputEvent& event) {
    if (event.kind == InputEvent::Kind::KeyDown && event.text == "Space") _pressed = world().time().now;
}

// Each pin is heard as it passes, and the last two seconds hold their breath.
Routine WheelPlace::spin(WheelController& wheel, int toWedge, const SlotGameController& game) {
    constexpr float breath = 2;
    // tick() and celebrate() play their sounds through this pointer. It is null until the first
    // spin, so it is set before the wheel can tick, and celebrate() needs a spin before it.
    _game = &game;
    wheel.ticked.add<&WheelPlace::tick>(*this);
    // Started on its own and not awaited, so that the sound can set in while the wheel still
    // turns, and so that leave() has a handle to stop it by.
    _turning = start(wheel.spin(toWedge));
    co_await until([&] { return wheel.left() <= breath; });
    _slowing = game.play("wheel_slow");
    co_await until([this] { return !_turning.isRunning(); });
    _slowing.fadeOut(0.1F, ActionType::Kill);
    game.play("wheel_winning_wedge");
    world().tweens().shake(object(), {0, 17, 0}, 4, 90, 0.15F);
    co_await wheel.showWinningWedge();
}

// Ends a turn that is under way together with its slowing sound, then lets the base class leave.
void WheelPlace::leave() {
    _turning.stop();
    _slowing.stop();
    OverheadPlace::leave();
}

void WheelPlace::tell(int turns, std::int64_t win) {
    // A wheel with a ready picture gets no boards, and then Turns and Won are unset as well.
    if (!Boards) return;
    Turns->setText(std::to_string(turns));
    Won->setText(StringUtil::getPriceFormat(win));
}

// Counts the won amount up within 0.9 seconds while the number stands slightly enlarged. Equal
// amounts return at once, so the number doesn't jump for nothing.
Routine WheelPlace::count(std::int64_t from, std::int64_t to) {
    if (!Boards || from == to) co_return;
    const auto write = [this](double now) { Won->setText(StringUtil::getPriceFormat(static_cast<std::int64_t>(now))); };
    world().tweens().scale(Won->object(), {1.08F, 1.08F, 1}, 0.2F).ease(Ease::OutBack);
    co_await world()
        .tweens()
        .value<double>(static_cast<double>(from), static_cast<double>(to), 0.9F, write)
        .ease(Ease::OutQuad)
        .with(*Won);
    // The tween runs in doubles that are cut to whole numbers, so the exact amount is written at
    // the end.
    Won->setText(StringUtil::getPriceFormat(to));
    world().tweens().scale(Won->object(), {1, 1, 1}, 0.25F).ease(Ease::OutQuad);
}

// To both sides of the wheel.
void WheelPlace::celebrate(double bets) {
    // 9.9 bets raise 2 rockets, 10 raise 4, and 50 or more raise 8. The sound is chosen by the
    // same number.
    const int rockets = bets < 10 ? 2 : bets < 50 ? 4 : 8;
    _game->play(rockets == 2 ? "wheel_win_small" : rockets == 4 ? "wheel_win_medium" : "wheel_win_big");
    // Left and right take turns, so the first 2, 4 or 8 places are spread evenly over both sides.
    constexpr Vec2 places[] = {{-760, 250}, {770, 300}, {-560, 400}, {600, 60},
                               {-800, -10}, {870, 420}, {-640, 130}, {700, 210}};
    const std::size_t count = std::min(static_cast<std::size_t>(rockets), std::size(places));
    raiseRockets(object(), std::span(places).first(count), Lights);
}

namespace {

// Returns the heading and hands the number back through the reference, since the caller keeps both
// for the left board but just the number for the right one.
Label& addBoard(SceneObject& place, Vec2 at, std::string_view title, const SvgValues& values, Ref<Label>& number) {
    constexpr Vec2 size{350, 200};
    SceneObject& board = Skin::addObject(place, "Board", at, size);
    addPicture(board, "wheel/board", values).takesPointer = false;
    Label& heading = Skin::addText(board, title, {0, 44}, {276, 44}, Skin::plain(32));
    number = Skin::addText(board, "0", {0, -20}, {264, 90}, Skin::golden(84));
    number->shrinksTo = 24;
    return heading;
}

// One metal in four shades, which wheelLook() passes on under these names as values for the
// drawing.
struct Metal {
    std::string_view name, light, metal, deep, dark;
};
constexpr Metal metals[] = {
    {"gold", "#fffbd6", "#ffd24d", "#f59a13", "#a9560a"},   {"silver", "#ffffff", "#d6e0ee", "#93a4c0", "#46536e"},
    {"copper", "#ffe4cc", "#f0a87a", "#c0683c", "#7a3418"}, {"wood", "#ffdca8", "#d8964c", "#a8642a", "#5c2e10"},
    {"iron", "#c4ccdc", "#7c869c", "#4c5468", "#262c3c"},   {"ivory", "#ffffff", "#fff2dc", "#e8cfae", "#a88a70"},
    {"rose", "#fff0f4", "#ffb4c8", "#f0608c", "#a02858"}};

}  // namespace

// Sections are parted by semicolons; the first is the default, and a later one begins with its
// wheel's name. From "wood #c8202c; bonus gold lamps" the name "bonus" gets "gold lamps", while an
// empty or unknown name gets "wood #c8202c".
WheelLook wheelLook(const SlotThinConfigAsset& look, std::string_view wheel) {
    std::string_view words;
    for (std::string_view each : split(look.Wheel, ";")) {
        const auto own = split(each);
        if (words.empty()) words = each;
        // The name is the first word of its section, so the first place where it is found is the
        // name itself, and the rest after it are the words.
        if (!own.empty() && own.front() == wheel) words = each.substr(each.find(wheel) + wheel.size());
    }
    const auto art = MachineArt::of(look.Art);
    const bool isOwn = art && art.has("rim");
    // A machine with a rim of its own has no lamps unless the word "lamps" asks for them; the
    // others have them from the start.
    WheelLook its{.main = look.Main, .art = isOwn ? look.Art : "", .hasLamps = !isOwn};
    std::vector<std::string> colors;
    for (std::string_view word : split(words)) {
        const auto metal = std::ranges::find(metals, word, &Metal::name);
        if (metal != std::end(metals)) {
            its.metal = {{"light", std::string(metal->light)},
                         {"metal", std::string(metal->metal)},
                         {"deep", std::string(metal->deep)},
                         {"dark", std::string(metal->dark)}};
        } else if (word == "lamps") {
            its.hasLamps = true;
        } else if (word.starts_with('#')) {
            colors.emplace_back(word);
        } else if (word.starts_with('@') && (!art || art.has(word.substr(1)))) {  // a new machine has no pictures yet
            if (art) its.emblem = drawPicture(art.name(word.substr(1)), {180, 180});
        } else {
            throw std::invalid_argument(look.Title + ": its wheel can't be put together of '" + std::string(word) +
                                        "'");
        }
    }
    // The default colors stay unless the text names at least one.
    if (!colors.empty()) its.colors = std::move(colors);
    return its;
}

void drawWheels(const SlotThinConfigAsset& look) {
    const auto art = MachineArt::of(look.Art);
    // Without a rim of its own there is nothing to draw ahead, not even the shine.
    if (!art || !art.has("rim")) return;
    const auto wheels = split(look.Wheel, ";");
    for (std::size_t i = 0; i < wheels.size(); i++) {  // the first one has no name
        const WheelLook its = wheelLook(look, i == 0 ? "" : split(wheels[i]).front());
        drawPicture(art.name("rim"), Vec2{1, 1} * (greatWheel * WheelLook::withRim), its.values());
    }
    drawPicture("wheel/shine", {greatWheel, greatWheel});
}

WheelPlace& addWheelPlace(SceneObject& machine, std::vector<std::string> wedges, const SlotThinConfigAsset& look,
                          std::string picture, Vec2 position, float size) {
    return addWheelPlace(machine, look,
                         {.wedges = std::move(wedges),
                          .position = position,
                          .size = size,
                          .main = look.Main,
                          .picture = std::move(picture)});
}

// Puts the place together in steps that rely on each other: the boards need the wheel's metal, the
// hint needs the place's object, and the guests need the finished wheel. It ends switched off.
WheelPlace& addWheelPlace(SceneObject& machine, const SlotThinConfigAsset& look, WheelLook wheel) {
    const float y = look.Art.empty() ? 720 : 940;  // out of sight of what the machine wears on its roof
    SceneObject& object = Skin::addObject(machine, "WheelPlace", {0, y}, {});
    auto& place = object.add<WheelPlace>();
    addSky(object, look);
    if (const auto art = MachineArt::of(look.Art); art && !art.has("above")) {
        constexpr Vec2 stand{620, 540};  // from the wheel's axle to the floor
        // The stand's middle lies half its height, 270, below the axle, so that its top meets the
        // axle.
        const Vec2 at{wheel.position.x, wheel.position.y - stand.y / 2};
        Skin::addImage(object, "wheel_stand", at, stand, {{"main", look.Main}}).takesPointer = false;
    }
    // Lights, Guests and Boards are set for a drawn wheel alone. With a ready picture they stay
    // empty, which is why the methods above ask for Boards first.
    if (wheel.picture.empty()) {
        // Half as large again as the wheel: 1110 for one of 740, stretched from a picture of 256.
        SceneObject& shadow = Skin::addObject(object, "wheel/shadow", {}, Vec2{1, 1} * (wheel.size * 1.5F));
        shadow.add<Image>(drawPicture("wheel/shadow", {256, 256})).takesPointer = false;  // it has no edges
        place.Lights = lightsOf(look);
        place.Guests = object.addChild("Guests").add<WheelGuests>();
        place.Boards = object.addChild("Boards");
        SvgValues values = wheel.metal;
        values["main"] = look.Main;
        place.TurnsTitle = addBoard(*place.Boards, {-745, -250}, "SPINS LEFT", values, place.Turns);
        addBoard(*place.Boards, {745, -250}, "BONUS WIN", values, place.Won);
    }
    place.Wheel = addWheel(object, wheel);
    place.Hint = addWheelSign(place, "PRESS THE WHEEL", look);
    place.Hint->add<AnimationMachine>("Idle: pulse 1.4 loop");
    place.Hint->setActive(false);
    // Guests on the rim are placed by the wheel's size, so they are invited after it has been
    // added, though their object was made before it.
    if (place.Guests) place.Guests->invite(look, *place.Wheel);
    object.setActive(false);
    return place;
}

SceneObject& addWheelSign(WheelPlace& place, std::string_view text, const SlotThinConfigAsset& look) {
    // The plate reaches from -399 down to -491, so it clears a wheel of 740 in the middle, which
    // ends at -370.
    SceneObject& sign = Skin::addObject(place.object(), "Sign", {0, -445}, {640, 92});
    addPicture(sign, "meter", {{"main", look.Main}});
    Skin::addText(sign, text, {}, {580, 80}, Skin::golden(56)).shrinksTo = 30;
    return sign;
}

}  // namespace pyxa
