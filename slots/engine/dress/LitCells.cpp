/*
 * Shows lit cells over the reels as a map from cell number to text asks for them. A map equal to
 * the last one changes nothing, so the glow runs on; a different one takes the old lights away and
 * builds new ones as children of the machine.
 */
#include "slots/engine/dress/LitCells.h"

#include "core/presentation/SceneObjectExtensions.h"
#include "core/ui/Skin.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void LitCells::light(const Texts& cells) {
    if (cells == _cells) return;
    _cells = cells;
    for (const auto& light : _lights) light->destroy();
    _lights.clear();
    for (const auto& [cell, text] : cells) _lights.emplace_back(add(cell, text));
}

SceneObject& LitCells::add(std::size_t cell, const std::string& text) const {
    const auto rows = static_cast<std::size_t>(_game.rules().rowsInSight());
    const Rect reel = rectIn(_game.object(), *_game.BaseReels->ReelControllers[cell / rows]->View->symbolsContainer);
    const float height = reel.height / static_cast<float>(rows);
    // With 3 rows, cell 7 is on reel 7 / 3 = 2 in row 7 % 3 = 1, so its middle lies 1.5 cell
    // heights below the top.
    const float fromTop = height * (static_cast<float>(cell % rows) + 0.5F);
    SceneObject& light = Skin::addObject(_game.object(), "LitCell", {reel.center().x, reel.y + reel.height - fromTop},
                                         {reel.width, height});
    light.add<Canvas>(48);
    addPicture(light, "cell", {{"look", "missing"}}).takesPointer = false;
    light.add<AnimationMachine>("Idle: glow 1 loop");
    if (!text.empty())
        Skin::addText(light, text, {0, 0}, {reel.width - 16, height * 0.4F}, Skin::golden(26)).shrinksTo = 12;
    return light;
}

}  // namespace pyxa
