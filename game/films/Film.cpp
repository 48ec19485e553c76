/*
 * Plays scenes of the given machines in turn and answers true at the end, or false when skipped.
 * Each scene is built unseen while the one before it is showing, then fades in on top, and the
 * older one is destroyed after the fade. The field _scene is the link: addScene fills it and
 * showScene reveals it, so they must alternate for the same machine. An empty list answers true
 * straight away.
 */
#include "game/films/Film.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/lobby/MachineFace.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// Each machine's share of the length has to be longer than the fade, which is taken out of that
// share.
constexpr float wholeLength = 15, fade = 0.5F;  // seconds
constexpr Vec2 screenSize{1280, 580};

void buildFilm(SceneObject& dialog) {
    auto& film = dialog.add<FilmWidget>();
    film.ActivationClip = "fade in";
    film.DeactivationClip = "fade out";
    Skin::addShroud(dialog, 1);
    film.Screen = Skin::addObject(dialog, "Screen", {}, screenSize);
    // Scenes grow beyond the size of the screen, and this cuts off what sticks out.
    film.Screen->add<ClipArea>();
    SceneObject& ribbon = Skin::addImage(dialog, "ribbon", {0, -314}, {520, 94}, {{"main", "#e0186a"}}).object();
    film.TitleText = Skin::addText(ribbon, "", {0, 8}, {370, 48}, Skin::golden(30));
    film.Progress = Skin::addImage(dialog, "bar", {-80, 326}, {960, 12}, {{"main", "#ffd24d"}});
    film.SkipButton = Skin::addButton(dialog, "SKIP", {556, 326}, {130, 52}, Skin::VIOLET);
    film.SkipButton->object().getOrAdd<Button>().answersEscape = true;
}

}  // namespace

void FilmController::onCreated() {
    widget().Progress->fill = 0;
    widget().SkipButton->OnClick.add<&FilmController::skip>(*this);
    // Without machines there is no front to build a first scene from.
    if (widgetData().Machines.empty()) return;
    addScene(widgetData().Machines.front());
    widget().TitleText->setText(findTitle(widgetData().Machines.front())->Title);
}

Routine FilmController::play() {
    const std::vector<std::string>& machines = widgetData().Machines;
    world()
        .tweens()
        .value<float>(0, 1, wholeLength, [this](float share) { widget().Progress->fill = share; })
        .ease(Ease::Linear)
        .with(widget());
    Ref<SceneObject> before;
    for (std::size_t i = 0; i < machines.size(); i++) {
        showScene(machines[i]);
        co_await seconds(fade);
        if (before) before->destroy();
        // Has to be kept before addScene puts the next scene into the field.
        before = _scene;
        if (i + 1 < machines.size()) addScene(machines[i + 1]);
        // With three machines each gets 5 seconds, 0.5 of fade and 4.5 here, so the scenes end
        // together with the bar at 15.
        co_await seconds(wholeLength / static_cast<float>(machines.size()) - fade);
    }
    answer(true);
}

// Is there before it is seen, so that its pictures are.
void FilmController::addScene(const std::string& machine) {
    _scene = Skin::addObject(*widget().Screen, machine, {}, screenSize);
    _scene->add<CanvasGroup>(0);
    addMachineFace(*_painter, *_scene, machine);
}

// Comes into sight over the one before, and ever closer.
void FilmController::showScene(const std::string& machine) {
    widget().TitleText->setText(findTitle(machine)->Title);
    // Works on the scene that addScene made last, whatever name is passed.
    auto& group = *_scene->get<CanvasGroup>();
    world().tweens().value<float>(0, 1, fade, [&group](float alpha) { group.alpha = alpha; }).with(group);
    // Takes 7.5 seconds, so with three machines a scene is still growing when the next covers it;
    // a single one stops halfway.
    world().tweens().scale(*_scene, {1.08F, 1.08F, 1}, wholeLength / 2).ease(Ease::Linear);
}

void registerFilm(WidgetPrefabs& widgets) {
    widgets.add<FilmController>(enumName(WidgetName::Film), buildFilm);
}

}  // namespace pyxa
