/*
 * Lays a glowing mark, with its prize if there is one, over chosen cells of the window. mark()
 * compares the wish with what is shown and rebuilds all marks if it differs, and clear() is the
 * same with no cells.
 */
#include "slots/engine/dress/HopedCells.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void HopedCells::mark(const Hopes& hopes) {
    // Callers may repeat themselves: equal hopes keep their marks, whose glow would otherwise
    // start again.
    if (hopes == _hopes) return;
    _hopes = hopes;
    for (const auto& mark : _marks) mark->destroy();
    _marks.clear();
    for (const auto& [cell, prize] : hopes) _marks.emplace_back(add(cell, prize));
}

SceneObject& HopedCells::add(std::size_t cell, const std::string& prize) const {
    const auto rows = static_cast<std::size_t>(_game.rules().rowsInSight());
    // With 3 rows, cell 7 is on reel 2, in row 1. On a reel 300 high its middle lies 150 below the
    // top, and as y grows upwards, that is taken from the upper edge.
    const Rect reel = rectIn(_game.object(), *_game.BaseReels->ReelControllers[cell / rows]->View->symbolsContainer);
    const float height = reel.height / static_cast<float>(rows);
    const float fromTop = height * (static_cast<float>(cell % rows) + 0.5F);
    SceneObject& mark = Skin::addObject(_game.object(), "HopedCell", {reel.center().x, reel.y + reel.height - fromTop},
                                        {reel.width, height});
    mark.add<Canvas>(48);
    addPicture(mark, "cell", {{"look", "missing"}}).takesPointer = false;
    mark.add<AnimationMachine>("Idle: glow 1 loop");
    if (!prize.empty())
        Skin::addText(mark, prize, {0, 0}, {reel.width - 16, height * 0.4F}, Skin::golden(26)).shrinksTo = 12;
    return mark;
}

}  // namespace pyxa
