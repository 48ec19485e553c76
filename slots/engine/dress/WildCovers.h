#pragma once
#include "slots/engine/game/SlotGameController.h"
#include "slots/engine/symbols/OverlayingSymbolAnimator.h"

namespace pyxa {

// Wilds that lie over single cells of the reels, which may turn beneath them. Several cells are the bits of one number.
class WildCovers : public Component {
public:
    static std::uint64_t bitOf(Cell cell) { return std::uint64_t{1} << Window::byteOf(cell); }
    static void cover(Window& sight, std::uint64_t cells, Symbol wild);  // for the pays

    void add(Cell cell, OverlayingSymbolAnimator& cover) { _covers.emplace_back(cell, cover); }
    std::uint64_t closed() const;
    void close(std::uint64_t cells);
    void openAllBut(std::uint64_t cells);

    void showWin(const WinData& win);
    void reset();

private:
    std::vector<std::pair<Cell, Ref<OverlayingSymbolAnimator>>> _covers;
};

// They look as the machine draws them, or like the wild.
WildCovers& addWildCovers(SlotGameController& game, Symbol wild, std::string_view drawn = "wild-cell");

}  // namespace pyxa
