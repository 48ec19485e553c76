#include "slots/engine/dress/PickItem.h"

#include "core/ui/Skin.h"
#include "engine/scene/RefField.h"
#include "engine/ui/Pictures.h"

namespace Kelvra::Pyxa::Slots {

namespace {

constexpr Color missed = Color::hex(0x8c86a0);

}  // namespace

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
    if (Opened) {
        Opened->setActive(false);
        Opened->get<Image>()->color = {};
    }
    Cover->object().setActive(true);
    Cover->interactable = true;
}

void PickItem::OnClick(Button&) {
    Disable();
    Picked(*this);
}

void PickItem::uncover(const PickPrize& prize) {
    Prize->picture = prize.Picture;
    PrizeText->setText(prize.Text);
    Cover->object().setActive(false);
    if (Opened) Opened->setActive(true);
    Prize->object().setActive(true);
}

void PickItem::ShowIcon(int index, const PickPrize& prize) {
    Index = index;
    uncover(prize);
    animate("Pick");
    _opening = start(open());
}

Routine PickItem::open() {
    co_await seconds(1);
    IsSelected = true;
}

void PickItem::ShowMissed(const PickPrize& prize) {
    uncover(prize);
    Prize->color = missed;
    if (Opened) Opened->get<Image>()->color = missed;
}

void PickItem::Shake() {
    if (Cover->interactable) animate("Shake");
}

PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, PicturePtr cover, PicturePtr opened) {
    namespace Skin = Zimbre::Skin;
    SceneObject& object = Skin::addObject(parent, "PickItem", at, size);
    object.add<AnimationMachine>(
        "Idle loop; Shake: shake 0.6 then Idle; Pick: pop 0.5 then Idle; Select: pulse 0.8 then Idle; "
        "Win: heartbeat loop");
    auto& item = object.add<PickItem>();
    SceneObject& closed = Skin::addObject(object, "Cover", {}, size);
    closed.add<Image>(std::move(cover));
    item.Cover = closed.add<Button>();
    item.Cover->clicked.add<&PickItem::OnClick>(item);
    const float share = opened ? 0.62F : 1;  // of the room that is left for the prize
    if (opened) {
        SceneObject& open = Skin::addObject(object, "Opened", {}, size);
        open.add<Image>(std::move(opened));
        item.Opened = open;
    }
    item.Prize = Skin::addObject(object, "Prize", {0, size.y * (1 - share) * 0.6F}, size * share).add<Image>();
    item.PrizeText = Skin::addText(item.Prize->object(), "", {0, size.y * (opened ? -0.46F : -0.3F)},
                                   {size.x, size.y * 0.4F}, Skin::golden(size.y * 0.34F));
    return item;
}

}  // namespace Kelvra::Pyxa::Slots
