#pragma once
#include "engine/ui/Stage.h"
#include "game/topbar/SignRow.h"
#include "game/topbar/TopBar.h"

namespace pyxa {

// Map and worlds stand on the row of signs. They are drawn for 1280 x 720: a higher window shows more sky above them, a
// narrow one less of their width, but larger.
struct Scene {
    float width;     // that is seen, as drawn
    float above;     // how much more sky there is than drawn
    float signFoot;  // where the top bar's sign ends

    static Scene fit(SceneObject& screen, float narrowWidth) {
        const Vec2 stage = Stage::current().size;
        const float width = SignRow::isNarrow() ? narrowWidth : Stage::drawn.x, scale = stage.x / width;
        const float drawnFoot = SignRow::height - Stage::drawn.y / 2;  // the row's upper edge there
        const float y = SignRow::total() - stage.y / 2 - drawnFoot * scale;
        screen.place.scale = {scale, scale, 1};
        screen.place.position = {0, y, 0};
        const auto fromTop = [&](float distance) { return (stage.y / 2 - distance - y) / scale; };
        return {width, fromTop(0) - Stage::drawn.y / 2, fromTop(TopBar::signFoot())};
    }
};

}  // namespace pyxa
