/*
 * Draws what the store has for sale, from single prices and flags to the whole tile of a package.
 * PackageTile::build() adds its parts from back to front: glow, plate, a window with the treasure,
 * frame, amount, extras, price and flags. Places count from the middle of the parent with y
 * growing upwards, so the price at -172 is near the tile's foot and the banner at 220 near its
 * top.
 */
#include "game/store/PackageTile.h"

#include <cmath>

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/store/StoreModel.h"

namespace pyxa {
namespace {

// One colour for each PackageResourceIconValue, in the same order. build() uses the value as an
// index, so a new value needs a colour here.
constexpr const char* COLORS[] = {"#1c60c8", "#0c8a78", "#6a28c8", "#c01c6c", "#b8680a"};
constexpr const char* SALE = "#e0182d";
constexpr const char* POPULAR = "#1c6fe8";

// Something in a treasure, its place counted from the middle of the floor.
struct Piece {
    const char* picture;
    Vec2 at;
    Vec2 size;
    // Empty for pictures that take no role, such as the piles. addTreasure() then passes them no
    // values at all, not even the colour.
    const char* role = "";
    const char* color = "#f6a010";
};

Piece symbol(const char* role, Vec2 at, float size, const char* color = "#f6a010") {
    return {"symbol", at, {size, size}, role, color};
}

Piece pile(Vec2 at, float scale) {
    // The lift and the size both follow the scale: at 0.5 a pile is 125 by 45 and its middle lies
    // 11.5 above the given point.
    return {"store/pile", at + Vec2{0, 23} * scale, Vec2{250, 90} * scale};
}

std::vector<Piece> piecesOf(PackageResourceIconValue value) {
    // The pieces are added in the order of these lists, and later ones cover earlier ones. In the
    // third heap the bag therefore stands behind its coin and the second pile, but in front of the
    // first.
    switch (value) {
        case PackageResourceIconValue::I:
            return {symbol("coin", {0, 76}, 136)};
        case PackageResourceIconValue::II:
            return {symbol("coin", {0, 116}, 100), symbol("coin", {-46, 58}, 104), symbol("coin", {46, 56}, 104)};
        case PackageResourceIconValue::III:
            return {pile({0, 4}, 0.95F), symbol("bag", {0, 86}, 150), symbol("coin", {0, 69}, 70),
                    pile({0, -16}, 0.9F)};
        case PackageResourceIconValue::IV:
            return {pile({0, 4}, 1),       symbol("chest", {0, 90}, 158), pile({-58, -10}, 0.5F),
                    pile({62, -10}, 0.5F), symbol("ruby", {-62, 36}, 46), symbol("emerald", {64, 42}, 44)};
        case PackageResourceIconValue::V:
            return {symbol("crown", {0, 152}, 88), symbol("chest", {-46, 94}, 104),     symbol("bag", {48, 94}, 108),
                    symbol("coin", {48, 82}, 50),  {"store/heap", {0, 40}, {274, 132}}, symbol("diamond", {-4, 66}, 62),
                    symbol("ruby", {-64, 34}, 46), symbol("emerald", {60, 32}, 44)};
    }
    // Reached only by a number that is none of the five values; the treasure then stays empty.
    return {};
}

std::string factorsOf(const MultiplierWheel& wheel) {
    // There must be at least one slice, as minmax has no result for an empty range. Slices of 3, 2
    // and 5 give "2 TO 5".
    const auto [least, most] = std::ranges::minmax(wheel.Slices, {}, &Slice::Value);
    return numberText(least.Value) + " TO " + numberText(most.Value);
}

}  // namespace

void addTreasure(SceneObject& parent, PackageResourceIconValue value, Vec2 floor, float scale) {
    for (const Piece& piece : piecesOf(value)) {
        SvgValues values;
        if (*piece.role) values = {{"role", piece.role}, {"main", piece.color}};
        Skin::addImage(parent, piece.picture, floor + piece.at * scale, piece.size * scale, values).takesPointer =
            false;
    }
}

void addPrice(SceneObject& parent, std::string_view text, Vec2 at, float size) {
    TextStyle style = Skin::plain(size);
    style.outline = size / 9;
    style.outlineColor = {0.04F, 0.02F, 0.1F, 0.9F};
    Label& label = Skin::addText(parent, text, at, {size * 7, size * 1.4F}, style);
    // The text is measured before the token is placed, because its width decides where the token
    // goes. The text moves right to make room and the token goes to its left, which keeps the pair
    // about centred: at size 25 the token is 29 wide and the text moves by 17.4.
    const float width = label.textSize().x, token = size * 1.16F;
    label.object().place.position.x = at.x + token * 0.6F;
    Skin::addImage(parent, "store/token", {at.x - width / 2 - size * 0.15F, at.y + size * 0.04F},
                   {token, token * 1.03F});
}

void addFlag(SceneObject& parent, std::string_view text, Vec2 at, std::string_view color) {
    TextStyle style = Skin::plain(18);
    style.outline = 1.6F;
    style.outlineColor = Color::hex(0x2b0d05);
    // The width is estimated from the number of bytes, not measured: "FREE" gets 74 + 4 * 12.4 =
    // 123.6. Letters of more than one byte would make the flag too wide.
    SceneObject& flag =
        Skin::addObject(parent, std::string(text), at, {74 + 12.4F * static_cast<float>(text.size()), 48});
    addPicture(flag, "store/flag", {{"main", std::string(color)}}).takesPointer = false;
    Skin::addText(flag, text, {0, 4}, flag.place.size - Vec2{54, 16}, style);
}

long salePercentOf(const IAPPackage& package) {
    const bool hasCoins = amountOf(package.getBaseAward(), ResourcesKeys::CREDITS) > 0;
    // Rounded, not cut off: a factor of 1.15 is stored as slightly less, and cutting would show 14
    // percent instead of 15.
    return hasCoins ? std::lround((package.SaleMultiplier - 1) * 100) : 0;
}

void addExtras(SceneObject& parent, std::int64_t vipPoints, std::int64_t bingoBalls, bool hasWheel, Vec2 at) {
    struct Extra {
        const char* picture;
        SvgValues values;
        std::string text;
    };
    std::vector<Extra> extras;
    if (vipPoints > 0)
        extras.push_back({"symbol", {{"role", "ruby"}}, "+" + StringUtil::getPriceFormat(vipPoints) + " VIP"});
    if (bingoBalls > 0) {
        extras.push_back(
            {"bingo/ball", {{"name", "B"}, {"size", "48"}}, "+" + StringUtil::getCount(bingoBalls, "BALLS")});
    }
    // The line has room for two, and the wheel comes last: it is left out when there are both VIP
    // points and bingo balls.
    if (hasWheel && extras.size() < 2)
        extras.push_back({"symbol", {{"role", "wheel"}, {"main", "#f0a010"}}, "+1 SPIN"});
    for (std::size_t i = 0; i < extras.size(); i++) {
        // One extra stands in the middle with a larger icon and text; two stand to the left and
        // right of it.
        const float x = extras.size() == 1 ? 0 : i == 0 ? -50 : 52, icon = extras.size() == 1 ? 32 : 28;
        Label& text =
            Skin::addText(parent, extras[i].text, at + Vec2{x + icon / 2, 0}, {extras.size() == 1 ? 150.0F : 76, 24},
                          Skin::plain(extras.size() == 1 ? 17.5F : 14));
        // The icon is placed by the text's own width, not by that of its box, so that it stays
        // close to short texts. A text wider than the box counts as no wider than it. With one
        // extra and a centred text of 80, the text begins at -24 and the icon ends at -29.
        const float width = std::min(text.textSize().x, text.object().place.size.x);
        Skin::addImage(parent, extras[i].picture, at + Vec2{x - width / 2 - 5, 1}, {icon, icon}, extras[i].values);
    }
}

Label& addPurse(SceneObject& parent, Vec2 at) {
    SceneObject& purse = Skin::addImage(parent, "meter", at, {262, 54}, {{"main", "#5a1fb4"}}).object();
    purse.name = "Purse";
    Skin::addImage(purse, "store/token", {-119, 0}, {62, 64});
    Skin::addText(purse, "PLAY MONEY", {-26, 1}, {110, 24}, Skin::plain(13.5F, 0xe0c8ff, TextStyle::Align::Left));
    // The label starts empty and is returned so that the caller can fill in the amount.
    return Skin::addText(purse, "", {62, 1}, {102, 40}, Skin::golden(27, TextStyle::Align::Right));
}

Button& PackageTile::build(SceneObject& shelf, Vec2 at) const {
    SceneObject& tile = Skin::addObject(shelf, Package.KeyName, at, size);
    const bool isBest = Place.isBestDeal();
    // Added before the plate so that it shines from behind it. It reaches 45 beyond the tile on
    // each side, and without the last setting it would catch the pointer there.
    if (isBest) Skin::addImage(tile, "store/glow", {}, size + Vec2{90, 90}).takesPointer = false;
    Skin::addImage(tile, "store/tile", {0, -3}, size + Vec2{8, 14}, {{"main", COLORS[static_cast<std::size_t>(Icon)]}});
    SceneObject& window = Skin::addObject(tile, "Window", {0, 110}, {214, 204});
    window.add<ClipArea>();
    const bool hasCoins = holds(ResourcesKeys::CREDITS) > 0;
    if (hasCoins) {
        // The window is 204 high and ends at -102, so the floor lies 4 above its lower edge.
        addTreasure(window, Icon, {0, -98});
    } else {
        Skin::addImage(window, "offer/balls", {0, -16}, {196, 116}).takesPointer = false;
    }
    if (isBest) {
        Skin::addImage(tile, "store/frame", {}, size + Vec2{16, 16}).takesPointer = false;
        Skin::addLamps(tile, "store/lamps", {}, size + Vec2{16, 16});
    }
    addAmount(tile);
    // Without coins the bingo balls are already the large amount in addAmount(), so they aren't
    // named again as an extra.
    addExtras(tile, holds(ResourcesKeys::VIP_POINTS), hasCoins ? holds(ResourcesKeys::BINGO_BALLS) : 0,
              Package.MultiplierWheel.has_value(), {0, -105});
    addButton(tile);
    addFlags(tile);
    // The whole tile is the button that the caller gets. What addButton() draws is only a picture
    // with the price on it.
    return tile.add<Button>();
}

// All coins, and below them how they come together; or bingo balls alone.
void PackageTile::addAmount(SceneObject& tile) const {
    const auto total = Package.getTotalAward(), base = Package.getBaseAward(), tier = Package.getVIPAward();
    const auto credits = [](const IAPPackage::Award& award) { return amountOf(award, ResourcesKeys::CREDITS); };
    const bool hasCoins = credits(total) > 0;
    const std::int64_t amount = hasCoins ? credits(total) : holds(ResourcesKeys::BINGO_BALLS);
    Skin::addText(tile, StringUtil::getPriceFormat(amount), {0, -24}, {190, 44}, Skin::golden(33));
    std::string sum = !hasCoins                         ? StringUtil::getNoun(amount, "BINGO BALLS")
                      : credits(total) == credits(base) ? "COINS"
                                                        : StringUtil::getPriceFormat(credits(base));
    // With a base of 1000, a total of 1100 and a tier factor of 1.1, the large number is 1100 and
    // this line reads as the base, "+ 10%" and the tier's name. If the total is higher without a
    // tier's share, the base is shown as what the player would have got otherwise.
    if (credits(tier) > 0) {
        const auto share = std::lround((Package.CurrentVIPMultiplier - 1) * 100);
        sum += " + " + std::to_string(share) + "% " + Tier;
    } else if (credits(total) > credits(base)) {
        sum = "INSTEAD OF " + sum;
    }
    // Replaces all that was put together above, as the line has room for one message only.
    if (Package.MultiplierWheel) sum = "TIMES " + factorsOf(*Package.MultiplierWheel) + " ON THE WHEEL";
    Skin::addText(tile, sum, {0, -57}, {190, 20}, Skin::plain(13, 0xffd0e0));
}

// What the purse can't pay has a violet button.
void PackageTile::addButton(SceneObject& tile) const {
    SceneObject& button = Skin::addObject(tile, "Price", {0, -172}, {198, 70});
    addPicture(button, "button", {{"main", IsAffordable ? Skin::GREEN : "#5a3a9a"}});
    addPrice(button, priceText(Package.Cost) + " play", {0, 3}, 25);
}

void PackageTile::addFlags(SceneObject& tile) const {
    // A package that is both best and popular gets the colour of the best deal.
    if (Place.isBestDeal() || Place.isMostPopular())
        addFlag(tile, Place.Banner, {0, 220}, Place.isBestDeal() ? SALE : POPULAR);
    const long more = salePercentOf(Package);
    if (more > 0) addFlag(tile, std::to_string(more) + "% MORE", {0, 26}, SALE);
}

}  // namespace pyxa
