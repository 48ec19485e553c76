#pragma once
#include <string_view>

#include "engine/base/Geometry.h"
#include "game/lobby/Painter.h"
#include "slots/engine/kit/SymbolLook.h"

namespace pyxa {

// By which players know a machine, the main one first: three at most.
std::vector<SymbolLook> symbolsKnownOf(std::string_view slotId, std::string_view table);

// What a machine is known by: its place and up to three of its symbols, from its own art. Both its body in a world and
// its card in a list show them. Any thread may draw them.
class MachineFace {
public:
    explicit MachineFace(std::string_view slotId) : _slotId(slotId) {}

    Painter::Pictures draw(Vec2 window, float symbol) const;  // the place first, then the symbols, the main one last

private:
    std::string _slotId;
};

// Puts a face into an object as large as its window. It appears when it is drawn.
void addMachineFace(Painter& painter, SceneObject& window, std::string_view slotId);

}  // namespace pyxa
