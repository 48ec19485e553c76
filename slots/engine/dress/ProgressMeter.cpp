/*
 * Shows progress towards a goal as text and as a bar that glides after it. The text also serves as
 * the memory of what was last shown, so repeated calls with the same state do nothing.
 */
#include "slots/engine/dress/ProgressMeter.h"

#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void ProgressMeter::show(int count, int goal) {
    // The goal must be above zero, since the share is divided by it. With a goal of 150, counts of
    // 150 and 160 both read "150/150", so the second neither pops nor moves the bar.
    const std::string shown = std::to_string(std::min(count, goal)) + "/" + std::to_string(goal);
    if (shown == text->text()) return;
    text->setText(shown);
    fill(std::min(1.0F, static_cast<float>(count) / static_cast<float>(goal)));
    object().get<AnimationMachine>()->trigger("Change");
}

void ProgressMeter::fill(float share) {
    // Two tweens must not write the same bar. The new one sets out from wherever the old one had
    // got to.
    _filling.kill();
    _filling =
        world().tweens().value<float>(bar->fill, share, 0.8F, [this](float now) { bar->fill = now; }).with(*this);
}

ProgressMeter& addProgressMeter(SceneObject& parent, Vec2 at, std::string_view main, std::string_view barColor,
                                Vec2 size) {
    SceneObject& object = Skin::addObject(parent, "Progress", at, size);
    addPicture(object, "meter", {{"main", std::string(main)}});
    object.add<AnimationMachine>("Idle loop; Change: pop 0.4 then Idle");
    auto& meter = object.add<ProgressMeter>();
    meter.bar = Skin::addImage(object, "bar", {}, size - Vec2{20, 20}, {{"main", std::string(barColor)}});
    meter.text = Skin::addText(object, "", {0, 1}, size, Skin::plain(20));
    return meter;
}

}  // namespace pyxa
