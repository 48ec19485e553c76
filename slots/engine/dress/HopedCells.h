#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Lights cells of a machine's window, mostly where a single symbol is still missing to something great.
class HopedCells {
public:
    explicit HopedCells(const SlotGameController& game) : _game(game) {}

    // What each cell would win, "MAJOR", or nothing to be read. They are counted down the first reel, then the others.
    using Hopes = std::map<std::size_t, std::string>;
    void mark(const Hopes& hopes);
    void clear() { mark({}); }

private:
    SceneObject& add(std::size_t cell, const std::string& prize) const;

    const SlotGameController& _game;
    Hopes _hopes;
    std::vector<Ref<SceneObject>> _marks;
};

}  // namespace pyxa
