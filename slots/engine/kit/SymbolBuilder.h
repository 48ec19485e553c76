#pragma once
#include "slots/engine/kit/SymbolLook.h"
#include "slots/engine/math/SlotReel.h"
#include "slots/engine/reels/SymbolsPool.h"

namespace pyxa {

// Builds the views of the symbols that a group of reels shows.
class SymbolBuilder {
public:
    // How large a symbol's place on the reel is, and its picture there.
    struct Sizes {
        Vec2 cell, picture, shift = {};
    };
    static Sizes sizesFor(const SlotReelsSet& reels, Vec2 cell);

    // The table and the machine's own parts are those of ReelsLook.
    SymbolBuilder(const SlotReelsSet& reels, std::string_view table, SymbolsPool::Build adorn, Sizes sizes);

    void operator()(SceneObject& view, const SlotSymbol& symbol);

private:
    struct Drawn {
        SymbolLook look;
        PicturePtr picture, smeared;
    };
    const Drawn& draw(const SlotSymbol& symbol);
    void addPicture(SceneObject& view, const Drawn& drawn) const;

    std::string _table;
    SymbolsPool::Build _adorn;
    Sizes _sizes;
    std::map<std::string, Drawn> _drawn;
};

}  // namespace pyxa
