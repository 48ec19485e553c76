/*
 * Lays a mark behind each winning symbol: a frame the size of the cell where the view has no
 * picture, otherwise a square light centred on the picture. Each call of show first destroys what
 * the last one added. Since hide destroys every child of the component's object, nothing else may
 * be kept there.
 */
#include "slots/engine/win/WinMarks.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void WinMarks::show(const std::vector<SymbolView*>& winners) {
    hide();
    for (const SymbolView* winner : winners) {
        const Rect cell = rectIn(object(), winner->object());
        if (!winner->picture) {
            add("win_frame", cell);
            continue;
        }
        const Rect seen = rectIn(object(), winner->picture->object());
        // The longer side counts: a picture 100 wide and 140 high gets a light of 210 by 210.
        float size = 1.5F * std::max(seen.width, seen.height);
        const std::optional<Bend>& bend = winner->picture->bend;
        if (bend) size = std::min(size, 2 * bend->On.Radius);  // the next drum is lit by its own win
        add("win_light", {seen.center().x - size / 2, seen.center().y - size / 2, size, size});
    }
}

void WinMarks::hide() {
    for (const auto& mark : object().children()) mark->destroy();
}

void WinMarks::add(std::string_view picture, const Rect& area) {
    SceneObject& mark = object().addChild(std::string(picture));
    mark.place.position = {area.center().x, area.center().y, 0};
    mark.place.size = {area.width, area.height};
    // Marks must not catch clicks meant for what lies around them.
    addPicture(mark, picture, {{"main", color}}).takesPointer = false;
    mark.add<AnimationMachine>("Show: pop in 0.4 then Idle; Idle: breathe 2.4 loop");
}

}  // namespace pyxa
