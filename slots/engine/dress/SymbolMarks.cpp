/*
 * Hangs a small picture on a random symbol of each chosen reel and later sends these pictures
 * flying to a target. lay() works from the spin's stops, so the spin has to be decided before it
 * is called. A mark is a child of its symbol and moves along with it. Both lay() and flyTo() drop
 * the marks they find through clear().
 */
#include "slots/engine/dress/SymbolMarks.h"

#include "core/ui/Skin.h"
#include "slots/engine/dress/PrizeFlight.h"
#include "slots/engine/kit/SymbolLook.h"

namespace pyxa {

// On any symbol that will be in sight; nothing lies on a blank.
void SymbolMarks::lay(const Spin& spin, std::uint64_t onReels) {
    clear();
    for (std::size_t reel = 0; reel < spin.Reels.size(); reel++) {
        if ((onReels >> reel & 1) == 0) continue;
        const ReelView& view = *_game.reels().ReelControllers[reel]->View;
        std::vector<ReelSymbol> symbols;
        for (int place : spin.Reels[reel].reel().shownAt(spin.Reels[reel].stop())) {
            const ReelSymbol& symbol = view.strip()[static_cast<std::size_t>(place)];
            if (SymbolLook(*symbol->Symbol).role != "blank") symbols.push_back(symbol);
        }
        if (symbols.empty()) continue;
        SymbolView& symbol = symbols[_random.below(static_cast<std::uint32_t>(symbols.size()))]->view();
        const Vec2 size = symbol.object().place.size;
        // The offset grows with the symbol: at a size of 200 by 200 the mark lies at (56, -44).
        SceneObject& mark = Skin::addObject(symbol.object(), "Mark", {size.x * 0.28F, size.y * -0.22F}, {64, 64});
        mark.add<Image>(_picture).takesPointer = false;
        _marks.emplace_back(mark);
    }
}

TweenSequence SymbolMarks::flyTo(const SceneObject& target) {
    std::vector<const SceneObject*> places;
    for (const auto& mark : _marks) places.push_back(&*mark);
    // The flight reads where the marks are, so it is built before clear() destroys them.
    const TweenSequence flight = flyFrom(_game.object(), places, target, _picture);
    clear();
    return flight;
}

void SymbolMarks::clear() {
    for (const auto& mark : _marks) mark->destroy();
    _marks.clear();
}

}  // namespace pyxa
