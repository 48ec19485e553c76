#include "game/lobby/MachineFace.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/engine/paytable/PayTable.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

// What no other machine has says most, and the stamp WILD that many old-timers share says least.
int plainness(const SymbolLook& look) {
    return look.file.starts_with("prints/wild") ? 2 : look.file.starts_with("prints/") ? 1 : 0;
}

bool isBar(const SymbolLook& look) {
    return look.role == "bar" || look.role == "bar2" || look.role == "bar3";
}

}  // namespace

// Those that matter most come first, but only one of its sevens, its wilds and its bars, if there is enough else to
// show. Bars say little, so they are never the main one.
std::vector<SymbolLook> symbolsKnownOf(std::string_view slotId, std::string_view table) {
    const Rules machine(*findTitle(slotId));
    std::map<int, SymbolLook> looks;
    for (const auto& reel : machine.Tables.context().Reels->Reels) {
        for (const auto* symbol : reel.strip()) looks.emplace(symbol->Kind, SymbolLook(*symbol, table));
    }
    const std::vector<Symbol> wilds = PayTable(machine.Tables.context()).Wilds;
    const auto isWild = [&](int kind) { return std::ranges::count(wilds, kind, &SlotSymbol::Kind) > 0; };
    bool hasWild = false;
    std::vector<SymbolLook> shown, alike;
    for (const auto& [kind, look] : looks) {
        // "hoop-top" is a piece of "hoop", and "vase-hot" the same vase.
        const auto isOf = [&](const auto& whole) { return look.file.starts_with(whole.second.file + "-"); };
        if (look.role == "blank" || std::ranges::any_of(looks, isOf)) continue;
        const auto isAlike = [&](const SymbolLook& other) {
            return other.role.substr(0, 5) == look.role.substr(0, 5) || (isBar(other) && isBar(look));
        };
        const bool isOther = isWild(kind) ? !std::exchange(hasWild, true) : std::ranges::none_of(shown, isAlike);
        (isOther ? shown : alike).push_back(look);
    }
    std::ranges::stable_sort(shown, {}, plainness);
    shown.insert(shown.end(), alike.begin(), alike.end());
    shown.erase(shown.begin() + std::min<std::ptrdiff_t>(3, std::ssize(shown)), shown.end());
    std::ranges::stable_partition(shown, std::not_fn(isBar));
    return shown;
}

Painter::Pictures MachineFace::draw(Vec2 window, float symbol) const {
    const auto look = SlotThinConfigAsset::of(*findTitle(_slotId));
    Painter::Pictures pictures{drawPicture(look.Background, window, {{"main", look.BackgroundMain}})};
    const std::vector<SymbolLook> symbols = symbolsKnownOf(_slotId, look.Symbols);
    for (std::size_t i = symbols.size(); i-- > 0;) {
        const float size = i == 0 ? symbol : symbol * 0.7F;
        pictures.push_back(symbols[i].picture({size, size}));
    }
    return pictures;
}

// The main symbol stands in front, between the others; in a tall window they look over it.
void addMachineFace(Painter& painter, SceneObject& window, std::string_view slotId) {
    const Vec2 size = window.rectSize();
    const bool isTall = size.y > size.x;
    const float symbol = isTall ? size.x * 0.7F : std::min(size.y * 0.86F, size.x * 0.62F);
    const Vec2 main = isTall ? Vec2{0, size.y * -0.07F} : Vec2{0, symbol * -0.06F};
    const Vec2 beside = isTall ? Vec2{size.x * 0.235F, size.y * 0.235F} : Vec2{size.x * 0.28F, symbol * 0.12F};
    const auto show = [&window, symbol, main, beside](const Painter::Pictures& pictures) {
        window.add<Image>(pictures.front()).takesPointer = false;
        const auto count = static_cast<int>(pictures.size()) - 1;
        for (int i = 0; i < count; i++) {
            const PicturePtr& picture = pictures[static_cast<std::size_t>(i) + 1];
            const bool isMain = i == count - 1;
            const Vec2 at = isMain ? main : i == 0 ? beside : Vec2{-beside.x, beside.y};
            SceneObject& object = Skin::addObject(window, "Symbol", at, Vec2{1, 1} * (isMain ? symbol : symbol * 0.7F));
            object.add<Image>(picture).takesPointer = false;
        }
    };
    painter.paint(window, [face = MachineFace(slotId), size, symbol] { return face.draw(size, symbol); }, show);
}

}  // namespace pyxa
