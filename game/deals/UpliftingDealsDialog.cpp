/*
 * Shows the chain of deals as a row of cards to scroll through, with a small overview below, and
 * lets the player take the open one. The controller builds the cards from the service and keeps
 * its own copy of the chain's id, the current deal and the open card. Taking a deal changes only
 * the service; a routine notices that the copy lags behind, waits for the rewards to land and then
 * moves the row on. Until the copy has caught up, nothing more can be taken. Each step on this way
 * is reported for the card it concerns.
 */
#include "game/deals/UpliftingDealsDialog.h"

#include "app/api/IAnalyticsProvider.h"
#include "app/api/records/Progression.h"
#include "app/session/PlayerResources.h"
#include "core/ui/ScreenPositionsModel.h"
#include "core/ui/Skin.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Pictures.h"
#include "engine/ui/Stage.h"
#include "game/bonuses/Bubble.h"
#include "game/deals/UpliftingDealsSubsystem.h"
#include "game/store/CasinoPictures.h"
#include "game/store/PurchasingSubsystem.h"
#include "game/store/StoreModel.h"
#include "game/topbar/TopBar.h"
#include "game/ui/Ground.h"
#include "game/ui/Rewards.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

// Cards are 300 wide, so two at full size would have 30 between them. Each step away from the
// middle takes 0.19 off the scale.
constexpr float step = 330, shrinking = 0.19F;  // from card to card
constexpr float rowY = -6, screenWidth = 1280;
constexpr float pause = 0.3F, shaking = 0.6F;  // seconds
constexpr float iconStep = 88, overviewY = -296;

// Makes only what stays the same. The row is left empty, and the controller fills it from the
// chain.
void buildDeals(SceneObject& dialog) {
    auto& deals = dialog.add<UpliftingDealsWidget>();
    deals.ActivationClip = "fade in";
    deals.DeactivationClip = "fade out";
    SceneObject& ground = addGround(dialog);
    deals.Background = ground;
    Skin::addImage(ground, "deals/vault", {}, {1280, 720});
    Skin::addImage(ground, "loading/coins", {0, -40}, {1280, 720}).takesPointer = false;
    SceneObject& view = Skin::addObject(dialog, "View", {0, rowY}, {screenWidth, 520});
    view.add<Panel>().color.a = 0;
    deals.View = view.add<ScrollView>();
    deals.View->horizontal = true;
    deals.Row = view.addChild("Row");
    // Held at its left end, so that the row grows to the right when it gets its width.
    deals.Row->place = {.pivot = {0, 0.5F}, .anchorMin = {0, 0.5F}, .anchorMax = {0, 0.5F}};
    deals.View->content = deals.Row;

    SceneObject& sign =
        Skin::addImage(dialog, "topper", {0, 308}, {480, 100}, {{"main", "#c01860"}, {"light", "#ffd24d"}}).object();
    Skin::addText(sign, "LUCKY CHAIN", {0, 1}, {380, 60}, Skin::golden(44));
    deals.Balls = Skin::addImage(dialog, "meter", {429, 251}, {262, 54}, {{"main", "#4a1c9a"}}).object();
    Skin::addImage(*deals.Balls, "bingo/ball", {-119, 0}, {60, 60}, {{"name", "B"}, {"size", "48"}}).object().name =
        "Ball";
    deals.BallsText = Skin::addText(*deals.Balls, "", {14, 1}, {180, 40}, Skin::golden(27));
    SceneObject& time = Skin::addImage(dialog, "meter", {-487, 251}, {262, 54}, {{"main", "#0a5a6a"}}).object();
    Skin::addImage(time, "icon", {-90, 0}, {34, 34}, {{"role", "clock"}, {"main", "#a8f4f0"}});
    deals.TimeText = Skin::addText(time, "", {20, 1}, {160, 40}, Skin::plain(27));
    deals.PurseText = addPurse(dialog, {429, 313});
    deals.CloseButton = Skin::addIconButton(dialog, "close", {598, 313}, 60, Skin::RED);
    deals.CloseButton->object().getOrAdd<Button>().answersEscape = true;
    deals.LeftArrow = Skin::addIconButton(dialog, "back", {-585, rowY}, 62, "#f0a010");
    deals.RightArrow = Skin::addIconButton(dialog, "next", {585, rowY}, 62, "#f0a010");
    deals.Overview = Skin::addObject(dialog, "Overview", {0, overviewY}, {1000, 76});
}

// As reports call it: "credits_and_wheel".
std::string contentOf(const PackageWidget& deal) {
    const GiftLook* bag = bagOf(deal.Data);
    std::string content;
    // The entries are made before their flags are looked at, so a missing bag needs an empty name
    // here.
    for (const auto& [isThere, name] :
         {std::pair<bool, std::string_view>(deal.holds(ResourcesKeys::CREDITS) > 0, "credits"),
          {deal.Data.MultiplierWheel.has_value(), "wheel"},
          {deal.holds(ResourcesKeys::BINGO_BALLS) > 0, "bingo_balls"},
          {bag != nullptr, bag ? bag->key : ""}}) {
        if (isThere) content += (content.empty() ? "" : "_and_") + std::string(name);
    }
    return content;
}

}  // namespace

void UpliftingDealsWidgetController::onCreated() {
    widget().CloseButton->OnClick.add<&UpliftingDealsWidgetController::close>(*this);
    widget().LeftArrow->OnClick.add<&UpliftingDealsWidgetController::onLeft>(*this);
    widget().RightArrow->OnClick.add<&UpliftingDealsWidgetController::onRight>(*this);
    _pictures->hang(*widget().Background, _deals->background());
    _topBar->addPurse(widget().object(), {-487, 313});
    // Without bingo the meter is hidden, and its ball isn't given out as the place of the balls
    // either.
    widget().Balls->setActive(_benefits->BingoGame);
    if (_benefits->BingoGame)
        _screenPositions->setPosition(ScreenPositionKey::TOP_BAR_BINGO_BALLS, *widget().Balls->find("Ball"));
    // Has to come before the routine starts, which reads the cards and the open one.
    buildChain();
    start(play());
}

// Also used when another chain replaces the shown one, hence the clearing. The chain must have at
// least one deal.
void UpliftingDealsWidgetController::buildChain() {
    for (const auto& child : widget().Row->children()) child->destroy();
    _cards.clear();
    _links.clear();
    // What the dialog shows, as opposed to what the service has reached. The update and the
    // routine compare the two.
    _uid = _deals->uid();
    _shownDeal = _deals->currentDeal();
    _open = _deals->convertedDeal();
    const std::vector<Deals>& chain = _deals->chain();
    // Half a screen is left beyond the first and the last card, so both can stand in the middle.
    // With 12 cards it is 1280 + 330 * 11 = 4910 wide.
    widget().Row->place.size = {screenWidth + step * static_cast<float>(chain.size() - 1), 520};
    for (std::size_t i = 0; i + 1 < chain.size(); i++) {
        _links.emplace_back(Skin::addObject(*widget().Row, "Link", {}, {step, 40}));
        _links.back()->add<Image>().takesPointer = false;
    }
    for (std::size_t i = 0; i < chain.size(); i++) addCard(i);
    widget().Padlock = Skin::addImage(*widget().Row, "deals/padlock", {}, {92, 106}).object();
    widget().Padlock->get<Image>()->takesPointer = false;
    // Needs all cards and links and the padlock in place, since it paints every one of them.
    fill();
    arrange();
    // Begins at the last prize, from where the routine scrolls back.
    scrollTo(static_cast<int>(chain.size()) - 1, 0);
}

void UpliftingDealsWidgetController::addCard(std::size_t index) {
    PackageWidget& card = Skin::addObject(*widget().Row, "Deal" + std::to_string(index + 1), {}, PackageWidget::size)
                              .add<PackageWidget>();
    card.Index = index;
    card.OnSelected.add<&UpliftingDealsWidgetController::onSelected>(*this);
    card.OnTooltipPressed.add<&UpliftingDealsWidgetController::onTooltipPressed>(*this);
    _cards.emplace_back(card);
}

// As they are now: the player's VIP tier and new worlds add to them.
void UpliftingDealsWidgetController::fill() {
    // The update compares this with the store and fills the cards again when it has changed.
    _shownEdition = _store->edition();
    for (std::size_t i = 0; i < _cards.size(); i++) _cards[i]->Data = describe(_deals->chain()[i]);
    paint();
}

// Bingo balls are kept from players without bingo.
IAPPackage UpliftingDealsWidgetController::describe(const Deals& deal) const {
    // With no key name set, the card takes the package for a gift.
    if (deal.isFree()) return {.Resources = deal.giftFor(_benefits->BingoGame)};
    IAPPackage package = _store->getPackage(deal.PurchasableID).value();
    // The package is a local copy, so this takes the balls only from what is shown.
    if (!_benefits->BingoGame)
        std::erase_if(package.Resources, [](const auto& each) { return each.Key == ResourcesKeys::BINGO_BALLS; });
    return package;
}

// Treasures grow with what is in them. The package that brings most for its price is marked while it is still to come,
// unless it comes next.
void UpliftingDealsWidgetController::paint() {
    std::vector<std::int64_t> credits;
    for (const auto& card : _cards) credits.push_back(card->holds(ResourcesKeys::CREDITS));
    std::ranges::sort(credits);
    // The first amount above 0. Ranks are counted from here, so deals without credits don't push
    // the others up.
    const auto none = std::ranges::upper_bound(credits, 0);
    // Credits for each unit of price. Gifts count as 0 so that their missing price is never
    // divided by, and of equals the first wins.
    const auto best = std::ranges::max_element(_cards, {}, [](const auto& card) {
        return card->isFree() ? 0 : static_cast<double>(card->holds(ResourcesKeys::CREDITS)) / card->Data.Cost;
    });
    for (std::size_t i = 0; i < _cards.size(); i++) {
        PackageWidget& card = *_cards[i];
        // With 0, 0, 100, 200, 200 and 500 credits the ranks are 0 for 100, 1 for both 200s and 3
        // for 500. A deal without credits comes out at -2, which the clamp lifts to 0.
        const auto rank = std::ranges::lower_bound(credits, card.holds(ResourcesKeys::CREDITS)) - none;
        card.Treasure = static_cast<PackageResourceIconValue>(std::clamp<std::ptrdiff_t>(rank, 0, 4));
        // With card 3 open, the mark can appear from card 5 on, counted from 0.
        card.IsBest = !card.isFree() && i >= _open + 2 && _cards.begin() + static_cast<std::ptrdiff_t>(i) == best;
        // Comes last, because the card paints itself from the treasure and the mark set just
        // above.
        card.show(i < _open    ? PackageWidget::State::Claimed
                  : i == _open ? PackageWidget::State::Unlocked
                               : PackageWidget::State::Locked);
    }
    paintLinks();
    paintOverview();
}

// Gold as far as the player has come.
void UpliftingDealsWidgetController::paintLinks() {
    const SvgValues golden{{"link", "url(#gold)"}, {"light", "#fff"}};
    for (std::size_t i = 0; i < _links.size(); i++) {
        // Link i joins cards i and i + 1, so it turns gold once card i has been taken.
        _links[i]->get<Image>()->setPicture(drawPicture("deals/chain", {step, 40}, i < _open ? golden : SvgValues{}));
    }
    // Shut again, after the last opening left it with its shackle turned.
    widget().Padlock->get<Image>()->setPicture(drawPicture("deals/padlock", {92, 106}));
}

// The whole chain at a glance, its last prize always in full colour.
void UpliftingDealsWidgetController::paintOverview() {
    SceneObject& overview = *widget().Overview;
    for (const auto& child : overview.children()) child->destroy();
    // Up to 10 cards keep the full 88. With 12 it is 900 / 12 = 75, so that the pill stays within
    // 950.
    const float distance = std::min(iconStep, 900 / static_cast<float>(_cards.size()));
    const auto xOf = [&](std::size_t i) {
        // Centred on the overview: 12 cards at 75 run from -412.5 to 412.5.
        return distance * (static_cast<float>(i) - static_cast<float>(_cards.size() - 1) / 2);
    };
    Skin::addImage(overview, "world/pill", {}, {distance * static_cast<float>(_cards.size()) + 50, 74},
                   {{"main", "#05202e"}});
    for (std::size_t i = 0; i + 1 < _cards.size(); i++) {
        SceneObject& link = Skin::addObject(overview, "Link", {xOf(i) + distance / 2, 0}, {distance, 8});
        link.add<Panel>().color = Color::hex(i < _open ? 0xffc83a : 0x54488e);
    }
    for (std::size_t i = 0; i < _cards.size(); i++) {
        const bool isLast = i + 1 == _cards.size(), isTaken = i < _open, isOpen = i == _open;
        // The last prize is the largest even when it is the open one.
        const float size = isLast ? 66 : isOpen ? 58 : 44;
        SceneObject& medal = Skin::addImage(overview, "world/medal", {xOf(i), 0}, {size, size * 1.04F},
                                            {{"main", isTaken  ? "#18a048"
                                                      : isOpen ? "#e01868"
                                                               : "#3a2a80"}})
                                 .object();
        if (isTaken) {
            Skin::addImage(medal, "icon", {0, 1}, Vec2{0.56F, 0.56F} * size, {{"role", "check"}});
        } else {
            addDealIcon(medal, *_cards[i], size * 0.58F);
        }
        // Only what is neither taken, open nor last is dimmed.
        if (!isTaken && !isOpen && !isLast) medal.add<CanvasGroup>(0.75F);
    }
}

// Runs each frame. The cards are placed anew each time, as their size depends on how far the row
// is scrolled.
void UpliftingDealsWidgetController::onUpdate() {
    arrange();
    showTime();
    widget().BallsText->setText(std::to_string(_resources->getBingoBalls()));
    widget().PurseText->setText(priceText(_resources->getResource(ResourcesKeys::PLAY_MONEY)));
    // A deal just taken leaves the shown one behind the current one, which blocks a second press
    // until the row has moved on.
    const bool canTake = !_isMoving && !(_taking && !_taking->isDone()) && _shownDeal == _deals->currentDeal();
    // Filling reads the service's chain by the cards' positions, so it must still be the chain
    // they were built from. A change in the meantime is made up for here later, as the edition
    // stays different.
    if (_shownEdition != _store->edition() && canTake && _uid == _deals->uid()) fill();
    _cards[_open]->setInteractable(canTake && _deals->isRunning());
}

// Cards shrink towards the sides. The padlock hangs between the open one and the next.
void UpliftingDealsWidgetController::arrange() {
    // Places count from the middle of the row. With 12 cards it starts at -1815, and scrolling by
    // 330 brings the next card to the middle.
    const float begin = (screenWidth - widget().Row->place.size.x) / 2, offset = widget().View->offset();
    const auto xOf = [&](std::size_t i) { return begin + step * static_cast<float>(i); };
    const auto scaleOf = [&](std::size_t i) {
        // The middle card has scale 1, its neighbours 0.81, the next 0.62 and 0.43. From the
        // fourth on it would be 0.24 or less, so 0.3 holds.
        return std::max(0.3F, 1 - shrinking * std::abs(step * static_cast<float>(i) - offset) / step);
    };
    for (std::size_t i = 0; i < _cards.size(); i++) {
        SceneObject& card = _cards[i]->object();
        card.place.position.x = xOf(i);
        card.place.scale = {scaleOf(i), scaleOf(i), 1};
    }
    for (std::size_t i = 0; i < _links.size(); i++) _links[i]->place.position.x = xOf(i) + step / 2;
    // Nothing comes after the last card, so the padlock has nowhere to hang.
    const bool isLast = _open + 1 >= _cards.size();
    widget().Padlock->setActive(!isLast);
    if (!isLast) {
        // Halfway between the edges that face each other, not the centres. With the open card in
        // the middle they lie 150 and 330 - 121.5 = 208.5 to its right, so the padlock hangs at
        // 179.25.
        const float half = PackageWidget::size.x / 2;
        widget().Padlock->place.position.x =
            (xOf(_open) + half * scaleOf(_open) + xOf(_open + 1) - half * scaleOf(_open + 1)) / 2;
    }
    // An arrow goes when there is no card left on its side.
    widget().LeftArrow->object().setActive(front() > 0);
    widget().RightArrow->object().setActive(front() + 1 < static_cast<int>(_cards.size()));
}

void UpliftingDealsWidgetController::showTime() {
    widget().TimeText->setText(
        _deals->isRunning() ? TimeUtil::toTimerFormat(std::chrono::seconds(_deals->remainingSeconds())) : "OVER");
    // The flag is only touched once the time is up, so the cards are faded a single time.
    if (_deals->isRunning() || std::exchange(_isOver, true)) return;
    for (const auto& card : _cards) card->object().getOrAdd<CanvasGroup>().alpha = 0.6F;
}

// The card nearest to the middle: an offset of 480 is 1.45 steps and gives 1, 500 is 1.52 and
// gives 2.
int UpliftingDealsWidgetController::front() const {
    return static_cast<int>(std::lround(widget().View->offset() / step));
}

void UpliftingDealsWidgetController::scrollTo(int card, float seconds) {
    widget().View->scrollTo(step * static_cast<float>(card), seconds);
}

// The row comes from its last prize to the open card. Then it follows the chain: once all that a deal has brought is
// there, and no other dialog before it.
Routine UpliftingDealsWidgetController::play() {
    co_await until([this] { return widget().state() == WidgetState::Activated; });
    // Longer ways take longer, within limits. With 12 cards, an open card 0 would need 4.2 seconds
    // and gets 2, card 8 takes 1.4, and card 11 gets 0.8 instead of 0.35.
    const float arrival = std::clamp(0.35F * static_cast<float>(_cards.size() - _open), 0.8F, 2.0F);
    scrollTo(static_cast<int>(_open), arrival);
    co_await seconds(arrival);
    report(_shownDeal, MonetizationOfferStates::shown);
    for (;;) {
        // From here on the open card may be taken, until the next move begins.
        _isMoving = false;
        hint();
        // Either the current deal or the whole chain may have changed. The move starts only while
        // the deals run and the dialog is fully there.
        co_await until([this] {
            return (_shownDeal != _deals->currentDeal() || _uid != _deals->uid()) && _deals->isRunning() &&
                   widget().state() == WidgetState::Activated && _rewards->areAllThere();
        });
        _isMoving = true;
        co_await moveOn();
    }
}

Routine UpliftingDealsWidgetController::moveOn() {
    // The old cards say nothing about the new chain, so everything is built again and no deal is
    // reported as completed.
    if (_uid != _deals->uid()) {  // another chain has begun meanwhile
        buildChain();
        co_return scrollTo(static_cast<int>(_open));
    }
    // Reported while the shown deal and its card are still the old ones, since the report reads
    // both.
    report(_shownDeal, MonetizationOfferStates::completed);
    _cards[_open]->show(PackageWidget::State::Claimed);
    playSound("reward_arrive");
    co_await openPadlock();
    // The open card doesn't move forward when the last one has been taken: from card 11 of 12 it
    // goes back to 0.
    const bool isNewPass = _deals->convertedDeal() <= _open;
    if (isNewPass) co_await seconds(1);
    _shownDeal = _deals->currentDeal();
    _open = _deals->convertedDeal();
    // A new pass repaints all cards before the long way back. Within a pass the next card stays
    // locked until the row has reached it, and only the links and the padlock change now.
    isNewPass ? fill() : paintLinks();  // the padlock hangs before another card now
    const float way = isNewPass ? 1.2F : 0.35F;
    scrollTo(static_cast<int>(_open), way);
    co_await seconds(way);
    // Opens the card that has arrived, and brings in anything the store has changed during the
    // move.
    fill();
    playSound("goal_reached");
    report(_shownDeal, MonetizationOfferStates::shown);
}

Routine UpliftingDealsWidgetController::openPadlock() {
    SceneObject& padlock = *widget().Padlock;
    co_await seconds(pause);
    padlock.get<Image>()->setPicture(drawPicture("deals/padlock", {92, 106}, {{"turn", "38"}}));
    // Swells and shrinks back, two halves of 0.15 seconds each. The picture stays open until the
    // links are painted again.
    co_await world().tweens().scale(padlock, {1.3F, 1.3F, 1}, pause / 2).loops(2, Tween::Loop::BackAndForth);
}

// Whoever has to buy first sees that a gift comes next.
void UpliftingDealsWidgetController::hint() {
    // The check for the last card comes first, as the others look at the card after the open one.
    if (_open + 1 >= _cards.size() || _cards[_open]->isFree() || !_cards[_open + 1]->isFree()) return;
    showBubble(_cards[_open + 1]->object(), {0, -262}, "The next one is free!");
}

// Only an open card gets here. What is kept is the running claim or purchase, and the update lets
// nothing else be taken until it is done.
void UpliftingDealsWidgetController::onSelected(PackageWidget& card) {
    if (card.isFree()) {
        _taking = _deals->claimFreeDeal(Stage::current().toScreen(card.object()));
    } else {
        _taking = _deals->buyDeal(offer());
    }
}

void UpliftingDealsWidgetController::onTooltipPressed(PackageWidget& card) {
    playSound("error");
    // A locked card is never the first, which is either open or claimed, so there is one before
    // it. Its kind decides between "claim" and "buy".
    const bool isAfterGift = _cards[card.Index - 1]->isFree();
    showBubble(card.object(), {0, 120},
               std::string("To unlock \nthe package\n") + (isAfterGift ? "claim" : "buy") + " a previous one");
    world().tweens().killAll(card);
    world().tweens().shake(card.object(), {8, 0, 0}, 12, 0, shaking);
}

// Whoever leaves at once has taken a deal from which the row hasn't moved on yet.
void UpliftingDealsWidgetController::close() {
    // A second press while the dialog goes would report the deal twice.
    if (widget().isDismissed()) return;
    // If the row is already moving on from a taken deal, the move has reported it as completed,
    // and it isn't reported again. A deal of another chain, or one whose time is up, isn't
    // reported either.
    const bool isTaken = _shownDeal != _deals->currentDeal();
    if (_deals->isRunning() && _uid == _deals->uid() && !(isTaken && _isMoving))
        report(_shownDeal, isTaken ? MonetizationOfferStates::completed : MonetizationOfferStates::rejected);
    widget().dismiss();
}

// Names all packages of the chain, not just the open one. Buying and reporting both take it from
// here, so they agree on what was offered.
PackageOffer UpliftingDealsWidgetController::offer() const {
    PackageOffer offer{
        .Origin = "uplifting_deals", .Trigger = widgetData().IsManual ? "MANUAL" : "AUTO", .IsOneByOne = true};
    for (const Deals& deal : _deals->chain()) {
        if (!deal.isFree()) offer.Packages.push_back(deal.PurchasableID);
    }
    return offer;
}

// The number of a deal counts on from pass to pass.
void UpliftingDealsWidgetController::report(std::int32_t deal, MonetizationOfferStates state) const {
    // With 12 cards, deal 14 is number 3 of the second pass: 14 % 12 + 1 = 3 and 14 / 12 + 1 = 2,
    // so the sequence ends in "_2_3".
    if (!_analytics) return;
    const auto count = static_cast<std::int32_t>(_cards.size()), number = deal % count + 1;
    const PackageWidget& card = *_cards[static_cast<std::size_t>(number) - 1];
    _analytics->postUpliftingDealsEvent(
        {.UpliftingDealsDealId = _uid,
         .UpliftingDealsOfferNumber = number,
         .DealIdSequence = _uid + "_" + std::to_string(deal / count + 1) + "_" + std::to_string(number),
         .OfferType = card.isFree() ? "free_bonus" : "purchasable",
         .OfferTypePackage = contentOf(card),
         .OfferState = state});
    if (state == MonetizationOfferStates::completed) return;  // which purchase and claim have reported
    // A deal for sale reports an offer in either state left. A gift has a popup event instead, and
    // only when it is shown.
    if (!card.isFree()) {
        StoreAnalyticsDetails details = _purchasing->describe(offer(), state);
        details.saleId = saleIdOf(card.Data);
        _analytics->postMonetizationEvent(details, {});
    } else if (state == MonetizationOfferStates::shown) {
        _analytics->postPopUpEvent({.popup_id = "uplifting_deals",
                                    .popup_source = "free_bonus_offers",
                                    .trigger_id = widgetData().IsManual ? "manual" : "auto",
                                    .buttons = {"CLAIM"},
                                    .pressed = 0});
    }
}

// Goes by the name of the enum value that the top bar button presents.
void registerUpliftingDeals(WidgetPrefabs& widgets) {
    widgets.add<UpliftingDealsWidgetController>(enumName(WidgetName::UpliftingDeals), buildDeals);
}

}  // namespace pyxa
