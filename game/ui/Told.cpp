#include "game/ui/Told.h"

#include "core/ui/Widget.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"

namespace pyxa {
namespace {

constexpr const char* name = "Told";
constexpr int order = 390;                     // before all signs and buttons, so that Escape is meant for it
constexpr float coming = 0.25F, going = 0.3F;  // seconds

}  // namespace

bool Told::isAny(const World& world) {
    return world.find(name) != nullptr;
}

void Told::end(const World& world) {
    SceneObject* former = world.find(name);
    if (!former) return;
    former->name.clear();
    former->setActive(false);
    former->destroy();
}

void Told::onCreate() {
    end(world());
    SceneObject& words = object();
    words.name = name;
    words.add<Canvas>(order);
    auto& ground = words.getOrAdd<Button>();
    ground.answersEscape = !words.getInParents<Widget>();  // else it closes the dialog, with all that is told there
    ground.clicked.add<&Told::onClicked>(*this);
    words.getOrAdd<CanvasGroup>().alpha = 0;
    start(appear());
}

// Not before the ground that they are read on: a busy computer draws it seconds later.
Routine Told::appear() {
    while (!Stage::current().isReady(object())) co_await nextFrame();
    SceneObject& words = object();
    auto& group = *words.get<CanvasGroup>();
    group.alpha = 1;
    Tweens& tweens = world().tweens();
    words.place.scale = {0.6F, 0.6F, 1};
    tweens.scale(words, {1, 1, 1}, coming).ease(Ease::OutBack);
    tweens.value<float>(1, 0, going, [&group](float alpha) { group.alpha = alpha; })
        .delay(_reading)
        .with(words)
        .onComplete([&words] { words.destroy(); });
}

// What is hidden with the place around it is over.
void Told::onDisable() {
    object().destroy();
}

void Told::onClicked(Button&) {
    object().destroy();
}

}  // namespace pyxa
