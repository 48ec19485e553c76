#pragma once
#include "core/operations/Namespaces.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/math/SlotSymbol.h"

namespace Kelvra::Pyxa::Slots {

// How a symbol is drawn: the role whose shape it gets in content/pictures/symbol.svg, and the values that differ.
struct SymbolLook {
    std::string role;  // "blank" shows nothing
    SvgValues values;

    // As its name suggests: WILD5X, BAR2, Lemon, SCATTER, K. Symbols with other names get pictures and colours in turn.
    explicit SymbolLook(const SlotSymbol& symbol);

    // The same, unless the machine's table has a line for it: "Z wild name=ZEUS main=#f0a020; B gem; C bell".
    SymbolLook(const SlotSymbol& symbol, std::string_view table);

    PicturePtr picture(Vec2 size) const;
    bool isSpecial() const;  // makes a show of itself in a win and when it lands

private:
    bool _isBonus;
};

// The picture as the eye sees it when it rushes by, up or down. It grows by that many pixels.
PicturePtr smear(const Picture& picture, int pixels);

}  // namespace Kelvra::Pyxa::Slots
