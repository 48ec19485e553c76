/*
 * Builds the dialog in which one gift opens and counts out its coins. registerGiftDialog() ties
 * buildGift(), which makes what all gifts share, to the controller, whose onCreated() adds what
 * depends on the gift's key. Once the widget is seen, open() runs from the trembling to the
 * answer, which is the point on the screen where the amount stands.
 */
#include "game/bonuses/GiftDialog.h"

#include <algorithm>

#include "core/audio/HushedMusic.h"
#include "core/operations/WaitUntil.h"
#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/ParticlesView.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/ui/Ground.h"

namespace pyxa {
namespace {

constexpr double closedFor = 2.5;  // seconds until it opens by itself
// Times both the roll of the amount and the pause after it, so the answer comes about two seconds
// after the opening.
constexpr float counting = 1;      // seconds

constexpr GiftLook LOOKS[] = {
    {"minor_gift", "bag", "#c07a34", "#1f6fe0", "A GIFT FOR YOU", "gift_minor", 260},
    {"major_gift", "gift", "#e0186a", "#b01fd0", "A BIG GIFT", "gift_major", 290},
    {"grand_gift", "chest", "#a8551c", "#d3124a", "A GRAND GIFT", "gift_grand", 330},
    {"huge_gift", "chest", "#f0a818", "#0c9a5a", "A HUGE GIFT", "gift_huge", 380},
};

void buildGift(SceneObject& dialog) {
    auto& gift = dialog.add<GiftWidget>();
    gift.CoversPurse = true;
    gift.ActivationClip = "fade in";
    gift.DeactivationClip = "fade out";
    Skin::addShroud(dialog, 0.6F);
    Skin::addImage(addGround(dialog), "world/rays", {}, {1280, 720});
    gift.HintText = Skin::addText(dialog, "CLICK TO OPEN", {0, -270}, {400, 30}, Skin::plain(20, 0xffe9b0));
    gift.CreditsText = Skin::addText(dialog, "", {0, 60}, {900, 150}, Skin::golden(116));
    gift.TapArea = Skin::addTapArea(dialog);
}

}  // namespace

const GiftLook& GiftLook::of(std::string_view key) {
    const auto* look = std::ranges::find(LOOKS, key, &GiftLook::key);
    // An unknown key gets the first look, so callers needn't test for a missing one.
    return look == std::end(LOOKS) ? LOOKS[0] : *look;
}

void GiftWidgetController::onCreated() {
    const GiftLook& look = GiftLook::of(widgetData().Gift);
    SceneObject& dialog = widget().object();
    widget().Bag = Skin::addImage(dialog, "symbol", {0, 70}, Vec2{1, 1} * look.size,
                                  {{"role", std::string(look.role)}, {"main", std::string(look.color)}})
                       .object();
    // In the table above this is the smallest gift alone: at size 260 the coin is about 120 wide
    // and 31 below the middle. As a child of the bag it moves and vanishes with it.
    if (look.role == "bag") {
        Skin::addImage(*widget().Bag, "symbol", {0, -0.12F * look.size}, Vec2{0.46F, 0.46F} * look.size,
                       {{"role", "coin"}, {"main", "#f6a010"}});
    }
    widget().Ribbon =
        Skin::addImage(dialog, "ribbon", {0, -170}, {560, 101}, {{"main", std::string(look.ribbon)}}).object();
    Skin::addText(*widget().Ribbon, look.title, {0, 10}, {400, 60}, Skin::golden(44));
    widget().TapArea->object().setSiblingIndex(-1);  // most click on the gift itself
    widget().TapArea->OnClick.add<&GiftWidgetController::press>(*this);
    _spaceBarSignal->addListener<&GiftWidgetController::onSpaceBar>(*this);
}

Routine GiftWidgetController::open() {
    _isPressed = false;  // what was pressed before it came wasn't meant for it
    // Lives in the coroutine's frame, so it lasts through the waits below until the answer is
    // given.
    const HushedMusic hush(*_musicService);
    AudioHandler drumming = _soundService->play(std::string(GiftLook::of(widgetData().Gift).sound));
    SceneObject& bag = *widget().Bag;
    world().tweens().shake(bag, {10, 6, 0}, 14, 60, static_cast<float>(closedFor));
    // A press, the release of the space bar or the timeout ends the wait, and the gift opens in
    // each case.
    co_await WaitUntilWithTimeout([this] { return _isPressed; }, closedFor);
    widget().HintText->object().setActive(false);
    drumming.fadeOut(0.1F, ActionType::Kill);
    playSound("offer_taken");
    addParticles(Skin::addObject(widget().object(), "Coins", {0, 60}, {}), "coins").play();
    addParticles(Skin::addObject(widget().object(), "Confetti", {0, 60}, {}), "confetti").play();
    world().tweens().scale(bag, {1.5F, 1.5F, 1}, 0.18F).onComplete([&bag] { bag.setActive(false); });
    playSound("coin_count");
    if (widgetData().BingoBalls > 0) showBalls();
    // A gift without credits shows no zero. The roll and the pause are awaited all the same.
    widget().CreditsText->object().setActive(widgetData().Credits > 0);
    co_await RollingMeter::doRoll(widget().CreditsText).toValue(widgetData().Credits).withTime(counting).toCoroutine();
    co_await seconds(counting);
    // GiftSubSystem::open() hands this point to the rewards as the place where the coins come
    // from.
    answer(Stage::current().toScreen(widget().CreditsText->object()));
}

void GiftWidgetController::showBalls() {
    const std::int64_t count = widgetData().BingoBalls;
    SceneObject& balls = Skin::addObject(widget().object(), "Balls", {0, -56}, {520, 76});
    Skin::addImage(balls, "bingo/ball", {-184, 0}, {70, 70}, {{"name", "B"}, {"size", "48"}});
    Skin::addText(balls, "+" + StringUtil::getCount(count, "BINGO BALLS"), {40, 0}, {360, 60}, Skin::golden(44));
    // Set before the tween starts, so that the line grows from half its size. OutBack overshoots
    // the full size a little before it settles.
    balls.place.scale = {0.5F, 0.5F, 1};
    world().tweens().scale(balls, {1, 1, 1}, 0.25F).ease(Ease::OutBack);
}

void registerGiftDialog(WidgetPrefabs& widgets) {
    // GiftSubSystem::open() asks for the dialog by this same widget name.
    widgets.add<GiftWidgetController>(enumName(WidgetName::GiftRewardPopup), buildGift);
}

}  // namespace pyxa
