#pragma once
#include <deque>

#include "core/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace pyxa {

// The machine that draws the balls: a globe in which they whirl, how many the player has, and the button that lets one
// out. Those that have been drawn lie in a glass tube.
class BallMachineView : public Component {
public:
    Ref<ButtonWidget> PlayButton;
    Ref<Label> Count;
    bool isWhirling = false;

    static BallMachineView& build(SceneObject& parent);
    static Vec2 mouth();  // where balls leave the globe

    void fill(const std::vector<std::int32_t>& drawn);  // the tube
    void add(std::int32_t ball);

    void onUpdate() override;

private:
    struct Ball {
        Ref<SceneObject> object;
        Vec2 rest;
        float turn;
    };

    void buildGlobe(SceneObject& machine);

    std::vector<Ball> _globe;
    std::deque<Ref<SceneObject>> _tube;
    Ref<SceneObject> _tubeBalls;
    float _whirl = 0;  // how wild they are
    float _angle = 0;
};

}  // namespace pyxa
