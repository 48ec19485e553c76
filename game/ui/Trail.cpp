/*
 * Sends a swarm of pictures from one point of the screen to another and reports their arrival. A
 * command presents the widget; its controller starts fly(), which gives each hidden piece a
 * delayed tween, waits for the first to arrive, calls land() and dismisses the widget after the
 * last.
 */
#include "game/ui/Trail.h"

#include "core/ui/Skin.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr int trailLength = 14;
constexpr float spread = 90;         // pixels around the beginning
constexpr float lastDeparts = 0.4F;  // of the flight's time

void build(SceneObject& trail, std::string_view picture, const SvgValues& values) {
    auto& widget = trail.add<TrailWidget>();
    widget.ActivationClip = "";
    widget.NeverLockingWidget = true;
    for (int i = 0; i < trailLength; i++) {
        Image& piece = Skin::addImage(trail, picture, {}, {64, 64}, values);
        piece.takesPointer = false;
        piece.object().setActive(false);
        widget.Pieces.emplace_back(piece.object());
    }
}

}  // namespace

void ShowTrailCommand::startExecution() {
    const auto trail = _uiManager->present(_name, WidgetDisplayOptions::Additive, *_args);
    // A trail that is shown calls CompletionCallback through land(), so it is called here only for
    // one that isn't.
    if (!trail->isError()) {
        _soundService->play(_sound);
    } else if (_args->CompletionCallback) {
        _args->CompletionCallback();  // what was won is counted all the same
    }
}

void TrailWidgetController::onCreated() {
    start(fly());
}

// Each piece leaps up a little beside the others and then swings into the goal.
Routine TrailWidgetController::fly() {
    const Vec2 from = Stage::current().toObject(object(), widgetData().StartScreenPosition);
    const Vec2 to = Stage::current().toObject(object(), widgetData().EndScreenPosition);
    // With a Duration of 1 second a flight takes 0.6; piece 13 starts after 0.4 * 13 / 14 = 0.37
    // and arrives at 0.97, just before the dismissal at 1.
    const float flight = widgetData().Duration * (1 - lastDeparts);
    Random random;
    for (std::size_t i = 0; i < widget().Pieces.size(); i++) {
        SceneObject& piece = *widget().Pieces[i];
        const auto aside = [&] { return (static_cast<float>(random.real()) - 0.5F) * 2 * spread; };
        const Vec2 leap = from + Vec2{aside(), aside() + spread};
        Tween tween = world().tweens().animate(
            flight,
            [=, &piece](float t) {
                // A quadratic Bezier curve that bends towards leap without reaching it: at t = 0.5
                // the place is a quarter from, half leap and a quarter to.
                const Vec2 place = lerp(lerp(from, leap, t), lerp(leap, to, t), t);
                piece.setLocalPosition({place.x, place.y, 0});
                // Grows from 0.5 to about full size by t = 0.2, then shrinks to 0.7 at the goal.
                piece.place.scale = Vec3{1, 1, 1} * (t < 0.2F ? 0.5F + 2.5F * t : 1.1F - 0.4F * t);
            },
            [&piece] { piece.setActive(true); });
        tween.ease(Ease::InQuad).with(piece).onComplete([&piece] { piece.setActive(false); });
        tween.delay(widgetData().Duration * lastDeparts * static_cast<float>(i) / static_cast<float>(trailLength));
    }
    co_await seconds(flight);  // the first has arrived
    playSound("reward_arrive");
    land();
    co_await seconds(widgetData().Duration * lastDeparts);
    widget().dismiss(false);
}

void TrailWidgetController::land() {
    // The flag is set before the callback runs, and the dismissal after the flight finds it set.
    // So the callback comes once, even if the widget is dismissed early.
    if (!std::exchange(_hasLanded, true) && widgetData().CompletionCallback) widgetData().CompletionCallback();
}

void registerTrails(WidgetPrefabs& widgets) {
    const auto add = [&](WidgetName name, const char* picture, SvgValues values) {
        // Captured by copy, because the builder may be called after registerTrails() has returned.
        const auto buildTrail = [=](SceneObject& trail) { build(trail, picture, values); };
        widgets.add<TrailWidgetController>(enumName(name), buildTrail, "UI/Trails");
    };
    add(WidgetName::ViewCoinsTrail, "particle/coin", {});
    add(WidgetName::BingoBallsTrail, "bingo/ball", {{"name", "B"}, {"size", "48"}});
}

}  // namespace pyxa
