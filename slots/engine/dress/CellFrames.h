#pragma once
#include "engine/ui/Image.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/reels/SlotReelsGroupController.h"

namespace pyxa {

// The cells of a board on which coins are held: iron frames in the shade while they turn, golden ones where a coin
// stays. They may be a machine's usual reels, which look like before when the board is closed.
class CellFrames {
public:
    CellFrames(SceneObject& machine, const SlotReelsGroupController& cells, const MachineLook& look);

    void open(bool isShaded = true);  // the board, unless lines are still played on it
    void hold(std::size_t cell);
    void light(std::size_t cell);  // like those, until it is released, though nothing stays there
    void release(std::size_t cell);
    void rest();                   // nobody hopes for the last cell any more
    void flash(std::size_t cell);  // a coin has landed there
    void close();

private:
    PicturePtr draw(std::string_view look, std::size_t cell) const;
    void set(std::size_t cell, std::string_view ground, std::string_view frame);
    void hopeForLast();  // the only cell that is still open

    const SlotReelsGroupController& _cells;
    const std::string _color, _paper;
    std::vector<PicturePtr> _usual;  // what lay behind the symbols before
    std::vector<bool> _held;
    bool _isShaded = false;
    std::vector<Ref<Image>> _frames, _flashes;
};

}  // namespace pyxa
