/*
 * Lets Glim fly in and speak a row of lines, each beside the thing it is about, with the rest of
 * the screen darkened. For each line the place is lit first, then Glim chooses a side of it, and
 * then the words are typed on a paper next to Glim; each step uses the place, side or position
 * that the one before has set. At the end the player either presses the place itself, or Glim
 * leaves and the dialog answers true. The current line outlives the routine, so that a window of
 * another shape can start it again from there.
 */
#include "game/tutorial/HostDialog.h"

#include "core/operations/WaitUntil.h"
#include "core/presentation/UiExtension.h"
#include "core/ui/Skin.h"
#include "engine/base/Text.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/ui/Room.h"

namespace pyxa {
namespace {

constexpr Vec2 screen{1280, 720};
constexpr float flight = 0.45F, letter = 0.045F;  // seconds
constexpr float chest = -60, farthest = 470;      // where Glim hovers, from the middle of the screen
constexpr std::size_t longText = 44;
constexpr Vec2 skipPlace{572, 148}, skipSize{108, 50};

TextStyle ink(float size, std::uint32_t color) {
    return {.font = "League Spartan Black", .size = size, .color = Color::hex(color), .align = TextStyle::Align::Left};
}

// Broken into lines before it is typed, so that no word jumps to the next one.
std::string wrap(const std::string& text, const TextStyle& style, float width) {
    std::string lines;
    std::size_t begin = 0;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t end = std::min(text.find(' ', at), text.size());
        // The line so far with the next word added, to be measured as a whole.
        const std::string longer = lines.substr(begin) + text.substr(at, end - at);
        // The second condition keeps a word that is wider than the paper from leaving an empty
        // line before it.
        if (Text(longer, style).size().x > width && lines.size() > begin) {
            // Replaces the space after the last word: with room for one word, "ab cd" goes from
            // "ab " to "ab\\n" and then to "ab\\ncd ".
            lines.back() = '\n';
            begin = lines.size();
        }
        lines += text.substr(at, end - at) + " ";
        at = end + 1;
    }
    // Takes off the space behind the last word. The text must have at least one character, or
    // there would be nothing to take.
    lines.pop_back();
    return lines;
}

void buildHost(SceneObject& dialog) {
    auto& host = dialog.add<HostWidget>();
    host.ActivationClip = "fade in";
    host.DeactivationClip = "fade out";
    host.Dusk = Skin::addObject(dialog, "Dusk", {}, dialog.rectSize()).add<Image>();
    host.TapArea = Skin::addTapArea(dialog);
    host.Place = Skin::addTapArea(dialog);
    host.Place->object().name = "Place";
    // Anchored in the middle, because _place is counted from there, too.
    host.Place->object().place.anchorMin = host.Place->object().place.anchorMax = {0.5F, 0.5F};
    host.Place->object().setActive(false);
    host.Arrow = Skin::addImage(dialog, "host/arrow", {}, {104, 104}).object();
    host.Arrow->get<Image>()->takesPointer = false;
    host.Arrow->setActive(false);
    // Begins a whole screen to the left, which stand() recognises as out of sight, so it can
    // choose the side to enter from.
    host.Host = Glim::build(dialog, {-screen.x, chest});
    host.SkipButton = Skin::addButton(dialog, "SKIP", skipPlace, skipSize, Skin::VIOLET);
    host.SkipButton->object().getOrAdd<Button>().answersEscape = true;
}

}  // namespace

void HostController::onCreated() {
    widget().TapArea->OnClick.add<&HostController::onTapped>(*this);
    widget().Place->OnClick.add<&HostController::onPressed>(*this);
    widget().SkipButton->OnClick.add<&HostController::onSkipped>(*this);
    _navigationMoveFinishedSignal->addListener<&HostController::onMoved>(*this);
}

// From the line on that was said last.
Routine HostController::tell() {
    // onUpdate() compares the window with this size and starts the telling over when they differ.
    _fitted = Stage::current().size;
    widget().Place->object().setActive(false);
    widget().Arrow->setActive(false);
    co_await nextFrame();  // by then the screen behind has the window's shape, too
    const std::vector<HostLine>& lines = widgetData().Lines;
    // A new line forgets the screen of the one before, so that a line about nothing doesn't light
    // its place again. When the telling starts over, both _line and _screen are still there.
    for (;; _line++, _screen = nullptr) {
        const HostLine& line = lines[_line];
        // light() has to come before stand(), which reads the _place it sets.
        co_await light(find(line.About));
        stand();
        if (line.Begun) line.Begun();
        co_await say(line);
        const bool isLast = _line + 1 == lines.size();
        // The last line then stays without a pause until its place is pressed.
        if (isLast && widgetData().IsPressAwaited) break;
        // A tap ends the pause early.
        co_await WaitUntilWithTimeout([this] { return _isTapped; }, line.Pause);
        if (isLast) co_return co_await leave();
    }
    SceneObject& place = widget().Place->object();
    place.place.position = {_place.center().x, _place.center().y, 0};
    place.place.size = {_place.width, _place.height};
    place.setActive(true);
    widget().Arrow->setActive(true);
}

// Screens are built anew when the window gets another shape. What stood there has its name again.
const SceneObject* HostController::find(const Ref<SceneObject>& about) {
    // Without the object itself, the name noted earlier is looked up in the same screen; if no
    // screen was noted, the line is about nothing.
    if (!about) return _screen ? _screen->find(_name) : nullptr;
    SceneObject* screen = about.get();
    while (screen->parent()) screen = screen->parent();
    // The topmost parent is noted, as what lies below it may be replaced.
    _screen = *screen;
    _name = about->name;
    return about.get();
}

// The old dusk stays until the new one is there, or all would be bright for a moment.
Routine HostController::light(const SceneObject* about) {
    Image& dusk = *widget().Dusk;
    dusk.object().place.size = object().rectSize();
    const Vec2 size = dusk.object().rectSize();
    const float alpha = about ? 1 : 0.4F;
    SvgValues gap;
    // A line about nothing leaves both empty, and stand() and leave() tell that by the width of 0.
    _place = _seen = {};
    if (about) {
        const Stage& stage = Stage::current();
        // The same place is kept twice: _seen as the stage counts, for placeSkip(), and _place as
        // the dialog counts, for all else.
        _seen = stage.areaOf(*about);
        const Vec2 low = stage.toObject(object(), {_seen.x, _seen.y});
        const Vec2 high = stage.toObject(object(), {_seen.x + _seen.width, _seen.y + _seen.height});
        _place = {low.x, low.y, high.x - low.x, high.y - low.y};
        const Vec2 center = _place.center();
        // The picture counts from its upper left corner downward, the dialog from its middle
        // upward. On 1280 by 720, a centre of {100, 50} becomes 740 and 310.
        gap = {{"x", std::to_string(size.x / 2 + center.x)},
               {"y", std::to_string(size.y / 2 - center.y)},
               {"wide", std::to_string(_place.width * 0.75F + 30)},
               {"high", std::to_string(_place.height * 0.75F + 30)}};
    }
    const PicturePtr next = drawPicture("host/dusk", size, gap);
    co_await until([next] { return next->isThere(); });
    dusk.setPicture(next);
    dusk.color.a = alpha;
}

// Beside what it is about, on the side where there is more room.
void HostController::stand() {
    const Vec2 center = _place.center();
    float x = -428;
    _side = 1;
    if (_place.width > 0) {
        _side = center.x < 0 ? -1 : 1;
        // A place 100 wide around 200 puts Glim at 200 - (50 + 430) = -280; around -100 the side
        // turns and it is -100 + 480 = 380. The limits keep Glim on the screen.
        x = std::clamp(center.x - _side * (_place.width / 2 + 430), -farthest, farthest);
    }
    Glim& glim = *widget().Host;
    Vec3& now = glim.object().place.position;
    // Out of sight Glim may be moved unseen, so it comes in from the side where it will stand.
    if (std::abs(now.x) > screen.x / 2) now.x = -_side * (screen.x / 2 + 300);
    // pointTo() reckons from where Glim is, so Glim is set to its goal for the moment and put back
    // before the flight begins.
    const Vec3 before = std::exchange(now, {x, chest, 0});
    glim.pointTo(_place.width > 0 ? center : Vec2{x + 400, chest + 90});
    now = before;
    world().tweens().move(glim.object(), {x, chest, 0}, flight).ease(Ease::OutCubic);
}

Routine HostController::say(HostLine line) {
    if (_speech) _speech->destroy();
    // The words are placed by Glim's position, so the flight has to be over before write().
    co_await seconds(flight);
    // Taps during the flight don't count.
    _isTapped = false;
    const Ref<Label> label = write(line.Text, line.Hint);
    const std::string text = label->text();
    playSound("host_speaks");
    widget().Host->isSpeaking = true;
    // 20 characters take 0.9 seconds.
    Tween typing = doSpeech(label, text, letter * static_cast<float>(characterCount(text)));
    // A tap while the words are typed only completes them. It is cleared below, so it takes
    // another one to end the pause in tell().
    co_await until([this, typing] { return !typing.isActive() || _isTapped; });
    typing.complete();
    widget().Host->isSpeaking = false;
    if (_hint) _hint->setActive(true);
    _isTapped = false;
}

// Words beside the place leave it in sight; above it they may be as wide as they like.
float HostController::roomForWords() const {
    constexpr float widest = 350, narrowest = 180, mouth = 90;
    const float glim = widget().Host->object().place.position.x;
    // For Glim at -280 and a place 100 wide around 200, 480 - 50 - 168 - 54 leaves 208.
    const float room = std::abs(_place.center().x - glim) - _place.width / 2 - 168 - 54;
    // A place that ends below the mouth isn't in the way of the paper, and an empty one ends at 0,
    // so both get the full width. So does a gap too narrow to read in.
    return _place.y + _place.height < mouth || room < narrowest ? widest : std::min(room, widest);
}

// On a paper whose corner points to Glim's mouth.
Ref<Label> HostController::write(const std::string& text, const std::string& hint) {
    const bool isLong = text.size() > longText;
    const TextStyle large = ink(isLong ? 25 : 31, 0x8a0c48), small = ink(18, 0x5a3420);
    const std::string lines = wrap(text, large, roomForWords());
    const Vec2 written = Text(lines, large).size();
    const Vec2 below = hint.empty() ? Vec2() : Text(hint, small).size() + Vec2{0, 6};
    const Vec2 inside{std::max({written.x, below.x, 190.0F}), written.y + below.y};
    // Words of 200 by 60 lie on a paper of 312 by 140; short ones still get a height of 128.
    const Vec2 paper{inside.x + 112, std::max(128.0F, inside.y + 80)};

    const float glim = widget().Host->object().place.position.x;
    SceneObject& speech = Skin::addObject(widget().object(), "Speech",
                                          {glim + _side * (118 + paper.x / 2), chest + 150 + paper.y / 2}, paper);
    speech.add<CanvasGroup>().blocksInput = false;
    // Only the picture is mirrored, so the words beside it stay readable.
    Skin::addImage(speech, "host/speech", {}, paper).object().place.scale.x = _side;
    SceneObject& name = Skin::addImage(speech, "world/tag", {_side * (129 - paper.x / 2), paper.y / 2 - 16}, {108, 36},
                                       {{"main", "#c81c50"}})
                            .object();
    Skin::addText(name, "GLIM", {0, 1}, {80, 28}, Skin::plain(19));
    const Vec2 middle{_side * 18, 3};
    Label& label = Skin::addText(speech, lines, middle + Vec2{0, below.y / 2}, {inside.x, written.y}, large);
    if (!hint.empty()) {
        _hint = Skin::addText(speech, hint, middle - Vec2{0, written.y / 2 + 3}, {inside.x, below.y}, small).object();
        // Its room is already part of the paper, so nothing shifts when say() shows it after the
        // typing.
        _hint->setActive(false);
    }
    // placeSkip() measures this paper, so it has to be known before the call.
    _speech = speech;
    placeSkip();
    doShow(speech, 0.2F);
    return label;
}

// Where neither Glim nor their words nor what they are about stand.
void HostController::placeSkip() {
    Stage& stage = Stage::current();
    SceneObject& skip = widget().SkipButton->object();
    // Goes back to its usual place first, so that the search begins there and not where the last
    // line had pushed it.
    skip.place.position = {skipPlace.x, skipPlace.y, 0};
    const Rect own = stage.areaOf(skip);
    std::vector<Rect> taken{stage.areaOf(*_speech), _seen, stage.areaOf(widget().Host->arm())};
    const Vec2 glim = stage.toScreen(widget().Host->object());
    const float scale = stage.scale() * Glim::size;
    // Glim's own area, 350 above the chest and 270 below, 300 wide, in the stage's measure.
    taken.push_back({glim.x - 150 * scale, glim.y - 270 * scale, 300 * scale, 620 * scale});
    const Vec2 room = stage.toObject(object(), findRoom(own.center(), {own.width, own.height}, taken));
    skip.place.position = {room.x, room.y, 0};
}

void HostController::onUpdate() {
    const Vec2 size = Stage::current().size;
    // The size is 0 until tell() has run for the first time, and leave() moves _line past the end,
    // so neither before nor after the telling does a new shape start it.
    if (_fitted.x > 0 && _line < widgetData().Lines.size() && _fitted != size) {  // all stands elsewhere now
        _telling.stop();
        _telling = start(tell());
    }
    // A place whose upper edge is above 230 gets the arrow below it, turned round. With a height
    // of 80 the arrow hops between 74 and 84 from the centre.
    const bool isHigh = _place.y + _place.height > 230;  // there is no room above it
    const float hop = 10 * static_cast<float>(std::abs(std::sin(world().time().now * 4)));
    const float away = _place.height / 2 + 34 + hop;
    widget().Arrow->place.position = {_place.center().x, _place.center().y + (isHigh ? -away : away), 0};
    widget().Arrow->place.rotation.z = isHigh ? 180 : 0;
}

Routine HostController::leave() {
    // Keeps onUpdate() from stopping this routine and telling the last line again if the window
    // changes during the flight.
    _line = widgetData().Lines.size();
    widget().Place->object().setActive(false);
    widget().Arrow->setActive(false);
    if (_speech) _speech->destroy();
    SceneObject& glim = widget().Host->object();
    // Glim dives into the place it spoke about and shrinks on the way; without a place it flies
    // out on the side where it stood.
    if (_place.width > 0) {
        world().tweens().move(glim, {_place.center().x, _place.center().y, 0}, flight).ease(Ease::InCubic);
        world().tweens().scale(glim, {0.1F, 0.1F, 1}, flight).ease(Ease::InCubic);
    } else {
        world().tweens().move(glim, {-_side * screen.x, chest, 0}, flight).ease(Ease::InCubic);
    }
    co_await seconds(flight);
    answer(true);
}

void HostController::onSkipped() {
    // Taken out before the answer, since the dialog's data need not outlast it.
    const auto skipped = widgetData().Skipped;
    answer(false);
    if (skipped) skipped();
}

std::shared_ptr<Operation<bool>> speak(PyxaUISubsystem& uiManager, HostData data) {
    using enum WidgetDisplayOptions;
    return ask<bool>(uiManager, WidgetName::FTUEHost, Additive | Animated, std::move(data));
}

void registerHostDialog(WidgetPrefabs& widgets) {
    // speak() asks for the dialog by this name, so it has to be registered before the first line
    // is spoken.
    widgets.add<HostController>(enumName(WidgetName::FTUEHost), buildHost);
}

}  // namespace pyxa
