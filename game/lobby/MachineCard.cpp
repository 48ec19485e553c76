/*
 * Makes a machine menu's cards cheaply and paints them later, as they scroll into sight.
 * addMachineCard adds an empty card that can be pressed and sees that the menu has one
 * MachineCards, whose onUpdate paints the first awaited card it finds. The object's name carries
 * the machine's id from there to paint.
 */
#include "game/lobby/MachineCard.h"

#include <algorithm>

#include "core/ui/Skin.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/lobby/MachineFace.h"
#include "slots/engine/game/SlotThinConfigAsset.h"
#include "slots/machines/Titles.h"

namespace pyxa {
namespace {

constexpr Vec2 symbolSize{88, 88};

}  // namespace

void addMachineCard(SceneObject& menu, std::string_view slotId, Vec2 at) {
    menu.getOrAdd<MachineCards>();
    SceneObject& object = Skin::addObject(menu, std::string(slotId), at, MachineCard::size);
    object.add<Button>();
    object.add<MachineCard>();
}

void MachineCards::onUpdate() {
    const auto cards = object().getAllBelow<MachineCard>();
    const auto awaited = std::ranges::find_if(cards, &MachineCard::isAwaited);
    if (awaited != cards.end()) (*awaited)->paint();
}

bool MachineCard::isAwaited() const {
    const Stage& stage = Stage::current();
    const float y = stage.toScreen(object()).y;
    // Half a card, 96, is allowed beyond either edge of the stage, so a card that is only partly
    // in sight counts, too.
    return !_isPainted && y > -size.y / 2 && y < stage.size.y + size.y / 2;
}

void MachineCard::paint() {
    _isPainted = true;
    SceneObject& card = object();
    const auto look = SlotThinConfigAsset::of(*findTitle(card.name));
    const std::vector<SymbolLook> symbols = symbolsKnownOf(card.name, look.Symbols);
    SceneObject& place = Skin::addObject(card, "Place", {0, 2}, size - Vec2{16, 18});
    addPicture(place, look.Background, {{"main", look.BackgroundMain}});
    Skin::addImage(card, "machine", {}, size, {{"main", look.Main}});
    for (std::size_t i = 0; i < symbols.size(); i++) {
        // Centres the row: three symbols get columns -1, 0 and 1, two get -0.5 and 0.5, which is
        // 43 to either side.
        const float column = static_cast<float>(i) - static_cast<float>(symbols.size() - 1) / 2;
        Skin::addObject(card, "Symbol", {column * 86, 24}, symbolSize).add<Image>(symbols[i].picture(symbolSize));
    }
    Skin::addText(card, look.Title, {0, 35 - size.y / 2}, {size.x - 48, 40}, Skin::golden(25));
}

}  // namespace pyxa
