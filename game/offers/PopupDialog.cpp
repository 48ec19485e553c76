/*
 * Lays out a popup's dialog from its template and turns the player's choice into an answer.
 * onCreated fills the content area with the picture, price cards, action buttons, timer and close
 * button; the template says how many cards and buttons there are, and the popup's data must hold
 * at least as many. onUpdate renews the cards when the store changes and dismisses the popup when
 * its time is up. Cards and buttons both end in answer, with the reason, their index and their
 * place on the screen.
 */
#include "game/offers/PopupDialog.h"

#include "app/session/TimersManager.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/ui/Stage.h"
#include "game/lobby/MachineCard.h"
#include "game/offers/PriceCard.h"
#include "game/store/StoreModel.h"

namespace pyxa {
namespace {

constexpr float buttonsY = -212, rewardY = -70;
constexpr float aside = 160;  // of the middle, where both prices and buttons stand

// Knows nothing of the popup yet: it lays the shroud and an empty Content, which onCreated fills
// from the data.
void buildPopup(SceneObject& dialog) {
    auto& popup = dialog.add<PopupWidget>();
    Skin::addShroud(dialog, 0.66F);
    popup.Content = Skin::addObject(dialog, "Content", {}, {1280, 720});
}

// So many things of one width in a row, each with the same gap.
float placeOf(std::size_t index, std::size_t count, float way) {
    // Centred on 0: three things 280 apart stand at -280, 0 and 280, two at 300 apart at -150 and
    // 150. count must be at least 1, since count - 1 is unsigned.
    return way * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
}

bool showsReward(const DynamicPopupActionButtonData& button) {
    // Has to keep step with addReward: an action that draws something there but is missing here
    // wouldn't count towards a choice.
    return button.Action.starts_with("collect_") || button.Action == "slot";
}

}  // namespace

void PopupWidgetController::onCreated() {
    SceneObject& popup = *widget().Content;
    Skin::addObject(popup, "Picture", {}, {1280, 720}).add<Image>(widgetData().Picture);
    const DynamicPopupData& data = widgetData().PopUp;
    popup.name = data.ID;
    const PopupTemplate& shape = *PopupTemplate::find(data.Template);
    // The cards have a parent of their own, so that showPricePoints can clear them without
    // touching the picture or the buttons.
    _prices = Skin::addObject(popup, "Prices", {}, {1280, 720});
    showPricePoints();
    addActionButtons(shape.PricePoints > 0 ? aside : 0, shape.ActionButtons);
    if (widgetData().EndsWith) addTimer();
    // Leaving out the close button thus works only in a template with action buttons; one with
    // prices alone gets it anyway.
    if (!data.DismissButton && shape.ActionButtons > 0) return;  // nobody has to buy something to get on
    widget().DismissButton = Skin::addIconButton(popup, "close", {437, 252}, 74, Skin::RED);
    widget().DismissButton->object().getOrAdd<Button>().answersEscape = true;
    widget().DismissButton->OnClick.add<&PopupWidgetController::dismiss>(*this);
}

// As they are now: the player's VIP tier and new worlds add to them.
void PopupWidgetController::showPricePoints() {
    const PopupTemplate& shape = *PopupTemplate::find(widgetData().PopUp.Template);
    const std::size_t count = shape.PricePoints;
    // Noted before the early return, or a popup without prices would come back here on every
    // update.
    _shownEdition = _store->edition();
    for (const auto& child : _prices->children()) child->destroy();
    widget().PricePoints.clear();
    if (count == 0) return;
    const float middle = shape.ActionButtons > 0 ? -aside : 0;
    for (std::size_t i = 0; i < count; i++) {
        // Relies on at least count packages in the data, each known to the store, at every rebuild
        // as well as at the start.
        const IAPPackage package = _store->getPackage(widgetData().PopUp.Purchasables[i]).value();
        // The third value is true only for the last card, and only where no action buttons stand
        // beside the prices.
        const PriceCard card{package, static_cast<int>(i), i + 1 == count && middle == 0, _store->isOfUse(package)};
        // Two cards beside buttons stand at -160 - 150 = -310 and -160 + 150 = -10.
        Button& button = card.build(*_prices, {middle + placeOf(i, count, count == 3 ? 280 : 300), -104});
        button.clicked.add<&PopupWidgetController::onPricePoint>(*this);
        widget().PricePoints.emplace_back(button);
    }
    SceneObject& strip = Skin::addImage(*_prices, "world/pill", {0, -271}, {496, 32}, {{"main", "#2a0218"}}).object();
    Skin::addText(strip, "PLAY MONEY ONLY. NO REAL MONEY IS EVER TAKEN.", {0, 1}, {470, 22}, Skin::plain(14.5F));
}

// Whoever has the choice sees each reward above its own button.
void PopupWidgetController::addActionButtons(float middle, std::size_t count) {
    const auto shown = std::span(widgetData().PopUp.ActionButtons).first(count);
    const bool isChoice = std::ranges::count_if(shown, showsReward) > 1;
    // Two buttons stand 320 apart, so a reward above each may be 300 wide and leaves a gap of 20.
    // A single reward may span both, unless prices take the other side.
    const float room = isChoice || middle != 0 ? 300 : 620;
    for (std::size_t i = 0; i < count; i++) {
        const DynamicPopupActionButtonData& data = shown[i];
        const float x = middle + placeOf(i, count, 320);
        const std::string_view color = data.Action == "dismiss" ? Skin::VIOLET : Skin::GREEN;
        ButtonWidget& button = Skin::addButton(*widget().Content, data.Text, {x, buttonsY}, {290, 88}, color);
        if (i == 0) {
            button.OnClick.add<&PopupWidgetController::pressFirst>(*this);
        } else {
            // Every button after the first is bound to the second's handler, so this layout serves
            // two at most.
            button.OnClick.add<&PopupWidgetController::pressSecond>(*this);
        }
        widget().ActionButtons.emplace_back(button);
        addReward(data, isChoice ? x : middle, room);
    }
}

// What the button brings, or where it leads.
void PopupWidgetController::addReward(const DynamicPopupActionButtonData& button, float x, float room) {
    SceneObject& popup = *widget().Content;
    if (button.Action == "collect_x_coins") {
        Skin::addText(popup, StringUtil::getPriceFormat(button.CoinsAmount), {x, rewardY}, {room, 130},
                      Skin::golden(100));
    } else if (button.Action == "collect_x_bingo_balls") {
        Skin::addText(popup, StringUtil::getCount(button.BingoBallsAmount, "BINGO BALLS"), {x, rewardY}, {room, 110},
                      Skin::golden(64));
    } else if (button.Action.starts_with("collect_1_")) {
        // Minor, major, grand and huge gifts all look alike here.
        Skin::addImage(popup, "symbol", {x, rewardY - 10}, {190, 190}, {{"role", "gift"}, {"main", "#e0186a"}});
    } else if (button.Action == "slot") {
        addMachineCard(popup, button.Slot, {x, rewardY + 14});
    }
}

void PopupWidgetController::addTimer() {
    SceneObject& plate =
        Skin::addImage(*widget().Content, "meter", {-326, 200}, {172, 66}, {{"main", "#5a0430"}}).object();
    Skin::addText(plate, "ENDS IN", {0, 13}, {130, 20}, Skin::plain(13));
    // Left empty for onUpdate to fill, which takes a missing _time as the sign that the popup has
    // no timer.
    _time = Skin::addText(plate, "", {0, -9}, {140, 30}, Skin::golden(24));
}

void PopupWidgetController::onUpdate() {
    // Comes before the test of _time, because popups without a timer must renew their prices too.
    if (_shownEdition != _store->edition()) showPricePoints();
    if (!_time) return;
    const std::int32_t left = widgetData().EndsWith->remainingSeconds();
    _time->setText(TimeUtil::toTimerFormat(std::chrono::seconds(left)));
    if (left < 1) dismiss();
}

void PopupWidgetController::onPricePoint(Button& card) {
    const auto& cards = widget().PricePoints;
    // A click brings only the button, so the card is found by its address. Its position is also
    // its index in Purchasables, as the cards were added in that order.
    const auto index = std::ranges::find_if(cards, [&](const auto& each) { return &*each == &card; }) - cards.begin();
    answer({DynamicPopupCloseReason::PurchaseButtonPressed, static_cast<std::size_t>(index),
            Stage::current().toScreen(card.object())});
}

void PopupWidgetController::press(std::size_t button) {
    // The place is taken now, while the button still stands, and travels with the answer.
    answer({DynamicPopupCloseReason::ActionButtonPressed, button,
            Stage::current().toScreen(widget().ActionButtons[button]->object())});
}

void registerPopupDialog(WidgetPrefabs& widgets) {
    widgets.add<PopupWidgetController>(enumName(WidgetName::DialogDynamicPopup), buildPopup);
}

}  // namespace pyxa
