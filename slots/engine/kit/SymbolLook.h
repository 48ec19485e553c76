#pragma once
#include "engine/ui/Pictures.h"
#include "slots/engine/math/SlotSymbol.h"

namespace pyxa {

using namespace engine;

// How a symbol is drawn: by a file of the machine's own art, or else by the role whose shape it gets in
// content/pictures/symbol.svg; and the values that differ.
struct SymbolLook {
    std::string role;             // "blank" shows nothing
    std::string file = "symbol";  // of content/pictures, or "Machine136/red7"
    SvgValues values;

    // As its name suggests: WILD5X, BAR2, Lemon, SCATTER, K. Symbols with other names get pictures and colours in turn.
    explicit SymbolLook(const SlotSymbol& symbol);

    // The same, unless the machine's table has a line for it, or for all: "* ink=#1c2440; Z wild name=ZEUS; B gem". In
    // "* art=Machine136,prints" a symbol is looked for in these folders, by that word, by its own name and by its role:
    // red7, wild, bar3; letters and numbers also as "letter".
    SymbolLook(const SlotSymbol& symbol, std::string_view table);

    static bool isShape(std::string_view role);  // one of symbol.svg

    PicturePtr picture(Vec2 size) const;
    bool isSpecial() const;  // makes a show of itself in a win and when it lands

private:
    void findFile(const std::string& art, std::vector<std::string> names);

    bool _isBonus;
};

// The picture as the eye sees it when it rushes by, up or down. It grows by that many pixels.
PicturePtr smear(const PicturePtr& picture, int pixels);

}  // namespace pyxa
