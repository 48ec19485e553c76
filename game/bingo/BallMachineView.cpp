/*
 * Builds the ball machine out of pictures and keeps its balls moving. build() makes the tube and
 * then, through buildGlobe(), the globe with its resting balls, the counter and the button. fill()
 * lays out the drawn balls at once and add() rolls in one more; both keep _tube in step with the
 * balls in the scene. onUpdate() works on the globe alone and follows isWhirling.
 */
#include "game/bingo/BallMachineView.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "game/bingo/BingoLook.h"

namespace pyxa {
namespace {

constexpr Vec2 machinePlace{446, -20}, globe{0, 114}, tubePlace{101, 241};
constexpr float radius = 92;      // in which the middles of the balls stay
constexpr std::size_t room = 12;  // for balls in the tube
constexpr float rolling = 0.7F;   // seconds

// Offsets from the globe's middle with y pointing down. buildGlobe() flips y and turn, so the
// first ball, {-78, 70}, lies at {-78, 44} in the machine.
struct Rest {
    float x, y;
    std::int32_t ball;
    float turn;
};
constexpr Rest RESTING_BALLS[] = {{-78, 70, 44, -30}, {-36, 86, 9, 20},    {8, 92, 60, -12},   {52, 84, 31, 34},
                                  {88, 58, 75, -20},  {-58, 30, 27, 14},   {-14, 48, 68, -24}, {30, 46, 4, 10},
                                  {70, 18, 19, 40},   {-86, -6, 53, -44},  {-34, -16, 37, 30}, {16, -4, 22, -16},
                                  {56, -40, 48, 22},  {-62, -62, 14, -10}, {-4, -66, 72, 36}};

// Place 0 lies at x = -348 and place 11, the last that is kept, at 107.4. Place 15, at 273, is
// where add() lets a ball start.
Vec2 inTube(std::size_t place) {
    return {-348 + 41.4F * static_cast<float>(place), 29};
}

}  // namespace

BallMachineView& BallMachineView::build(SceneObject& parent) {
    SceneObject& machine = Skin::addObject(parent, "BallMachine", {}, {});
    auto& view = machine.add<BallMachineView>();
    SceneObject& tube = Skin::addImage(machine, "bingo/tube", tubePlace, {790, 130}).object();
    // The balls get a parent of their own, made before the glass, so that balls added later still
    // lie beneath it.
    view._tubeBalls = Skin::addObject(tube, "Balls", {}, {});
    Skin::addImage(tube, "bingo/tube-glass", {}, {790, 130}).takesPointer = false;
    view.buildGlobe(machine);
    return view;
}

void BallMachineView::buildGlobe(SceneObject& parent) {
    SceneObject& machine = Skin::addImage(parent, "bingo/machine", machinePlace, {360, 500}).object();
    for (const Rest& rest : RESTING_BALLS) {
        const Vec2 place = globe + Vec2{rest.x, -rest.y};
        SceneObject& ball = addBall(machine, rest.ball, place, 50).object();
        ball.place.rotation.z = -rest.turn;
        _globe.push_back({ball, place, -rest.turn});
    }
    Skin::addImage(machine, "bingo/globe", {}, {360, 500}).takesPointer = false;
    SceneObject& meter = Skin::addImage(machine, "meter", {0, -58}, {172, 56}, {{"main", "#5a1048"}}).object();
    addBall(meter, 7, {-62, 2}, 50);
    Count = Skin::addText(meter, "", {20, 1}, {100, 44}, Skin::golden(33));
    PlayButton = Skin::addButton(machine, "PLAY", {0, -150}, {300, 112});
}

Vec2 BallMachineView::mouth() {
    return machinePlace + globe + Vec2{-46, 96};
}

void BallMachineView::fill(const std::vector<std::int32_t>& drawn) {
    for (const auto& ball : _tube) ball->destroy();
    _tube.clear();
    // Starts at the last 12: of 15 drawn balls it begins with index 3, of 5 with index 0. Taking
    // the smaller number first keeps the unsigned difference from wrapping.
    for (std::size_t i = drawn.size() - std::min(drawn.size(), room); i < drawn.size(); i++) {
        _tube.emplace_back(addBall(*_tubeBalls, drawn[i], inTube(_tube.size()), 40).object());
    }
}

// It rolls to the others; the oldest makes room.
void BallMachineView::add(std::int32_t ball) {
    Tweens& tweens = world().tweens();
    if (_tube.size() == room) {
        _tube.front()->destroy();
        _tube.pop_front();
        for (std::size_t i = 0; i < _tube.size(); i++) {
            const Vec2 place = inTube(i);
            tweens.move(*_tube[i], {place.x, place.y, 0}, rolling);
        }
    }
    // Both places are worked out before the new ball joins _tube. In a full tube the oldest has
    // gone by now, so the ball rolls to place 11.
    const Vec2 from = inTube(15), to = inTube(_tube.size());
    SceneObject& rolled = addBall(*_tubeBalls, ball, from, 40).object();
    _tube.emplace_back(rolled);
    tweens.move(rolled, {to.x, to.y, 0}, rolling).ease(Ease::OutCubic);
    tweens.turn(rolled, 720, rolling).ease(Ease::OutCubic);
}

// Each has a way of its own round the globe, and falls back to where it lay.
void BallMachineView::onUpdate() {
    const float delta = world().time().delta;
    // Rises from 0 to 1 in 0.25 seconds and sinks back in 0.4.
    _whirl = std::clamp(_whirl + (isWhirling ? 4 : -2.5F) * delta, 0.0F, 1.0F);
    if (_whirl == 0) return;
    _angle += delta * 7;
    for (std::size_t i = 0; i < _globe.size(); i++) {
        Ball& ball = _globe[i];
        const auto number = static_cast<float>(i);
        // The remainder runs through 0, 5, 3, 1, 6, 4, 2, so neighbours differ clearly in speed,
        // between 0.7 and 1.24.
        const float speed = 0.7F + 0.09F * static_cast<float>(i * 5 % 7);
        const float angle = _angle * speed + number * 2.4F;
        const float reach = radius * (0.45F + 0.55F * std::abs(std::sin(_angle * 0.37F + number * 1.7F)));
        const Vec2 flying = globe + Vec2{std::cos(angle), std::sin(angle)} * reach;
        // Smooths both ends of the change: 0.25 becomes about 0.16, while 0.5 stays 0.5.
        const float mix = _whirl * _whirl * (3 - 2 * _whirl);
        const Vec2 place = lerp(ball.rest, flying, mix);
        ball.object->place.position = {place.x, place.y, 0};
        ball.object->place.rotation.z = ball.turn + degrees(angle) * mix;
    }
}

}  // namespace pyxa
