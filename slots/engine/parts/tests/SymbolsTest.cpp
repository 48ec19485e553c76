/*
 * Puts one part at a time, sometimes with free spins beside it, into a small machine, forces the
 * symbols or stops of a spin and compares the total factor with a win worked out by hand. On most
 * of these machines AAA pays 3 and BBB pays 1, and W stands for either, which is the base of the
 * products below. Parts that draw something are forced by name where the result must be certain,
 * or played often enough to see each result.
 */
#include "slots/engine/parts/SpreadingWildsRule.h"
#include "slots/engine/parts/tests/PartsTest.h"

// Parts that change symbols, or what symbols make of a win.
namespace pyxa {
namespace {

using testing::ElementsAre;

// Three rows. W stands above, on and below the middle line, or two of them lie together.
void tallReels(ToyMachine& m) {
    // With the middle row at stop 3, W is on the middle line. At stop 2 it is one row below it, at
    // stop 4 one above, and at stop 1 it is out of sight. These are the constants below.
    m.symbols("A W X");
    m.reels("0 | A A A W A A W W A A \n 0 | = 1 \n 0 | = 1");
    m.lines(5, "WWW 100 all W \n AAA 1 all A W");
}
constexpr int none = 1, below = 2, middle = 3, above = 4;

TEST(SpreadingWilds, PayAsIfTheyFilledTheirReels) {
    // Each of the five lines pays 1, or 100 if it is all wild. Where the second reel spreads
    // between two W on the middle line, that line alone pays 100: 4 + 100. Where the outer reels
    // spread around a W in the middle, three lines pass through it: 2 + 300. A single W doesn't
    // fill three rows, so IsWholeOnly leaves 5.
    struct {
        SpreadingWilds part;
        std::vector<int> stops;
        double win;  // one bet for each of five lines, 100 where it is all wild
        std::string spread;
    } const cases[] = {
        {{.Wild = "W", .Reels = "2"}, {none, none, none}, 5, "---"},
        {{.Wild = "W", .Reels = "2"}, {middle, above, middle}, 4 + 100, "-x-"},
        {{.Wild = "W", .Reels = "1 3"}, {above, middle, below}, 2 + 300, "x-x"},
        {{.Wild = "W", .Reels = "1 2 3"}, {above, below, middle}, 500, "xxx"},
        {{.Wild = "W", .Reels = "1 2 3", .IsWholeOnly = true}, {above, below, middle}, 5, "---"},
        {{.Wild = "W", .Reels = "1 2 3", .In = "FreeSpins"}, {above, below, middle}, 5, "---"},
    };
    for (const auto& test : cases) {
        const auto machine = toy([&](ToyMachine& m) {
            tallReels(m);
            // The strips have no X, so this is never won. It is there because one case limits the
            // part to the mode FreeSpins.
            m.add(FreeSpins{.When = "any=3 X", .Count = "1"});
            m.add(test.part);
        });
        machine->force({test.stops});
        const Spin& spin = *machine->play(1).front();
        EXPECT_EQ(spin.totalFactor(), test.win) << testing::PrintToString(test.stops);
        const auto& rule = machine->part<SpreadingWildsRule>("SpreadingWilds");
        std::string spread = "---";
        // The part is told its reels from 1, but the rule holds them from 0, so they can index the
        // string.
        for (std::size_t reel : rule.Reels) spread[reel] = rule.spreads(spin, reel) ? 'x' : '-';
        EXPECT_EQ(spread, test.spread);
        EXPECT_FALSE(spin.Reels[1].hasOwnSymbols()) << "the strip stays as it is";
    }
}

TEST(HeldWilds, GrowWhileFreeSpinsArePlayed) {
    struct {
        HeldWilds part;
        std::string_view shown;
        std::vector<double> wins;  // of the free spins
    } const cases[] = {
        {{.Cells = "- 31 21"}, "SXX AAX SXX AAX ASX AXX", {0, 0, 0, 3, 0, 3}},
        {{.Cells = "31 21"}, "SSX AXX XXX AXX XXX XXX", {0, 3, 0, 3, 0, 0}},
        {{}, "SAA XAA XAS AAX SAX BBX", {0, 3, 0, 3, 3, 1}},
        {{.PerReel = 2}, "SAA XAA SAA XAA XAX XAA", {0, 0, 0, 3, 0, 3}},
        {{.PerReel = 2, .AreAtOnce = true}, "SAA XAA SAA XAA XAX XAA", {0, 0, 3, 3, 0, 3}},
    };
    // Symbols collected in one game must not reach the next. With "- 31 21" the first S brings
    // nothing, the second a wild on reel three and the third one on reel two, each from the
    // following spin on: AAX pays 0 at first and 3 later. With PerReel = 2 a reel needs two S, and
    // AreAtOnce lets the wild count in the very spin that completes it.
    for (const auto& test : cases) {
        HeldWilds part = test.part;
        part.Wild = "W";
        part.Symbols = "S";
        const auto machine =
            toyWith(part, [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 C", .Count = "6", .More = "none"}); });
        // The second round repeats the same rows. A wild left from the first would make its early
        // free spins pay too much.
        for (int game = 0; game < 2; game++) {
            std::vector<double> wins = play(*machine, "CCC " + std::string(test.shown));
            EXPECT_EQ(wins.front(), 0) << "nothing is left of the game before";
            // The first win belongs to the game that started the free spins, not to them.
            wins.erase(wins.begin());
            EXPECT_EQ(wins, test.wins) << test.shown;
        }
    }
}

TEST(HeldWilds, MayStayForSoManyGames) {
    const auto machine = toyWith(HeldWilds{.Wild = "W", .Symbols = "S", .PerReel = 2, .Games = 2});
    const auto win = [&](std::string_view shown) { return play(*machine, shown).front(); };
    // Two S on the first reel make it wild for two games, so XAA pays 3 twice as WAA. After that a
    // single S is again only half of what is needed.
    EXPECT_EQ(win("SAA"), 0);
    EXPECT_EQ(win("SAA"), 0);
    EXPECT_TRUE(machine->isBetLocked());
    const std::string kept = machine->kept(true);
    EXPECT_EQ(win("XAA"), 3);
    EXPECT_EQ(win("XAA"), 3);
    EXPECT_FALSE(machine->isBetLocked());
    EXPECT_EQ(win("SAA"), 0) << "the next count begins with the first one";
    EXPECT_EQ(win("XAA"), 0);
    machine->restore(kept, true);
    EXPECT_EQ(win("XAA"), 3) << "they are paid for";
    // Broken numbers are brought into range. The first reel gets no wild games, so XAA pays
    // nothing; the 99 of the third is cut to the two games allowed, so it is wild for AAX and free
    // afterwards.
    machine->restore(R"({"HeldWildsCounts":[7,-1,0],"HeldWildsGames":[0,0,99,4]})", true);
    EXPECT_EQ(win("XAA"), 0);
    EXPECT_EQ(win("AAX"), 3);
    EXPECT_FALSE(machine->isBetLocked());
}

TEST(CountedPays, TakeThePlaceOfLines) {
    // A counts 1 and B counts 3: AAX makes 2 and pays 5, a lone B makes 3 and pays 7. AAA pays 7
    // without the 3 of its line. BBB makes 9, which has no pay in the table, and gets 1. With
    // areOnEveryReel the X in AAX spoils it.
    struct {
        std::string_view shown;
        bool areOnEveryReel;
        double pays;
    } const cases[] = {{"AAX", false, 5}, {"XBX", false, 7}, {"AXX", false, 0}, {"AAX", true, 0},
                       {"AAA", true, 7},  {"SSS", true, 2},  {"BBB", false, 1}};
    for (const auto& [shown, areOnEveryReel, pays] : cases) {
        const CountedPays counted{.Symbols = "A:1 B:3", .Pays = "2:5 3:7", .AreOnEveryReel = areOnEveryReel};
        const auto machine = toyWith(counted, [](ToyMachine& m) { m.lines(1, "SSS 2 all S"); });
        EXPECT_THAT(play(*machine, shown), testing::ElementsAre(pays)) << shown;
    }
}

TEST(CountedPays, MayBeTheLeastThatALineWins) {
    // The greater of both pays counts. One W is worth 2, which lifts WBB from 1 but leaves WAA at
    // 3. WWW has three W, a count without a pay, and falls back to 3.
    const auto machine = toyWith(CountedPays{.Symbols = "W:1", .Pays = "1:2 2:5", .AreLeast = true});
    // The first pair is spelled out because the type of the whole list is deduced from it.
    for (const auto& [shown, pays] : {std::pair{"WXX", 2}, {"WBB", 2}, {"WAA", 3}, {"WWA", 5}, {"WWW", 3}, {"BBB", 1}})
        EXPECT_THAT(play(*machine, shown), testing::ElementsAre(pays)) << shown;
}

TEST(SideReel, MultipliesWinsOrOpensSomethingBesideThem) {
    const auto machine = toyWith(
        SideReel{.Reel = "side", .Opener = "FG", .Opens = "FreeSpins*2", .HeldIn = "FreeSpins"}, [](ToyMachine& m) {
            m.symbols("BL X5=5 FG");
            m.reels("side", "0 | BL X5 FG");
            m.add(FreeSpins{.More = "none"});
        });
    struct {
        std::string_view side, shown;
        std::vector<double> wins;
    } const cases[] = {
        {"BL", "AAA", {3}}, {"X5", "AAA", {15}}, {"FG", "XXX", {0}}, {"FG", "AAA XXX AAA", {3, 0, 3, 0, 0}}};
    // X5 multiplies 3 to 15. FG needs a win beside it: with XXX nothing opens, with AAA four free
    // spins follow. FG is held during them, yet it opens no more and the AAA among them pays its
    // plain 3.
    for (const auto& [side, shown, wins] : cases) {
        machine->part("SideReel").force(side);
        EXPECT_EQ(play(*machine, shown), wins) << side << " " << shown;
    }
}

TEST(SideReel, IsTurnedByTheSymbolsOfAWin) {
    struct {
        bool turnsForEach;
        std::string_view side, shown;
        double win;
    } const cases[] = {{false, "X5", "AAA", 3},   {false, "X5", "XXW", 0}, {false, "X5", "AAW", 15},
                       {false, "X5", "AWW", 15},  {true, "X5", "AWW", 30}, {true, "BL", "AAW", 15},
                       {true, "X5 X2", "AWW", 21}};
    // The side reel turns only if a W is part of a win, so AAA and XXW stay as they are. If it
    // turns for each W, the numbers are added: AWW with X5 twice is 3 * (5 + 5) = 30, with X5 and
    // X2 it is 3 * (5 + 2) = 21. BL at stop 0 is nudged on to X5, hence 15.
    for (const auto& [turnsForEach, side, shown, win] : cases) {
        const auto machine = toyWith(
            SideReel{
                .Reel = "side", .IsAfterWins = true, .TurnedBy = "W", .TurnsForEach = turnsForEach, .Nudges = "0:1"},
            [](ToyMachine& m) {
                m.symbols("BL X5=5 X2=2");
                m.reels("side", "0 | BL X5 X2");
            });
        machine->part("SideReel").force(side);
        EXPECT_THAT(play(*machine, shown), ElementsAre(win)) << side << " " << shown;
    }
}

TEST(RevealedWilds, AddUpBesideFewRivals) {
    const RevealedWilds revealed{.Wild = "W", .Numbers = "W5", .Rival = "C"};
    const auto machine = toyWith(revealed, [](ToyMachine& m) {
        m.symbols("W5=5");
        m.lines(1, "CCC 1 all C W");
    });
    // W5 is the only number, so nothing is left to chance: one W gives 3 * 5, two give 3 * (5 +
    // 5). Beside two C the W still completes the line but brings no number, and CCW pays 1 instead
    // of 5.
    for (const auto& [shown, win] : {std::pair("AAA", 3), {"AAW", 15}, {"AWW", 30}, {"XWW", 0}, {"CCW", 1}})
        EXPECT_THAT(play(*machine, shown), ElementsAre(win)) << shown;
}

TEST(NudgedStacks, MoveOnUntilTheStackIsInSight) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("X W");
        m.reels("0 | X X X X W W W X X X \n 0 | X X X X W W X X X X \n 0 | X");
        m.lines(1, "W 1 all W X");
        m.add(NudgedStacks{.Wild = "W"});
    });
    // Three rows are in sight, so stop 3 shows the W at stop 4, and the first reel moves to 5 to
    // show all three. The second has only two W and moves no further than needed: from 3 to 4, and
    // from 6 back to 5. Where no W is in sight the reel stays.
    const std::pair<std::vector<int>, std::vector<int>> cases[] = {
        {{1, 1, 0}, {1, 1, 0}}, {{3, 3, 0}, {5, 4, 0}}, {{4, 4, 0}, {5, 4, 0}},
        {{5, 5, 0}, {5, 5, 0}}, {{7, 6, 0}, {5, 5, 0}}, {{8, 7, 0}, {8, 7, 0}},
    };
    for (const auto& [drawn, shown] : cases) {
        machine->force({drawn});
        EXPECT_EQ(stopsOf(*machine->play(1).front()), shown) << testing::PrintToString(drawn);
    }
}

// The line is paid where the reel has landed, and the coins where it has moved on to.
TEST(NudgedStacks, OfCoinsMoveWhenLinesArePaid) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("X A C");
        m.reels("0 | X X A C C C X X X \n 0 | X \n 0 | X");
        m.lines(1, "A 1 any=1 A");
        m.add(NudgedStacks{.Wild = "C", .IsAfterPays = true});
        m.add(ValuedCoins{.Coin = "C", .Values = "10", .Pays = true});
    });
    // At stop 2 the A on the line pays 1 and one coin is in sight. Then the reel moves to stop 4,
    // where three coins pay 30, in all 31. If it moved first, A would have left the line and only
    // 30 would remain.
    for (const auto& [drawn, win] : {std::pair(1, 0), {2, 31}, {3, 30}, {4, 30}, {6, 30}, {7, 0}}) {
        machine->force({{drawn, 0, 0}});
        EXPECT_EQ(machine->play(1).front()->totalFactor(), win) << drawn;
    }
}

TEST(DrawnSymbols, StandWhereThePlaceholdersLand) {
    for (const bool isShared : {false, true}) {
        const auto machine = toyWith(DrawnSymbols{.Places = "C", .Draws = "A B", .IsShared = isShared});
        std::set<std::string> shown;
        for (int game = 0; game < 100; game++) {
            const double win = play(*machine, "CCC")[0];
            const std::string row = middleRow(*machine->game().front());
            EXPECT_EQ(win, row == "AAA" ? 3 : row == "BBB" ? 1 : 0);
            shown.insert(row);
        }
        // One draw for all places gives AAA or BBB. A draw for each gives 2 * 2 * 2 = 8 rows, and
        // with even odds 100 games miss a given one about once in 600,000 runs.
        EXPECT_EQ(shown.size(), isShared ? 2U : 8U);
        machine->part("DrawnSymbols").force("B");
        EXPECT_THAT(play(*machine, "CCC"), ElementsAre(1));
    }
}

// What rushes past may become anything that can be won; what stands still is what the spin has drawn.
TEST(DrawnSymbols, TurnAsWhatTheyMayBecome) {
    const auto machine = toyWith(DrawnSymbols{.Places = "S", .Draws = "A B"},
                                 [](ToyMachine& m) { m.add(ValuedCoins{.Coin = "C", .Values = "5:1 9:1 7:0"}); });
    // The first reel lands on S and the second on C, so their strips must show at these places
    // what the spin has drawn. The third lands on X, so its S and C only pass by and are drawn
    // anew.
    constexpr std::size_t s = 3, c = 5;  // on the strips
    engine::Random random(1);
    std::set<std::string> names;
    std::set<double> values;
    for (int game = 0; game < 30; game++) {
        play(*machine, "SCX");
        const Spin& spin = *machine->game().front();
        EXPECT_EQ(machine->stripOf(spin, 0, random)[s], spin.Reels[0].symbols()[0]);
        EXPECT_EQ(machine->stripOf(spin, 1, random)[c], spin.Reels[1].symbols()[0]);
        const std::vector<Symbol> passing = machine->stripOf(spin, 2, random);
        names.insert(passing[s]->Name);
        values.insert(passing[c]->factor());
    }
    // Sets are sorted, so the order is fixed. The value 7 has the weight 0 and must not even rush
    // past.
    EXPECT_THAT(names, ElementsAre("A", "B"));
    EXPECT_THAT(values, ElementsAre(5, 9));
}

TEST(WildFactors, MultiplyTheWinsTheyAreIn) {
    struct {
        std::string_view what;
        WildFactors part;
        std::string_view symbols;
        double win;
    } const cases[] = {
        {"no wild", {.Wilds = "W:2"}, "AAA", 3},
        {"one", {.Wilds = "W:2"}, "AWA", 6},
        {"each of two", {.Wilds = "W:2"}, "WAW", 12},
        {"two, but once", {.Wilds = "W:2", .AreCountedOnce = true}, "WAW", 6},
        {"a win that is paid as it is", {.Wilds = "W:2", .Except = "AA"}, "WAW", 3},
        {"another win", {.Wilds = "W:2", .Except = "AA"}, "WBB", 2},
        {"all in sight", {.Wilds = "W:2 C:5", .AreAllInSight = true}, "WAA", 6},
        {"not in this mode", {.Wilds = "W:2", .In = "FreeSpins"}, "WAA", 3},
    };
    // A pays 3 and each W doubles it, so WAW makes 3 * 2 * 2 = 12, or 6 if they count once. Except
    // names the win that stays plain, here that of A, while WBB is still doubled.
    for (const auto& test : cases) {
        const auto machine =
            toyWith(test.part, [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S", .Count = "1"}); });
        EXPECT_THAT(play(*machine, test.symbols), ElementsAre(test.win)) << test.what;
    }
}

}  // namespace
}  // namespace pyxa
