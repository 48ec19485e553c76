#include "game/store/Till.h"

#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/Pictures.h"
#include "game/store/PackageTile.h"
#include "game/store/StoreModel.h"
#include "game/ui/WidgetName.h"

namespace Kelvra::Pyxa {
namespace {

constexpr float right = 148;  // of the panel: what is bought stands on the left

void buildTill(SceneObject& dialog) {
    auto& till = dialog.add<TillWidget>();
    SceneObject& panel = Skin::addPanel(till, "THE TILL", {800, 470});
    till.CancelButton = Skin::addButton(panel, "CANCEL", {right - 122, -112}, {226, 84}, Skin::RED);
    till.BuyButton = Skin::addButton(panel, "BUY", {right + 122, -112}, {226, 84});
    TextStyle note = Skin::plain(16);
    note.color = Color::hex(0xe0c8ff);
    Skin::addText(panel, "PLAY MONEY COMES FROM THE CASINO. NO REAL MONEY IS EVER TAKEN.", {0, -184}, {700, 24}, note);
}

std::string goodsOf(const IAPPackage& package) {
    const auto award = package.getTotalAward();
    const std::int64_t* credits = award.find(ResourcesKeys::CREDITS);
    return credits ? StringUtil::GetPriceFormat(*credits) + " COINS" : "A SPIN OF THE SUPER WHEEL";
}

}  // namespace

void TillController::onCreated() {
    SceneObject& panel = *widget().Content;
    const IAPPackage& package = widgetData().Package;
    const std::int64_t left = widgetData().Purse - package.Cost;
    if (package.getBaseAward().find(ResourcesKeys::CREDITS)) {
        addTreasure(panel, PackageResourceIconValue::III, {-222, -92}, 0.96F);
    } else {
        Skin::addImage(panel, "symbol", {-222, 10}, {190, 190}, {{"role", "wheel"}, {"main", "#f0a010"}});
    }
    Skin::addText(panel, goodsOf(package), {right, 140}, {440, 50}, Skin::golden(34));
    addLine("PRICE", package.Cost, 88);
    addLine("YOU HAVE", widgetData().Purse, 40);
    if (left >= 0) addLine("YOU KEEP", left, -8);
    if (left < 0) {
        TextStyle style = Skin::plain(19);
        style.width = 430;
        Skin::addText(panel, "Each day you come brings 5.00 more.", {right, -18}, {430, 50}, style);
        widget().BuyButton->Hide();
        widget().CancelButton->SetTitle("OK");
        widget().CancelButton->object().place.position.x = right;
    }
    widget().BuyButton->OnClick.add<&TillController::buy>(*this);
    widget().CancelButton->OnClick.add<&TillController::cancel>(*this);
    widget().CancelButton->object().getOrAdd<Button>().answersEscape = true;
}

void TillController::addLine(std::string_view title, std::int64_t cents, float y) {
    SceneObject& line = Skin::addImage(*widget().Content, "world/pill", {right, y}, {430, 44}).object();
    TextStyle style = Skin::plain(18);
    style.align = TextStyle::Align::Left;
    style.color = Color::hex(0xe0c8ff);
    Skin::addText(line, title, {-84, 1}, {210, 30}, style);
    addPrice(line, priceText(cents), {130, 1}, 24);
}

void registerTill(WidgetPrefabs& widgets) {
    widgets.add<TillController>(enumName(WidgetName::DialogTill), buildTill);
}

}  // namespace Kelvra::Pyxa
