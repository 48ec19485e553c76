#pragma once
#include "slots/engine/game/SlotGameController.h"

namespace pyxa {

// Lights cells of a machine's window, such as those where a single symbol is still missing to something great.
class LitCells {
public:
    explicit LitCells(const SlotGameController& game) : _game(game) {}

    // What is to be read on each, such as "MAJOR", or nothing. They are counted down the first reel, then the others.
    using Texts = std::map<std::size_t, std::string>;
    void light(const Texts& cells);  // and no others
    void clear() { light({}); }

private:
    SceneObject& add(std::size_t cell, const std::string& text) const;

    const SlotGameController& _game;
    Texts _cells;
    std::vector<Ref<SceneObject>> _lights;
};

}  // namespace pyxa
