/*
 * Plays short games on a toy machine and checks how free spins are won, how many follow, what they
 * pay and how they mix with other features. Most tests name the windows of a game in order, the
 * paid spin first, and compare the win of each spin, so the length of the list also tells how many
 * free spins there were. Tests that depend on chance play many games and allow for some deviation.
 * The last two check respins that hold symbols, before free spins and during them.
 */
#include "slots/engine/parts/FreeSpinsRule.h"

#include "slots/engine/parts/tests/PartsTest.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using Wins = std::vector<double>;

TEST(FreeSpins, AreWonCountedAndPaidAsTheirNumbersSay) {
    struct {
        std::string_view what;
        FreeSpins part;
        std::string_view symbols;
        // One number for each spin, beginning with the paid one. The toy pays 3 for AAA and 1 for
        // BBB, so "doubled" expects 6 and 2. With Count 2, winning again in the second free spin
        // makes 1 + 2 + 2 = 5 spins. In the streak case wins are paid 2 and then 5 times, a loss
        // starts again at 2, and only the two losses use up the count.
        Wins wins;
    } const cases[] = {
        {"none are won", {.When = "any=3 S", .Count = "2"}, "AAA", {3}},
        {"paid like any spin", {.When = "any=3 S", .Count = "2"}, "SSS XXX AAA", {0, 0, 3}},
        {"won again", {.When = "any=3 S", .Count = "2"}, "SSS XXX SSS", {0, 0, 0, 0, 0}},
        {"fewer the next time", {.When = "any=3 S", .Count = "2", .More = "1"}, "SSS XXX SSS", {0, 0, 0, 0}},
        {"never again", {.When = "any=3 S", .Count = "2", .More = "none"}, "SSS SSS AAA", {0, 0, 3}},
        {"by the symbols", {.When = "any>=2 S", .Count = "2:1 3:3"}, "SXS", {0, 0}},
        {"by more symbols", {.When = "any>=2 S", .Count = "2:1 3:3"}, "SSS", {0, 0, 0, 0}},
        {"only then again", {.When = "any>=2 S", .Count = "1", .More = "3:1"}, "SXS SXS", {0, 0}},
        {"doubled", {.When = "any=3 S", .Count = "2", .Times = 2}, "SSS AAA BBB", {0, 6, 2}},
        {"as drawn", {.When = "any=3 S", .Count = "2", .TimesDrawn = "1:0 5:1"}, "SSS AAA BBB", {0, 15, 5}},
        {"rising", {.When = "any=3 S", .Count = "3", .TimesRising = "1 2"}, "SSS AAA AAA AAA", {0, 3, 6, 6}},
        {"for wins in a row, which cost none",
         {.When = "any=3 S", .Count = "2", .TimesRising = "2 5", .AreForStreaks = true},
         "SSS AAA AAA AAA XXX AAA XXX",
         {0, 6, 15, 15, 0, 6, 0}},
        {"on other reels", {.When = "any=3 S", .Count = "2", .Reels = "free"}, "SSS", {0, 1, 1}},
        {"on reels in turn",
         {.When = "any=3 S", .Count = "3", .Reels = "free base", .AreInTurn = true},
         "SSS",
         {0, 1, 0, 1}},
        {"on drawn reels", {.When = "any=3 S", .Count = "2", .Reels = "base:0 free:1"}, "SSS", {0, 1, 1}},
    };
    for (const auto& test : cases) {
        // The strips named free hold nothing but B, so each spin on them pays 1 and tells which
        // reels were used.
        const auto machine = toyWith(test.part, [](ToyMachine& m) { m.reels("free", "0 | B \n 0 | B \n 0 | B"); });
        // The second game must be like the first, which shows that no count or factor is left
        // over.
        for (int game = 0; game < 2; game++) EXPECT_EQ(play(*machine, test.symbols), test.wins) << test.what;
        EXPECT_EQ(machine->bonusGames(), test.wins.size() > 1 ? "free_games" : "base_game");
    }
}

TEST(FreeSpins, MayShareTheReelsThatTheFirstOneDraws) {
    const FreeSpins part{.When = "any=3 S", .Count = "4", .More = "none", .Reels = "base free", .ShareReels = true};
    const auto machine = toyWith(part, [](ToyMachine& m) { m.reels("free", "0 | B \n 0 | B \n 0 | B"); });
    int onFree = 0;
    for (int game = 0; game < 400; game++) {
        const Wins wins = play(*machine, "SSS");
        // Four free spins all use the same reels: a mixture of zeros and ones would mean that each
        // had drawn its own.
        EXPECT_THAT(wins, testing::AnyOf(Wins{0, 0, 0, 0, 0}, Wins{0, 1, 1, 1, 1}));
        onFree += wins.back() > 0;
    }
    // Two reel sets with equal chances give 200 of 400, with a deviation of sqrt(400 * 0.5 * 0.5)
    // = 10, so 50 is five times that.
    EXPECT_NEAR(onFree, 200, 50);
}

TEST(FreeSpins, AreWonByChanceInPaidSpinsAlone) {
    const auto machine = toyWith(FreeSpins{.Chance = 0.25, .Count = "2", .More = "none"});
    int won = 0;
    for (int game = 0; game < 4000; game++) {
        const std::size_t spins = machine->play(1).size();
        // One paid spin, or that and two free ones. Any other length would mean that free spins
        // had won more of them.
        EXPECT_TRUE(spins == 1 || spins == 3);
        won += spins == 3;
    }
    EXPECT_NEAR(won, 1000, 140);  // five times its deviation
    for (const auto& [text, spins] : {std::pair("always", 3U), std::pair("never", 1U)}) {
        // The forced outcome has to last for all 40 games, not just for the next one.
        machine->part("FreeSpins").force(text);
        for (int game = 0; game < 40; game++) EXPECT_EQ(machine->play(1).size(), spins) << text;
    }
}

// Symbols that win nothing where they land must neither be greeted nor hold a reel back.
TEST(FreeSpins, NobodyHopesForMoreOfThemWhereThereAreNone) {
    for (const bool isWonAgain : {true, false}) {
        const auto machine = toyWith(FreeSpins{.When = "any=3 S", .Count = "1", .More = isWonAgain ? "same" : "none"});
        play(*machine, "SSS SSS");
        // The same trigger answers differently for the paid and the free spin: in the free one its
        // symbols count only if More lets them win.
        const Trigger& trigger = machine->part<FreeSpinsRule>("FreeSpins").When;
        const Spin &paid = *machine->game()[0], &free = *machine->game()[1];
        EXPECT_TRUE(trigger.isGreeted(paid, 2));
        EXPECT_EQ(trigger.isGreeted(free, 2), isWonAgain);
    }
}

TEST(FreeSpins, SymbolsThatOnlyWinMoreOfThemAreNotGreetedBefore) {
    const auto machine = toyWith(FreeSpins{.When = "any>=2 S", .Count = "none", .More = "2:1"});
    auto& spins = machine->part<FreeSpinsRule>("FreeSpins");
    Spin wheel;
    // With Count "none" no symbols can win the first free spin, so one is awarded by hand before
    // the game. Without it there would be no second spin to ask about.
    spins.award(wheel, 1);
    play(*machine, "SSX SSX");
    EXPECT_FALSE(spins.When.isGreeted(*machine->game()[0], 1));
    EXPECT_TRUE(spins.When.isGreeted(*machine->game()[1], 1));
}

TEST(FreeSpins, FewerSymbolsAreGreetedWhereTheyAreEnough) {
    const auto machine = toyWith(FreeSpins{.When = "any>=2 S", .Count = "3:1", .More = "2:1 3:1"});
    play(*machine, "SSS XSS");
    // Free spins go by More, where two S are enough, and paid ones by Count, which begins at
    // three. So the same window XSS is greeted in the first case and not in the second.
    const Trigger& trigger = machine->part<FreeSpinsRule>("FreeSpins").When;
    EXPECT_TRUE(trigger.isGreeted(*machine->game()[1], 2));
    play(*machine, "XSS");
    EXPECT_FALSE(trigger.isGreeted(*machine->game()[0], 2));
}

TEST(FreeSpins, EachLineWinsItsOwn) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("X S");
        m.reels("0 | X X X S S X \n 0 | = 1 \n 0 | = 1");
        m.lines(3, "XXX 0 all X");
        m.add(FreeSpins{.When = "any>=2 S on lines", .Count = "2:1 3:4", .More = "none", .ForEachLine = true});
    });
    // Stops {3, 3, 3} put three S on two lines, which win 4 + 4 spins. {3, 3, 0} leaves two S on
    // each of them, so 1 + 1. In {3, 2, 0} the second reel is shifted by one, and a single line
    // still has two.
    const std::pair<std::vector<int>, std::size_t> cases[] = {{{3, 3, 3}, 8}, {{3, 3, 0}, 2}, {{3, 2, 0}, 1}};
    for (const auto& [stops, won] : cases) {
        machine->force({stops});
        EXPECT_EQ(machine->play(1).size(), 1 + won);
    }
}

// Whichever stands first in the machine's file: spins that are interrupted by others are as many as were won.
TEST(FreeSpins, OfOneKindGoOnAfterThoseOfAnother) {
    const FreeSpins red{.Name = "Red", .When = "any=3 A", .Count = "2"};
    const FreeSpins blue{.Name = "Blue", .When = "any=3 B", .Count = "2"};
    for (const bool isRedFirst : {true, false}) {
        const auto machine = toyWith(isRedFirst ? blue : red, [&](ToyMachine& m) { m.add(isRedFirst ? red : blue); });
        // In the last case the first red spin wins two blue ones, and the first of these wins two
        // more red ones. The blue ones are finished first, then come the red one that was left and
        // the two new ones: three in a row.
        const std::pair<std::string_view, std::string> cases[] = {
            {"AAA BBB", "- Red Blue Blue Red"},
            {"AAA XXX BBB", "- Red Red Blue Blue"},
            {"BBB AAA", "- Blue Red Red Blue"},
            {"AAA BBB AAA", "- Red Blue Blue Red Red Red"},
        };
        for (const auto& [symbols, expected] : cases) {
            play(*machine, symbols);
            std::string modes = "-";
            // The paid spin is left out, and the dash stands in its place.
            for (const auto& spin : machine->game().subspan(1))
                modes += " " + machine->Tables.context(spin->mode()).Name;
            EXPECT_EQ(modes, expected) << symbols << (isRedFirst ? ", red first" : ", blue first");
        }
    }
}

TEST(FreeSpins, AreDrawnAndMultipliedByWhatWonThem) {
    // Two S multiply by 1 and three by 5, so the same AAA pays 3 or 15. The four zeros and wins
    // after the paid spin are the number that Drawn gives.
    const FreeSpins part{.When = "any>=2 S", .Drawn = "4", .More = "none", .TimesFor = "2:1 3:5"};
    const auto machine = toyWith(part);
    EXPECT_THAT(play(*machine, "SSX AAA"), ElementsAre(0, 3, 0, 0, 0));
    EXPECT_THAT(play(*machine, "SSS AAA"), ElementsAre(0, 15, 0, 0, 0));
}

TEST(FreeSpins, OfLosersNeverFollowAWin) {
    // A chance of 1 leaves nothing to luck: only the win itself can keep the spins away.
    const auto machine = toyWith(FreeSpins{.Chance = 1, .AreForLosers = true, .Count = "2"});
    EXPECT_THAT(play(*machine, "AAA"), ElementsAre(3));
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(0, 0, 0));
}

// What holds reels is over before they begin, and nothing comes after them.
TEST(HeldRespins, GiveWayToTheFreeSpinsThatTheyWin) {
    const auto machine =
        toyWith(HeldRespins{.Symbols = "W"}, [](ToyMachine& m) { m.add(FreeSpins{.When = "any=2 S", .Count = "2"}); });
    play(*machine, "WXX WSS");
    std::string modes;
    // The paid spin has a mode without a name, so the text begins with a slash.
    for (const auto& spin : machine->game()) modes += machine->Tables.context(spin->mode()).Name + "/";
    EXPECT_EQ(modes, "/HeldRespins/FreeSpins/FreeSpins/");
}

TEST(HeldRespins, MayStayUntilTheLastFreeSpin) {
    const auto machine = toyWith(HeldRespins{.Symbols = "W S", .In = "FreeSpins"}, [](ToyMachine& m) {
        m.add(FreeSpins{.When = "any=1 S", .Count = "3", .More = "none"});
    });
    play(*machine, "XSX WAA AXA AAA");
    std::string shown;
    // The S of the paid spin is already held when the free spins begin, and the W joins it in the
    // first one. Both then cover what the later windows would show there.
    for (const auto& spin : machine->game()) shown += middleRow(*spin) + " ";
    EXPECT_EQ(shown, "XSX WSA WSA WSA ");
    // A new game must begin with nothing held.
    play(*machine, "XXX");
    EXPECT_EQ(middleRow(*machine->game().front()), "XXX");
}

}  // namespace
}  // namespace pyxa
