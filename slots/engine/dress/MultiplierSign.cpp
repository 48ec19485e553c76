/*
 * Builds the sign that tells a multiplier beside the reels, and updates it. It is hidden from the
 * start and appears with the first multiplier above 1.
 */
#include "slots/engine/dress/MultiplierSign.h"

#include "core/ui/Skin.h"
#include "engine/ui/Pictures.h"
#include "slots/cabinet/MachineArt.h"

namespace pyxa {

void MultiplierSign::show(int multiplier) {
    object().setActive(false);  // its animation begins anew
    text->setText(std::to_string(multiplier) + "X");
    // A 3 shows "3X", while 1 or less leaves the sign hidden, though its text has changed.
    object().setActive(multiplier > 1);
}

MultiplierSign& addMultiplierSign(SlotGameController& game, std::string_view title) {
    SceneObject& machine = game.object();
    const auto art = MachineArt::of(game.Look.Art);
    // A place marked in the machine's art goes before the usual ones, which depend on whether the
    // machine has a "Jackpot" child.
    const auto marked = art ? art.mark("all-wins") : std::nullopt;
    const Vec2 usual = machine.find("Jackpot") ? Vec2{568, 0} : Vec2{-568, 150};  // where nothing else is
    SceneObject& object = Skin::addObject(machine, "MultiplierSign", marked ? marked->center() : usual, {136, 132});
    addPicture(object, "counter", {{"main", game.Look.Main}});
    Skin::addText(object, title, {0, 42}, {112, 30}, Skin::plain(20));
    object.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle loop");
    auto& sign = object.add<MultiplierSign>();
    sign.text = Skin::addText(object, "", {0, -12}, {96, 72}, Skin::golden(60));
    object.setActive(false);
    return sign;
}

}  // namespace pyxa
