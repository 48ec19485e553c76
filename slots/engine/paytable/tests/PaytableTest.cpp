/*
 * Tests what a pay table reads out of rules and how the dialog shows it. Small machines are put
 * together from rule texts in Tables. For the pay table alone, printed() makes one line of text
 * that is compared whole, so a change in order, wilds, triggers or number of lines fails too. For
 * the dialog, a Game presents the real widget, whose labels are read and whose buttons are
 * clicked.
 */
#include <gmock/gmock.h>

#include "core/ui/tests/Game.h"
#include "engine/base/Format.h"
#include "slots/engine/paytable/PayTable.h"
#include "slots/engine/paytable/PaytableWidget.h"

namespace pyxa {
namespace {

struct Tables : StandardMathConfig {
    explicit Tables(std::string_view names) { addSymbols(names); }
    // Each call adds a game mode. Reels may be left out where only a PayTable is made, but the
    // dialog needs them to draw lines.
    const EvaluationContext& play(std::vector<const RuleSet*> rules, const SlotReelsSet* reels = nullptr) {
        return addContext({"", reels, std::move(rules)});
    }
};

std::string names(const std::vector<Symbol>& symbols) {
    std::string names;
    for (Symbol symbol : symbols) names += (names.empty() ? "" : "+") + symbol->Name;
    return names;
}

// "K 5:4 3:0.4, S* 3:2; wild Z; starts S; lines 5"
std::string printed(const PayTable& table) {
    std::string text;
    for (const PayTable::Entry& entry : table.Entries) {
        text += (text.empty() ? "" : ", ") + names(entry.Symbols) + (entry.IsAnywhere ? "*" : "");
        for (const PayTable::Pay& pay : entry.Pays) text += format(" {0}:{1}", {pay.Count, pay.Factor});
    }
    return text +
           format("; wild {0}; starts {1}; lines {2}", {names(table.Wilds), names(table.Triggers), table.Lines.size()});
}

TEST(PayTable, ReadsLikeTheMachineIsPlayed) {
    Tables video("Z K T S");
    const auto& videoGame =
        video.play({video.addRuleSet(createLines_5x3(5), video.rules("run with Z 5 3 \n K 4 0.4 \n T 2 -")),
                    video.addRuleSet({createField(5, 3)}, video.rules("ways 4 3 \n S 10 3")),
                    video.addRuleSet({createField(5, 3)}, video.rules("FREE 0 ways=3 S \n NUDGE 5e-324 any=3 S"))});
    // The first line of each rule text gives the counts: K pays 4 for five and 0.4 for three, and
    // "-" leaves T without a pay for three. FREE and NUDGE add no pay to S, yet it is named as
    // starting something.
    EXPECT_EQ(printed(PayTable(videoGame)), "S* 4:10 3:3, K 5:4 3:0.4, T 5:2; wild Z; starts S; lines 5");

    Tables classic("BL W2 W3 SEVEN BAR");
    classic.addGroup("W", "W2 W3");
    const auto& classicGame = classic.play({classic.addRuleSet(createLines_3x3(1), classic.rules(R"(
        WILD   50  all    W
        SEVEN  20  all    SEVEN W
        BAR    5   all    BAR W
        ANY    1   all    SEVEN BAR W
        1_WILD 2   any=1  W
    )"))});
    // Three wilds for 50 and a single one for 2 join in one entry, the higher count first. In the
    // other entries W only helps, so it isn't named there.
    EXPECT_EQ(printed(PayTable(classicGame)),
              "W2+W3 3:50 1:2, SEVEN 3:20, BAR 3:5, SEVEN+BAR 3:1; wild W2+W3; starts ; lines 1");

    // Three blanks win without any help, and oranges stand for nothing: they belong together.
    Tables orchard("BL W SEVEN BAR CHERRY O1 O2 O3");
    const auto& orchardGame = orchard.play(
        {orchard.addRuleSet(createLines_3x3(1), orchard.rules("SEVEN 9 all SEVEN W \n BAR 7 all BAR W \n "
                                                              "CHERRY 6 all CHERRY W \n BL 1 all BL")),
         orchard.addRuleSet(createLines_3x3(1), orchard.rules("ALL 50 all O1 O2 O3 \n TWO 5 any=2 O1 O2 \n "
                                                              "PAIR 5 any=2 O2 O3"))});
    EXPECT_EQ(printed(PayTable(orchardGame)),
              "O1+O2+O3 3:50, SEVEN 3:9, BAR 3:7, CHERRY 3:6, O1+O2 2:5, O2+O3 2:5, BL 3:1; wild W; starts ; lines 1");

    Tables tower("W SEVEN SEVEN_R SACK BAR2 BAR2_R BAR BAR_R");  // some come with a rope, too
    const auto& towerGame = tower.play({tower.addRuleSet(
        createLines_3x3(1), tower.rules("W 9 all W \n SEVEN 7 all SEVEN SEVEN_R \n SACK 5 all SACK W \n "
                                        "BAR2 3 all BAR2 BAR2_R W \n BAR 2 all BAR BAR_R W"))});
    // SEVEN and SEVEN_R share a rule without W, and neither is taken for a wild.
    EXPECT_EQ(printed(PayTable(towerGame)),
              "W 3:9, SEVEN+SEVEN_R 3:7, SACK 3:5, BAR2+BAR2_R 3:3, BAR+BAR_R 3:2; wild W; starts ; lines 1");

    Tables kitchen("W GUEST SEVEN BAR BELL");
    const auto& kitchenGame = kitchen.play({kitchen.addRuleSet(
        createLines_3x3(1),
        kitchen.rules("W 9 all W \n SEVEN 5 all SEVEN W GUEST \n BELL 3 all BELL W GUEST \n BAR 2 all BAR W GUEST"))});
    // GUEST helps SEVEN, BELL and BAR just as W does, but is named neither among the paid symbols
    // nor among the wilds.
    EXPECT_EQ(printed(PayTable(kitchenGame)), "W 3:9, SEVEN 3:5, BELL 3:3, BAR 3:2; wild W; starts ; lines 1");

    Tables multipliers("BL X2 X3");
    const auto& oneRule =
        multipliers.play({multipliers.addRuleSet(createLines_3x3(1), multipliers.rules("LINE 1 all X2 X3"))});
    // With a single rule there is nothing else that X2 and X3 could stand for, so they are what
    // pays and not wilds.
    EXPECT_EQ(printed(PayTable(oneRule)), "X2+X3 3:1; wild ; starts ; lines 1");

    Tables adding("BL W=10 SEVEN");
    auto addingRules = adding.addRuleSet(createLines_3x3(1), adding.rules("W 2 all W \n SEVEN 3 all SEVEN W"));
    // Factors are added here: three W of 10 make 30, and 30 times the pay of 2 is 60. play() can't
    // ask for that, so the context is added directly.
    adding.addContext({"", nullptr, {addingRules}, Evaluator::Additive});
    EXPECT_EQ(printed(PayTable(adding.context(0))), "W 3:60, SEVEN 3:3; wild W; starts ; lines 1");

    Tables vault("GOLD BAR");  // gold pays most on the middle line
    const auto& vaultGame = vault.play({vault.addRuleSet(createLines_3x3(1), vault.rules("MIDDLE 9 all GOLD")),
                                        vault.addRuleSet(createLines_3x3(5), vault.rules("GOLD 4 all GOLD")),
                                        vault.addRuleSet(createLines_3x3(5), vault.rules("BAR 2 all BAR"))});
    // Two pays for the same count stay two entries, and the middle line isn't counted on top of
    // the five. The card of whole lines takes the 4, which any of the lines pays.
    EXPECT_EQ(printed(PayTable(vaultGame)), "GOLD 3:9, GOLD 3:4, BAR 3:2; wild ; starts ; lines 5");
    EXPECT_EQ(PayTable(vaultGame).wholeLines().at("GOLD"), "4");

    Tables colorful("BL RED BLUE");
    colorful.play({colorful.addRuleSet(createLines_3x3(1), colorful.rules("RED 5 all RED"))});
    auto otherSpins = colorful.addRuleSet(createLines_3x3(1), colorful.rules("RED 2 all RED \n BLUE 9 all BLUE"));
    colorful.play({otherSpins});
    // Made from the whole mathematics, not from one mode: RED keeps the 5 of the first mode, and
    // only BLUE is taken from the second.
    EXPECT_EQ(printed(PayTable(colorful)), "BLUE 3:9, RED 3:5; wild ; starts ; lines 1");
}

TEST(Paytable, TurnsItsPagesAndNamesWhatIsPaid) {
    Tables machine("Z K T");
    machine.play({machine.addRuleSet(createLines_5x3(9), machine.rules("run with Z 5 \n K 2.5 \n T 0.12"))},
                 machine.addReels("", "0 | K T Z"));
    Game game;
    registerPaytable(game.prefabs);
    const auto shown = game.ui.presentWidget("Paytable", WidgetDisplayOptions::Additive,
                                             PaytableWidgetData{.Bet = 50, .Math = &machine, .Title = "TOY"});
    auto& paytable = dynamic_cast<PaytableWidget&>(*shown);
    // Both pays fit on one page. Nine lines are more than the five that could share a page with
    // the wild, so they get their own.
    ASSERT_EQ(paytable.Pages.size(), 3);  // pays, the wild, the lines
    ASSERT_EQ(paytable.Payouts.size(), 2);
    // 2.5 times the bet of 50, and below 0.12 times 50.
    EXPECT_EQ(paytable.Payouts[0].TextComponent->text(), "125");
    EXPECT_EQ(paytable.Payouts[1].TextComponent->text(), "6");
    paytable.updateBet(7);
    EXPECT_EQ(paytable.Payouts[0].TextComponent->text(), "18");  // 17.5 coins
    // This alone leaves the labels as they are; the amounts change with the next updateBet.
    paytable.CutsWins = true;
    paytable.updateBet(7);
    EXPECT_EQ(paytable.Payouts[0].TextComponent->text(), "17");

    game.run.frames(1);
    EXPECT_FALSE(paytable.PrevPageButton->object().active());
    game.run.click(paytable.NextPageButton->object());
    EXPECT_TRUE(paytable.Pages[1]->active() && !paytable.Pages[0]->active());
    EXPECT_TRUE(paytable.PrevPageButton->object().active());
    game.run.click(paytable.NextPageButton->object());
    EXPECT_FALSE(paytable.NextPageButton->object().active());
    game.run.click(paytable.CloseButton->object());
    // Gives the dialog time to go; after that the handle to it is empty.
    game.run.frames(40);
    EXPECT_FALSE(shown);
}

struct PaytableTexts : testing::Test {
    Game game;
    PaytableTexts() { registerPaytable(game.prefabs); }
    // Gathers the labels of hidden pages too, as only the first page is active. Each text ends
    // with a newline, so a test can tell a whole label from words within a longer one. Only the
    // dialog just shown is read, so a test may call this twice.
    std::string of(const PaytableWidgetData& machine) {
        const auto shown = game.ui.presentWidget("Paytable", WidgetDisplayOptions::Additive, machine);
        std::string texts;
        for (const Label* each : shown->object().getAllBelow<Label>(true)) texts += each->text() + "\n";
        return texts;
    }
};

TEST_F(PaytableTexts, PromiseNothingForWhatDrumsShowBeyondTheirBlanks) {
    Tables machine("GOLD BLANK");
    machine.play({machine.addRuleSet({createField(1, 3)}, machine.rules("GOLD 2 any=1 GOLD"))},
                 machine.addReels("", "0 | GOLD BLANK"));
    // The newline matters: the sentence about triggers has "anywhere" in it as well, but goes on
    // after it.
    EXPECT_THAT(of({.Math = &machine}), testing::HasSubstr("anywhere\n"));
    EXPECT_THAT(of({.Math = &machine, .HasDrums = true}), testing::HasSubstr("near the middle\n"));
}

TEST_F(PaytableTexts, ExplainWaysWhereThereAreNoLines) {
    Tables machine("A B");
    machine.play({machine.addRuleSet({createField(5, 3)}, machine.rules("ways 5 3 \n A 2 1 \n B 1 0.5"))},
                 machine.addReels("", "0 | A B"));
    // The machine brings no rules and has no lines, so this sentence is made from its mathematics.
    // It stands on the second page, which isn't active.
    EXPECT_THAT(of({.Math = &machine}), testing::HasSubstr("on one reel after another, from the first on"));
}

}  // namespace
}  // namespace pyxa
