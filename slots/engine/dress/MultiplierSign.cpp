#include "slots/engine/dress/MultiplierSign.h"

#include "core/ui/Skin.h"
#include "engine/scene/RefField.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

void MultiplierSign::members(Members& m) {
    m("text", text);
}

void MultiplierSign::show(int multiplier) {
    object().setActive(false);  // its animation begins anew
    text->setText(std::to_string(multiplier) + "X");
    object().setActive(multiplier > 1);
}

MultiplierSign& addMultiplierSign(SceneObject& machine, std::string_view main, std::string_view title) {
    const Vec2 at = machine.find("Jackpot") ? Vec2{568, 0} : Vec2{-568, 150};  // where nothing else is
    SceneObject& object = Skin::addObject(machine, "MultiplierSign", at, {136, 132});
    addPicture(object, "counter", {{"main", std::string(main)}});
    Skin::addText(object, title, {0, 42}, {112, 30}, Skin::plain(20));
    object.add<AnimationMachine>("Show: pop 0.4 then Idle; Idle loop");
    auto& sign = object.add<MultiplierSign>();
    sign.text = Skin::addText(object, "", {0, -12}, {112, 72}, Skin::golden(60));
    object.setActive(false);
    return sign;
}

}  // namespace pyxa
