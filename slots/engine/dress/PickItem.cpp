/*
 * Builds one thing of a pick board and leads it from closed to opened, as picked or as missed. A
 * click disables the item and reports it through Picked; the receiver then calls showIcon with the
 * prize. The parts are all made once and only switched on and off, so initialize can close the
 * item again for the next bonus. IsSelected follows a second after the pick and tells others that
 * the opening is over.
 */
#include "slots/engine/dress/PickItem.h"

#include "core/ui/Skin.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"

namespace pyxa {

namespace {

constexpr Color missed = Color::hex(0x6c7090);

}  // namespace

void PickItem::initialize() {
    // An opening still under way would otherwise set IsSelected in the new round.
    _opening.stop();
    Index = -1;
    IsSelected = false;
    // "Win" loops without a way back to "Idle", so the animation is reset here.
    object().get<AnimationMachine>()->rebind();
    Prize->object().setActive(false);
    Prize->color = {};
    object().place.scale = {1, 1, 1};
    for (SceneObject* part : {&Rays->object(), &Plate->object(), &PrizeText->object(), &MissedText->object()})
        part->setActive(false);
    if (Opened) {
        Opened->setActive(false);
        Opened->get<Image>()->color = {};
    }
    Cover->object().setActive(true);
    Cover->interactable = true;
}

void PickItem::onClick(Button&) {
    // Comes before the report, so that a second click on the same item is not counted as another
    // pick.
    disable();
    Picked(*this);
}

void PickItem::uncover(const PickPrize& prize) {
    Prize->picture = prize.Picture;
    // Both texts get the prize, but the callers switch on only one: PrizeText for a pick,
    // MissedText for the rest.
    PrizeText->setText(prize.Text);
    MissedText->setText(prize.Text);
    Plate->object().setActive(true);
    Cover->object().setActive(false);
    if (Opened) Opened->setActive(true);
    Prize->object().setActive(true);
}

void PickItem::shine() {
    // showIcon may have lit the item before win does. A second call must not start the tweens and
    // the burst again; initialize switches the rays off and so allows the next shine.
    if (Rays->object().active()) return;
    Rays->object().setActive(true);
    Rays->color.a = 0;
    Rays->object().place.scale = {0.3F, 0.3F, 1};
    world().tweens().scale(Rays->object(), {1, 1, 1}, 0.35F).ease(Ease::OutBack);
    world().tweens().value<float>(0, 1, 0.2F, [this](float light) { Rays->color.a = light; }).with(*Rays);
    world().tweens().turn(Rays->object(), Rays->object().place.rotation.z + 180, 14).ease(Ease::Linear);
    object().setSiblingIndex(-1);
    world().tweens().scale(object(), {1.14F, 1.14F, 1}, 0.3F).ease(Ease::OutBack);
    addParticles(Skin::addObject(object(), "Burst", {}, {}), "glow burst").play();
}

void PickItem::win() {
    shine();
    animate("Win");
}

void PickItem::showIcon(int index, const PickPrize& prize, bool isWon) {
    Index = index;
    uncover(prize);
    PrizeText->object().setActive(true);
    Plate->picture = _won;
    if (isWon) shine();
    animate("Pick");
    _opening = start(open());
}

Routine PickItem::open() {
    // Lets the pop of 0.5 seconds end before the item can be highlighted.
    co_await seconds(1);
    IsSelected = true;
}

void PickItem::showMissed(const PickPrize& prize) {
    uncover(prize);
    PrizeText->object().setActive(false);
    MissedText->object().setActive(true);
    Plate->picture = _missed;
    Prize->color = missed;
    if (Opened) Opened->get<Image>()->color = missed;
    // Missed items grow only to 0.88 and stay smaller than shining ones at 1.14, until initialize
    // sets the scale back to 1.
    object().place.scale = {0.7F, 0.7F, 1};
    world().tweens().scale(object(), {0.88F, 0.88F, 1}, 0.25F).ease(Ease::OutBack);
}

void PickItem::shake() {
    if (Cover->interactable) animate("Shake");
}

PickItem& addPickItem(SceneObject& parent, Vec2 at, Vec2 size, PicturePtr cover, PicturePtr opened,
                      const std::string& main) {
    SceneObject& object = Skin::addObject(parent, "PickItem", at, size);
    object.add<AnimationMachine>(
        "Idle loop; Shake: shake 0.6 then Idle; Pick: pop 0.5 then Idle; Select: pulse 0.8 then Idle; "
        "Win: heartbeat loop");
    auto& item = object.add<PickItem>();
    item.Rays = Skin::addImage(object, "pick/rays", {}, size * 1.75F);
    // At 1.75 times the item's size the rays reach over its neighbours, and would take clicks
    // meant for them.
    item.Rays->takesPointer = false;
    SceneObject& closed = Skin::addObject(object, "Cover", {}, size);
    closed.add<Image>(std::move(cover));
    item.Cover = closed.add<Button>();
    item.Cover->clicked.add<&PickItem::onClick>(item);
    const float share = opened ? 0.62F : 1;  // of the room that is left for the prize
    if (opened) {
        SceneObject& open = Skin::addObject(object, "Opened", {}, size);
        open.add<Image>(std::move(opened));
        item.Opened = open;
    }
    // With an opened picture, an item of size 150 has a prize of 93, raised by 150 * 0.38 * 0.6 =
    // 34.2. Without one the share is 1: the prize fills the item and sits in its middle.
    item.Prize = Skin::addObject(object, "Prize", {0, size.y * (1 - share) * 0.6F}, size * share).add<Image>();
    const Vec2 plate{size.x * 0.94F, size.y * 0.34F}, below{0, size.y * -0.4F};
    // Both plates are drawn once here, and showIcon and showMissed only choose between them.
    item._won = drawPicture("pick/plate", plate, {{"main", main}});
    item._missed = drawPicture("pick/plate", plate, {{"look", "missed"}});
    item.Plate = Skin::addObject(object, "Plate", below, plate).add<Image>();
    item.Plate->takesPointer = false;
    item.PrizeText = Skin::addText(object, "", below, {plate.x * 0.84F, plate.y}, Skin::golden(size.y * 0.25F));
    TextStyle plain = Skin::plain(size.y * 0.22F);
    plain.color = Color::hex(0xc4cae0);
    item.MissedText = Skin::addText(object, "", below, {plate.x * 0.8F, plate.y}, plain);
    return item;
}

}  // namespace pyxa
