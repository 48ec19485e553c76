#pragma once
#include "engine/scene/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

using namespace engine;

// A bar that tells how many of the things are collected that a feature needs: "12/150".
class ProgressMeter : public Component {
public:
    Ref<Image> bar;
    Ref<Label> text;

    void show(int count, int goal);  // what is more than the goal is not counted
    void fill(float share);          // the bar, little by little

private:
    Tween _filling;
};

ProgressMeter& addProgressMeter(SceneObject& parent, Vec2 at, std::string_view main, std::string_view barColor,
                                Vec2 size = {136, 48});

}  // namespace pyxa
