#pragma once
#include "engine/ui/Stage.h"
#include "game/topbar/SignRow.h"

namespace Kelvra::Pyxa {

using namespace engine;

// Map and worlds are drawn for 1280 x 720. In a narrower window they show less of their width, larger, and more sky.
// They always stand on the row of signs.
struct Scene {
    float width;  // that is seen, as drawn
    float above;  // how much more sky there is than drawn

    static Scene fit(SceneObject& screen, float narrowWidth) {
        const Vec2 stage = Stage::current().size;
        const float width = stage.x < 1280 ? narrowWidth : 1280, scale = stage.x / width;
        const float drawnFoot = SignRow::height - 360;  // the row's upper edge there
        const float y = SignRow::total() - stage.y / 2 - drawnFoot * scale;
        screen.place.scale = {scale, scale, 1};
        screen.place.position = {0, y, 0};
        return {width, (stage.y / 2 - y) / scale - 360};
    }
};

}  // namespace Kelvra::Pyxa
