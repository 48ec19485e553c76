#include "slots/engine/dress/PickItem.h"

#include "core/ui/Skin.h"
#include "engine/scene/RefField.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa::Slots {

void PickItem::members(Members& m) {
    m("Cover", Cover)("Prize", Prize)("PrizeText", PrizeText);
}

void PickItem::Initialize() {
    _opening.stop();
    Index = -1;
    IsSelected = false;
    object().get<AnimationMachine>()->rebind();
    Prize->object().setActive(false);
    Prize->color = {};
    Cover->object().setActive(true);
    Cover->interactable = true;
}

void PickItem::OnClick(Button&) {
    Disable();
    Picked(*this);
}

void PickItem::ShowIcon(int index, const PickPrize& prize) {
    Index = index;
    Prize->picture = prize.Picture;
    PrizeText->setText(prize.Text);
    Cover->object().setActive(false);
    Prize->object().setActive(true);
    animate("Pick");
    _opening = start(open());
}

Routine PickItem::open() {
    co_await seconds(1);
    IsSelected = true;
}

void PickItem::ShowMissed(const PickPrize& prize) {
    Prize->picture = prize.Picture;
    PrizeText->setText(prize.Text);
    Cover->object().setActive(false);
    Prize->object().setActive(true);
    Prize->color = Color::hex(0x605a70);
}

void PickItem::Shake() {
    if (Cover->interactable) animate("Shake");
}

PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, std::string_view cover) {
    namespace Skin = Zimbre::Skin;
    SceneObject& object = Skin::addObject(parent, "PickItem", at, size);
    object.add<AnimationMachine>(
        "Idle loop; Shake: shake 0.6 then Idle; Pick: pop 0.5 then Idle; Select: pulse 0.8 then Idle; "
        "Win: heartbeat loop");
    auto& item = object.add<PickItem>();
    item.Cover = Skin::addImage(object, "symbol", {}, size, {{"role", std::string(cover)}}).object().add<Button>();
    item.Cover->clicked.add<&PickItem::OnClick>(item);
    item.Prize = Skin::addObject(object, "Prize", {}, size).add<Image>();
    item.PrizeText = Skin::addText(item.Prize->object(), "", {0, size.y * -0.3F}, {size.x, size.y * 0.4F},
                                   Skin::golden(size.y * 0.34F));
    return item;
}

}  // namespace Kelvra::Pyxa::Slots
