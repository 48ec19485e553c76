/*
 * Builds the card for one package: its frame, the goods in a window, the price and, in a sale, a
 * burst with the percentage. build makes the parts and calls addGoods for the contents. Rank picks
 * the colour, the treasure and the side of the burst.
 */
#include "game/offers/PriceCard.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/store/PackageTile.h"
#include "game/store/StoreModel.h"

namespace pyxa {
namespace {

constexpr const char* COLORS[] = {"#1258c0", "#6a1cc8", "#c01c6c"};

}  // namespace

Button& PriceCard::build(SceneObject& popup, Vec2 at) const {
    SceneObject& card = Skin::addObject(popup, Package.KeyName, at, size);
    // The glow reaches 55 beyond the card on each side, so it must not catch presses meant for
    // what lies beside it.
    if (IsBest) Skin::addImage(card, "store/glow", {}, size + Vec2{110, 110}).takesPointer = false;
    // The colours repeat after three cards: Rank 3 has that of Rank 0. Rank must not be negative,
    // as it would index before the array.
    Skin::addImage(card, IsBest ? "offer/card-lit" : "offer/card", {0, -3}, size + Vec2{12, 18},
                   {{"main", COLORS[Rank % std::ssize(COLORS)]}});
    addGoods(card);
    SceneObject& button = Skin::addObject(card, "Price", {0, -110}, {218, 66});
    addPicture(button, "button", {{"main", Skin::GREEN}});
    addPrice(button, priceText(Package.Cost) + " play", {0, 3}, 27);
    const long more = salePercentOf(Package);
    if (more > 0) {
        // The first card has its burst on the left, the others on the right, tilted the other way.
        SceneObject& burst = Skin::addImage(card, "offer/burst", {Rank == 0 ? -112.0F : 112, 116}, {94, 94}).object();
        burst.place.rotation.z = Rank == 0 ? 12 : -10;
        TextStyle style = Skin::plain(19);
        style.outline = 2;
        style.outlineColor = Color::hex(0x2b0d05);
        Skin::addText(burst, "+" + std::to_string(more) + "%", {0, 1}, {64, 30}, style);
    }
    // The whole card is the button; the green price is only a picture on it.
    return card.add<Button>();
}

// Coins with what comes along, or bingo balls alone.
void PriceCard::addGoods(SceneObject& card) const {
    const auto coinsOf = [](const IAPPackage& package) {
        return amountOf(package.getTotalAward(), ResourcesKeys::CREDITS);
    };
    // The same package with a multiplier of 1 tells what it holds without the sale, and the
    // original stays untouched.
    IAPPackage withoutSale = Package;
    withoutSale.SaleMultiplier = 1;
    const std::int64_t credits = coinsOf(Package), usual = coinsOf(withoutSale);
    const IAPPackage::Award award = Package.getBaseAward();
    const std::int64_t balls = amountOf(award, ResourcesKeys::BINGO_BALLS);
    SceneObject& window = Skin::addObject(card, "Window", {0, 76}, {size.x - 30, 116});
    window.add<ClipArea>();
    if (credits > 0) {
        // Ranks 0, 1 and 2 give the icon values 2, 3 and 4; higher ranks stay at 4.
        addTreasure(window, static_cast<PackageResourceIconValue>(2 + std::min(Rank, 2)), {0, -56}, 0.66F);
    } else {
        Skin::addImage(window, "offer/balls", {0, 2}, {190, 112});
    }
    Skin::addText(card, StringUtil::getPriceFormat(credits > 0 ? credits : balls), {0, -4}, {204, 42},
                  Skin::golden(33));
    // With 2000 coins now and 1000 usually, the line names the 1000; with equal amounts it only
    // says COINS.
    Skin::addText(card,
                  credits == 0      ? StringUtil::getNoun(balls, "BINGO BALLS")
                  : credits > usual ? "INSTEAD OF " + StringUtil::getPriceFormat(usual)
                                    : "COINS",
                  {0, -31}, {216, 20}, Skin::plain(14, 0xe0e4ff));
    // Balls are an extra only beside coins and if the player has room. Without coins they are the
    // headline already, so 0 is passed here.
    addExtras(card, amountOf(award, ResourcesKeys::VIP_POINTS), credits > 0 && HasBalls ? balls : 0, false, {0, -56});
}

}  // namespace pyxa
