/*
 * Shows the player what a purchase has brought: a large picture of the goods, a ribbon, and a row
 * of prizes with their amounts. The builder makes the parts that are the same for all purchases,
 * and the controller adds the rest from the amounts in its data. Amounts of zero leave no gap,
 * because the row is laid out after they are removed. The same dialog also tells of a purchase
 * from before the game was last closed, with other words.
 */
#include "game/store/TransactionComplete.h"

#include "app/api/records/Progression.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "engine/ui/ParticlesView.h"
#include "game/store/PackageTile.h"
#include "game/ui/Ground.h"
#include "game/ui/WidgetName.h"

namespace pyxa {
namespace {

void buildComplete(SceneObject& dialog) {
    auto& complete = dialog.add<TransactionCompleteWidget>();
    Skin::addShroud(dialog, 0.6F);
    Skin::addImage(addGround(dialog), "world/rays", {}, {1280, 720});
    // Added before the content, so that COLLECT lies above it and gets its own clicks.
    complete.ShroudButton = Skin::addTapArea(dialog);
    SceneObject& content = Skin::addObject(dialog, "Content", {}, {1280, 720});
    complete.Content = content;
    // An empty place for the picture, which the controller chooses once it knows the amounts.
    complete.Goods = Skin::addObject(content, "Goods", {0, 20}, {});
    addParticles(Skin::addObject(content, "Confetti", {0, 120}, {}), "confetti");
    complete.CollectButton = Skin::addButton(content, "COLLECT", {0, -284}, {330, 98});
    // Escape collects, so the dialog can be left without the pointer.
    complete.CollectButton->object().getOrAdd<Button>().answersEscape = true;
}

}  // namespace

void TransactionCompleteWidgetController::onCreated() {
    const TransactionCompleteWidgetData& bought = widgetData();
    SceneObject& content = *widget().Content;
    // Coins decide the picture, even if balls come with them; the row below names both.
    if (bought.CreditsAdded > 0) {
        addTreasure(*widget().Goods, PackageResourceIconValue::V, {}, 1.5F);
    } else {
        Skin::addImage(*widget().Goods, "offer/balls", {0, 130}, {412, 244});
    }
    SceneObject& ribbon = Skin::addImage(content, "ribbon", {0, -28}, {628, 113}, {{"main", "#d3124a"}}).object();
    Skin::addText(ribbon, bought.IsFormer ? "YOUR LAST PURCHASE" : "IT'S YOURS!", {0, 11}, {450, 70}, Skin::golden(46));

    struct Prize {
        const char* picture;
        SvgValues look;
        const char *color, *title;
        std::int64_t amount;
    };
    // The order here is the order on screen, from left to right. Balls count as 0 for players
    // without bingo, which takes them out in the next step.
    std::vector<Prize> prizes{
        {"symbol", {{"role", "coin"}, {"main", "#f6a010"}}, "#7a20f0", "COINS", bought.CreditsAdded},
        {"symbol", {{"role", "ruby"}}, "#d81068", "VIP POINTS", bought.VIPPointsAdded},
        {"bingo/ball",
         {{"name", "7"}, {"size", "40"}},
         "#08986a",
         "BINGO BALLS",
         _benefits->BingoGame ? bought.BingoBallsPointsAdded : 0}};
    // Must come before the layout, which centres the row by the number of prizes left.
    std::erase_if(prizes, [](const Prize& prize) { return prize.amount <= 0; });
    for (std::size_t i = 0; i < prizes.size(); i++) {
        // Centres the row at steps of 304: three prizes stand at -304, 0 and 304, two at -152 and
        // 152, and one at 0. An empty list never gets here, so size() - 1 can't wrap around.
        const float x = 304 * (static_cast<float>(i) - static_cast<float>(prizes.size() - 1) / 2);
        SceneObject& prize =
            Skin::addImage(content, "world/prize", {x, -156}, {286, 100}, {{"main", prizes[i].color}}).object();
        Skin::addImage(prize, prizes[i].picture, {-92, 3}, {74, 74}, prizes[i].look);
        Skin::addText(prize, "+" + StringUtil::getPriceFormat(prizes[i].amount), {36, 14}, {180, 40}, Skin::golden(28));
        Skin::addText(prize, StringUtil::getNoun(prizes[i].amount, prizes[i].title), {36, -18}, {180, 24},
                      Skin::plain(14.5F));
    }
    if (bought.IsFormer) widget().CollectButton->setTitle("GREAT");
    widget().CollectButton->OnClick.add<&TransactionCompleteWidgetController::close>(*this);
    widget().ShroudButton->OnClick.add<&TransactionCompleteWidgetController::closeUnlessNew>(*this);
}

void registerTransactionComplete(WidgetPrefabs& widgets) {
    widgets.add<TransactionCompleteWidgetController>(enumName(WidgetName::DialogTransactionComplete), buildComplete);
}

}  // namespace pyxa
