/*
 * Asks the player to confirm a purchase, showing the goods, the price and what would be left of
 * their play money. The builder lays out the panel and both buttons, and the controller then fills
 * in the lines from the package and the purse it was given. If the purse falls short, the same
 * dialog turns into a notice with a single button. Nothing is charged here: the dialog merely
 * answers true or false.
 */
#include "game/store/Till.h"

#include "app/session/PlayerDataModel.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Pictures.h"
#include "game/store/PackageTile.h"
#include "game/store/StoreModel.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

constexpr float right = 128;  // of the panel: what is bought stands on the left
constexpr float width = 400;

void buildTill(SceneObject& dialog) {
    auto& till = dialog.add<TillWidget>();
    till.DelayWhenIgnoreClose = 0.8F;
    SceneObject& panel = Skin::addPanel(till, "THE TILL", {800, 470});
    // The buttons stand 104 to either side of the column's middle, 208 apart; at a width of 194
    // that leaves a gap of 14.
    till.CancelButton = Skin::addButton(panel, "CANCEL", {right - 104, -112}, {194, 80}, Skin::RED);
    till.BuyButton = Skin::addButton(panel, "BUY", {right + 104, -112}, {194, 80});
    Skin::addText(panel, "PLAY MONEY COMES FROM THE CASINO. NO REAL MONEY IS EVER TAKEN.", {0, -184}, {700, 24},
                  Skin::plain(16, 0xe0c8ff));
}

// Whatever is sold holds coins, bingo balls or a wheel. Balls beside coins are only promised to those who can use them.
std::string addGoods(SceneObject& panel, const IAPPackage& package, bool isOfUse) {
    constexpr Vec2 place{-222, 10};
    const auto award = package.getTotalAward();
    const std::int64_t credits = amountOf(award, ResourcesKeys::CREDITS);
    const std::int64_t balls = amountOf(award, ResourcesKeys::BINGO_BALLS);
    // Coins come first, since they decide the picture whatever else is in the package. Balls and a
    // spin are then added to the text, as in coins + bingo balls + 1 spin.
    if (credits > 0) {
        addTreasure(panel, PackageResourceIconValue::III, {place.x, -92}, 0.96F);
        return StringUtil::getCount(credits, "COINS") +
               (balls > 0 && isOfUse ? " + " + StringUtil::getCount(balls, "BINGO BALLS") : "") +
               (package.MultiplierWheel ? " + 1 SPIN" : "");
    }
    // Balls that are sold alone are named without asking whether they are of use, for there is
    // nothing else to name.
    if (balls > 0) {
        Skin::addImage(panel, "offer/balls", place, {206, 122});
        return StringUtil::getCount(balls, "BINGO BALLS");
    }
    // With neither coins nor balls, what remains is taken to be a wheel.
    Skin::addImage(panel, "symbol", place, {190, 190}, {{"role", "wheel"}, {"main", "#f0a010"}});
    return "A SPIN OF THE SUPER WHEEL";
}

}  // namespace

void TillController::onCreated() {
    SceneObject& panel = *widget().Content;
    const IAPPackage& package = widgetData().Package;
    // In cents, and negative when the purse falls short: 300 held against a price of 499 gives
    // -199. Exactly 0 is still enough to buy.
    const std::int64_t left = widgetData().Purse - package.Cost;
    Skin::addText(panel, addGoods(panel, package, _store->isOfUse(package)), {right, 134}, {width, 46},
                  Skin::golden(32));
    addLine("PRICE", package.Cost, 88);
    addLine("YOU HAVE", widgetData().Purse, 40);
    if (left >= 0) addLine("YOU KEEP", left, -8);
    if (left < 0) {
        TextStyle style = Skin::plain(19);
        style.width = width;
        Skin::addText(panel, "Each day you come brings " + priceText(_playerData->DailyPlayMoney) + " more.",
                      {right, -18}, {width, 50}, style);
        // Without BUY the other button moves to the middle of the column and reads OK, but it
        // still answers false.
        widget().BuyButton->showOrHide(false);
        widget().CancelButton->setTitle("OK");
        widget().CancelButton->object().place.position.x = right;
    }
    widget().BuyButton->OnClick.add<&TillController::buy>(*this);
    widget().CancelButton->OnClick.add<&TillController::cancel>(*this);
    // Escape presses this button, so it is a no as well.
    widget().CancelButton->object().getOrAdd<Button>().answersEscape = true;
}

// A slow double click on a package would buy it before its price is read.
void TillController::buy() {
    if (!widget().isTooNewToClose()) answer(true);
}

void TillController::addLine(std::string_view title, std::int64_t cents, float y) {
    // The parts are children of the pill, so their places count from it and the whole line moves
    // with y.
    SceneObject& line = Skin::addImage(*widget().Content, "world/pill", {right, y}, {width, 44}).object();
    Skin::addText(line, title, {-76, 1}, {210, 30}, Skin::plain(18, 0xe0c8ff, TextStyle::Align::Left));
    Skin::addText(line, priceText(cents), {132, 1}, {100, 32}, Skin::plain(24, 0xffffff, TextStyle::Align::Right));
    Skin::addImage(line, "store/token", {62, 1}, {28, 29});
}

void registerTill(WidgetPrefabs& widgets) {
    widgets.add<TillController>(enumName(WidgetName::DialogTill), buildTill);
}

}  // namespace pyxa
