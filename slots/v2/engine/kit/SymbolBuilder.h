#pragma once
#include "slots/v2/engine/kit/SymbolLook.h"
#include "slots/v2/engine/math/SlotReelV2.h"
#include "slots/v2/engine/reels/SymbolsPoolV2.h"

namespace Kelvra::Pyxa::Slot::v2::Framework {

// Builds the views of the symbols that a group of reels shows.
class SymbolBuilder {
public:
    // The table and the machine's own parts are those of ReelsLook.
    SymbolBuilder(const SlotReelsSetV2& reels, std::string_view table, SymbolsPoolV2::Build adorn, Vec2 cell);

    void operator()(SceneObject& view, const SlotSymbolV2& symbol);

private:
    struct Drawn {
        PicturePtr picture, smeared;
    };
    void drawAll(const SlotReelsSetV2& reels) const;
    void addPicture(SceneObject& view, const SlotSymbolV2& symbol, const SymbolLook& look);

    std::string _table;
    SymbolsPoolV2::Build _adorn;
    Vec2 _size;         // of a symbol's place on the reel
    Vec2 _pictureSize;  // larger where blanks leave room for it
    std::map<std::string, Drawn> _drawn;
};

}  // namespace Kelvra::Pyxa::Slot::v2::Framework
