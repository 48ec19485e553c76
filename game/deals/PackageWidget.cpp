/*
 * Draws one card of the chain anew for each state it is given and turns presses on it into one of
 * two events. The owner sets the data, index, treasure and best mark first and then calls show,
 * which clears the card and paints ground, amount, foot and flags from them. The button that the
 * foot leaves behind for an open card decides later what a press means and whether the card can be
 * switched on and off. What a deal holds is also boiled down to a single small sign for use
 * elsewhere.
 */
#include "game/deals/PackageWidget.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/bonuses/GiftDialog.h"
#include "game/store/StoreModel.h"

namespace pyxa {

namespace {

constexpr const char *PINK = "#e0207c", *TEAL = "#17805a", *VIOLET = "#3a2a80";
constexpr float floorOfPrize = -194, foot = -162;

void addSymbol(SceneObject& parent, std::string_view role, std::string_view color, Vec2 at, float size) {
    Skin::addImage(parent, "symbol", at, {size, size}, {{"role", std::string(role)}, {"main", std::string(color)}})
        .takesPointer = false;
}

void addBall(SceneObject& parent, Vec2 at, float size) {
    Skin::addImage(parent, "bingo/ball", at, {size, size}, {{"name", "B"}, {"size", "48"}}).takesPointer = false;
}

}  // namespace

// Goes from the grandest bag to the smallest and stops at the first, so a deal with a grand and a
// minor one counts as grand. Null if there is none.
const GiftLook* bagOf(const IAPPackage& deal) {
    using Keys = ResourcesKeys;
    const auto award = deal.getBaseAward();
    for (const char* bag : {Keys::GRAND_GIFT, Keys::HUGE_GIFT, Keys::MAJOR_GIFT, Keys::MINOR_GIFT}) {
        if (amountOf(award, bag) > 0) return &GiftLook::of(bag);
    }
    return nullptr;
}

// The card's own button lives as long as the card. Calling show relies on it, and clears only the
// children.
void PackageWidget::onCreate() {
    object().add<Button>().clicked.add<&PackageWidget::onPressed>(*this);
}

void PackageWidget::show(State state) {
    for (const auto& child : object().children()) child->destroy();
    // A locked card stays pressable, because a press on it tells what to do first.
    object().get<Button>()->interactable = state != State::Claimed;
    // The old button went with the children. Only the foot of an open card sets a new one.
    _button = nullptr;
    paintGround(state);
    paintAmount(state);
    paintFoot(state);
    paintFlags(state);
}

void PackageWidget::setInteractable(bool isInteractable) {
    // Without a button of its own the card isn't open, and is left as it is: a locked one still
    // answers, a claimed one stays dead.
    if (_button) _button->interactable = object().get<Button>()->interactable = isInteractable;
}

void PackageWidget::paintGround(State state) {
    const bool isOpen = state == State::Unlocked;
    SceneObject& ground = Skin::addObject(object(), "Ground", {}, size);
    if (isOpen) {
        Skin::addImage(ground, "store/glow", {}, size + Vec2{110, 110}).takesPointer = false;
        Skin::paintPanel(Skin::addObject(ground, "Frame", {}, size + Vec2{16, 20}), PINK);
    } else {
        Skin::addImage(ground, "world/prize", {}, size, {{"main", state == State::Claimed ? TEAL : VIOLET}});
    }
    Skin::addImage(ground, "deals/inside", {}, {268, 404}, {{"light", isOpen ? "1" : ".4"}}).takesPointer = false;
    SceneObject& window = Skin::addObject(ground, "Window", {0, 101}, {264, 200});
    window.add<ClipArea>();
    paintPrize(window);
    if (isOpen) return;
    // Comes after the prize, since it tints the pictures that the prize has put into the window.
    // Parts without a picture are passed over.
    for (const auto& part : window.children()) {
        auto* image = part->get<Image>();
        if (image) image->color = state == State::Locked ? Color{0.42F, 0.34F, 0.78F, 1} : Color{1, 1, 1, 0.8F};
    }
}

void PackageWidget::paintPrize(SceneObject& window) const {
    // A bag goes before anything else in the deal. Balls show only where there are no credits, and
    // treasure is left for the rest.
    if (const GiftLook* bag = bagOf(Data)) {
        addSymbol(window, bag->role, bag->color, {0, -8}, 176);
    } else if (holds(ResourcesKeys::CREDITS) == 0) {
        for (const Vec2 at : {Vec2{-48, -46}, {48, -44}, {0, 30}}) addBall(window, at, 100);
    } else {
        // The window is 200 high, so this stands at -97, just above its lower edge at -100.
        addTreasure(window, Treasure, {0, floorOfPrize / 2}, 1);
    }
}

void PackageWidget::paintAmount(State state) {
    const GiftLook* bag = bagOf(Data);
    const std::int64_t credits = holds(ResourcesKeys::CREDITS), balls = holds(ResourcesKeys::BINGO_BALLS);
    // Credits take the large line if there are some, then balls. The "1" is for a deal with
    // neither, such as a wheel alone.
    const std::string amount = credits > 0 ? StringUtil::getPriceFormat(credits)
                               : balls > 0 ? StringUtil::getPriceFormat(balls)
                                           : "1";
    TextStyle large = Skin::golden(44), small = Skin::plain(20);
    if (state == State::Locked) {
        large.color = large.bottom = Color::hex(0xd8c4f8);
        small.color = Color::hex(0xb8a4e0);
    }
    // A bag with credits beside it shows their amount here, and the bag only as the picture.
    const bool isBag = bag && credits == 0;
    if (isBag || state == State::Claimed) {  // by now it would bring more than it did then
        const std::string kind = credits > 0 ? "COINS" : StringUtil::getNoun(balls, "BINGO BALLS");
        Skin::addText(object(), isBag ? bag->title : kind, {0, -54}, {250, 60}, large);
        return;
    }
    Skin::addText(object(), amount, {0, -36}, {228, 54}, large);
    // Balls are an extra only when credits have the large line. With 20 balls and no credits, the
    // 20 is already up there and must not appear twice.
    const std::int64_t extraBalls = credits > 0 ? balls : 0;
    const std::int64_t points = holds(ResourcesKeys::VIP_POINTS);
    // Extras take the place of the line that names the kind, as both sit at the same height.
    if (points > 0 || Data.MultiplierWheel || extraBalls > 0) {
        addExtras(object(), points, extraBalls, Data.MultiplierWheel.has_value(), {0, -82});
    } else {
        Skin::addText(object(), credits > 0 ? "COINS" : StringUtil::getNoun(balls, "BINGO BALLS"), {0, -82}, {250, 26},
                      small);
    }
}

// What to press, or why there is nothing to press.
void PackageWidget::paintFoot(State state) {
    if (state == State::Claimed) {
        Skin::addText(object(), isFree() ? "CLAIMED" : "BOUGHT", {0, foot}, {208, 54}, Skin::plain(28, 0xa8f4c8));
        return;
    }
    const bool isOpen = state == State::Unlocked;
    SceneObject& button = Skin::addObject(object(), isOpen ? "TakeDeal" : "LockedDeal", {0, foot},
                                          isOpen ? Vec2{252, 88} : Vec2{240, 78});
    addPicture(button, "button", {{"main", isOpen ? Skin::GREEN : "#4a3a98"}});
    if (isFree()) {
        TextStyle style = Skin::plain(isOpen ? 40 : 30);
        style.outline = 2;
        style.outlineColor = {0, 0, 0, 0.5F};
        Skin::addText(button, "CLAIM", {0, 4}, {210, 60}, style);
    } else {
        addPrice(button, priceText(Data.Cost) + " play", {0, 3}, isOpen ? 33 : 29);
    }
    auto& pressed = button.add<Button>();
    // The button and the card around it lead to the same handler, so it doesn't matter which of
    // them is hit.
    pressed.clicked.add<&PackageWidget::onPressed>(*this);
    // A locked card has a button to press too, but it isn't kept, which is how a press is told
    // apart.
    if (isOpen) _button = pressed;
}

void PackageWidget::onPressed(Button&) {
    // A claimed card can't get here: its own button is off and its foot has none.
    _button ? OnSelected(*this) : OnTooltipPressed(*this);
}

void PackageWidget::paintFlags(State state) {
    const bool isOpen = state == State::Unlocked, isTaken = state == State::Claimed;
    // Hangs at the upper left corner: half of 300 by 436 gives (-150, 218), moved inwards to
    // (-144, 214).
    SceneObject& number = Skin::addImage(object(), "world/medal", Vec2{6, -4} + Vec2{-size.x, size.y} * 0.5F, {50, 52},
                                         {{"main", isTaken  ? "#18a048"
                                                   : isOpen ? "#e01868"
                                                            : VIOLET}})
                              .object();
    if (isTaken) {
        Skin::addImage(number, "icon", {0, 2}, {26, 26}, {{"role", "check"}});
        return;
    }
    Skin::addText(number, std::to_string(Index + 1), {0, 2}, {40, 34}, Skin::plain(22));
    // One flag at most, and being free goes before being best.
    if (isFree() || IsBest)
        addFlag(object(), isFree() ? "FREE" : "BEST DEAL", {0, size.y / 2}, isOpen ? "#e8182d" : "#5a3a9a");
}

// Asks in a fixed order: the bag, then whether it is for sale, then credits, then balls. A deal
// for sale with a bag therefore shows the bag and not the token.
void addDealIcon(SceneObject& parent, const PackageWidget& deal, float size) {
    if (const GiftLook* bag = bagOf(deal.Data)) {
        addSymbol(parent, bag->role, bag->color, {}, size * 1.2F);
    } else if (!deal.isFree()) {
        Skin::addImage(parent, "store/token", {}, {size, size * 1.03F}).takesPointer = false;
    } else if (deal.holds(ResourcesKeys::CREDITS) > 0) {
        addSymbol(parent, "coin", "#f6a010", {}, size * 1.1F);
    } else {
        addBall(parent, {}, size * 1.1F);
    }
}

}  // namespace pyxa
