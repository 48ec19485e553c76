/*
 * Lays a wild picture over single cells of the reels and shows wins on it in place of the symbol
 * beneath. addWildCovers() makes a hidden cover for each cell of the field in advance, so closing
 * and opening just switch objects on and off. That switch is the whole state: closed() reads it
 * back as a bit mask, and showWin() and reset() pass over covers that are off. cover() does the
 * same to the data, by writing the wild into a window of symbols.
 */
#include "slots/engine/dress/WildCovers.h"

#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"
#include "slots/engine/kit/SymbolLook.h"

namespace pyxa {
namespace {

struct WildCover : OverlayingSymbolAnimator {
    // Being switched on starts the cover's entrance, so close() needs no call of its own for it.
    void onEnable() override { animator->trigger("Show"); }
};

// On a drum it bends like the symbols that it hides.
OverlayingSymbolAnimator& addCover(const ReelView& reel, float row, Vec2 size, PicturePtr picture) {
    SceneObject& cover = reel.symbolsContainer->addChild("WildCover");
    // Both anchors lie at the container's pivot, so the position below is measured from there.
    cover.place.anchorMin = cover.place.anchorMax = reel.symbolsContainer->place.pivot;
    cover.place.position.y = reel.drum ? reel.drum->seenAt(row) : row;
    cover.place.size = size;
    SceneObject& drawn = cover.addChild("Picture");
    drawn.place.size = size;
    auto& image = drawn.add<ReelImage>();
    image.setPicture(std::move(picture));
    if (reel.drum) image.bend = Bend{*reel.drum, row};
    cover.add<AnimationMachine>(
        "Idle loop; Show: pop 0.4 then Idle; Win: shine 0.9 then Idle; Stop: shine 0.9 then Idle");
    auto& animator = cover.add<WildCover>();
    animator.SortingOrder = 20;
    cover.setActive(false);
    return animator;
}

}  // namespace

WildCovers& addWildCovers(SlotGameController& game, Symbol wild, std::string_view drawn) {
    auto& covers = game.object().addChild("WildCovers").add<WildCovers>();
    const SymbolLook look(*wild, game.Look.Symbols);
    const auto art = MachineArt::of(game.Look.Art);
    const std::vector<SlotReel>& reels = game.rules().Tables.reels("")->Reels;
    for (Cell cell : game.rules().field()->Cells) {
        const SlotReelController& reel = game.BaseReels->getReelByIndex(cell.Reel);
        // The size comes from the reel's own wild symbol, so a cover fits even where reels differ
        // in symbol size.
        const Vec2 size = reel.View->symbolsPool->example(*wild).object().place.size;
        // Rows run downwards, so the offset is negated: offset 1 with symbols 200 high gives -200.
        const float row = -static_cast<float>(reels[cell.Reel].Offsets[cell.Row]) * size.y;
        // The machine's own picture is taken if it has one by this name, otherwise the look of the
        // wild symbol.
        const bool isOwn = art && art.has(drawn);
        covers.add(cell,
                   addCover(*reel.View, row, size, isOwn ? drawPicture(art.name(drawn), size) : look.picture(size)));
    }
    game.WinController->onPlayWinLineBefore.add<&WildCovers::showWin>(covers);
    game.WinController->onReset.add<&WildCovers::reset>(covers);
    return covers;
}

// Takes the lowest set bit in each round and clears it. Eight bits belong to a reel, and each
// stands for one byte of that reel's kinds: bit 10 is reel 1, byte 2, so the kind is written 16
// bits up. The old byte is cleared first, as the two would mix otherwise.
void WildCovers::cover(Window& sight, std::uint64_t cells, Symbol wild) {
    for (; cells; cells &= cells - 1) {
        const int byte = std::countr_zero(cells);
        std::uint64_t& reel = sight.Kinds[static_cast<std::size_t>(byte / 8)];
        reel = (reel & ~(std::uint64_t{255} << byte % 8 * 8)) | std::uint64_t{wild->Kind} << byte % 8 * 8;
    }
}

std::uint64_t WildCovers::closed() const {
    std::uint64_t cells = 0;
    for (const auto& [cell, cover] : _covers) cells |= cover->object().active() ? bitOf(cell) : 0;
    return cells;
}

void WildCovers::close(std::uint64_t cells) {
    for (const auto& [cell, cover] : _covers) {
        if ((cells & bitOf(cell)) != 0) cover->object().setActive(true);
    }
}

// Opens the covers outside the mask and closes none; a mask of 0 opens them all.
void WildCovers::openAllBut(std::uint64_t cells) {
    for (const auto& [cell, cover] : _covers) {
        if ((cells & bitOf(cell)) == 0) cover->object().setActive(false);
    }
}

void WildCovers::showWin(const WinData& win) {
    for (const auto& [cell, cover] : _covers) {
        // Covers that are part of the win play, and the other closed ones darken, until reset() is
        // called.
        if (cover->object().active()) win.hits(cell) ? cover->play() : cover->darken();
    }
}

void WildCovers::reset() {
    for (const auto& [cell, cover] : _covers) {
        if (cover->object().active()) cover->reset();
    }
}

}  // namespace pyxa
