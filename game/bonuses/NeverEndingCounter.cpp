/*
 * Shows the amount of a growing bonus in rolling digits and passes presses on to the bonus. The
 * meter holds no amount of its own: twice a second it asks the bonus afresh, so a claim shows at
 * the next step. The button collects, while the panel around it explains the limit.
 */
#include "game/bonuses/NeverEndingCounter.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/bonuses/NeverEndingBonus.h"

namespace pyxa {
namespace {

constexpr double step = 0.5;     // seconds
// Shorter than a step, so one roll has ended before the next begins.
constexpr float rolling = 0.3F;  // seconds
constexpr int digits = 11;

}  // namespace

NeverEndingCounter& NeverEndingCounter::build(SceneObject& parent, Vec2 at, NeverEndingBonus& bonus) {
    SceneObject& object = Skin::addObject(parent, "NeverEndingCounter", at, {290, 44});
    auto& counter = object.add<NeverEndingCounter>();
    counter._bonus = bonus;
    SceneObject& panel = Skin::addImage(object, "meter", {}, {290, 44}, {{"main", "#4a1c9a"}}).object();
    counter._panel = panel;
    panel.add<Button>().clicked.add<&NeverEndingCounter::onExplain>(counter);
    Skin::addImage(panel, "symbol", {-130, 1}, {48, 48}, {{"role", "bag"}, {"main", "#f0a818"}});
    Skin::addImage(panel, "symbol", {-130, -4}, {23, 23}, {{"role", "coin"}, {"main", "#f6a010"}});
    counter._digits = DigitCounter::build(panel, {-32, 1}, digits, {12.6F, 24});
    SceneObject& collect = Skin::addObject(panel, "CollectGrown", {92, 1}, {96, 36});
    Skin::paintButton(collect, "COLLECT");
    counter._button = collect.add<Button>();
    counter._button->clicked.add<&NeverEndingCounter::onClicked>(counter);
    return counter;
}

void NeverEndingCounter::onUpdate() {
    if (!_bonus) return;
    // The panel is a child of this component's object, which itself stays active and so can bring
    // the panel back.
    if (_panel->active() != _bonus->isOpen()) _panel->setActive(_bonus->isOpen());
    if (!_bonus->isOpen() || world().time().now < _nextStep) return;
    _nextStep = world().time().now + step;
    const std::int64_t grown = _bonus->grown();
    // Growth is rolled, but a fall, say from 5,000 to 12, is set at once, and the roll below then
    // has no way to go.
    if (grown < _digits->value()) _digits->show(grown);  // it was collected
    _digits->rollTo(grown, rolling);
    _button->interactable = grown > 0;
}

void NeverEndingCounter::explain() {
    showBubble(*_panel, {0, 72},
               "These coins grow by themselves, up to " + StringUtil::getPriceFormat(_bonus->limit()));
}

void NeverEndingCounter::collect() {
    _bonus->claim(Stage::current().toScreen(button()));
}

}  // namespace pyxa
