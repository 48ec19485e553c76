/*
 * Checks respins that hold coins on the reels: what begins them, which coins join, when they end
 * and what they pay. Games are played from given windows, from outcomes forced on the part, or
 * from strips and weights that leave only one result, and the win of each spin is compared. The
 * first tests use a window of three reels with one coin to each. Towards the end come windows of
 * three rows, whose cells spin one by one, and settings that must be refused. Two sets of options,
 * for coins and for respins, are shared by many tests and copied where one needs changes.
 */
#include "slots/engine/parts/HoldAndRespinRule.h"

#include "slots/engine/parts/tests/PartsTest.h"

namespace pyxa {
namespace {

using Wins = std::vector<double>;

// Each coin is worth 2, the only value there is, so wins can be added up by hand.
const ValuedCoins coins{.Coin = "C", .Values = "2:1"};
// New lists weights for how many coins join, by the number held: with two held, the only weight is
// for none. Coins that join here come from the windows that a test names. A full window pays 3 * 2
// + 100 = 106.
const HoldAndRespin respins{.From = 2, .Count = 2, .New = "2: 1", .FullPays = 100};

TEST(HoldAndRespin, HoldsCoinsUntilNoneJoinsThemAnyMore) {
    struct {
        std::string_view what, symbols, modes, last;
        Wins wins;
    } const cases[] = {
        {"too few coins", "CXA", "-", "CXA", {0}},
        {"none joins them", "CCX", "- R R", "CCX", {0, 0, 4}},
        {"full from the first", "CCC", "- R", "CCC", {0, 106}},
        {"full at last", "CCX XXX XXC", "- R R", "CCC", {0, 0, 106}},
        {"free spins come later", "CCS", "- R R F F", "XXX", {0, 0, 4, 0, 0}},
        {"free spins wait", "XXS CCX", "- F R R F", "XXX", {0, 0, 0, 4, 0}},
        {"after the last free spin", "XXS XXX CCX", "- F F R R", "CCX", {0, 0, 0, 0, 4}},
    };
    // One machine plays all cases, so coins or spins left over from one would spoil the next.
    const auto machine = toyWith(respins, [](ToyMachine& m) {
        m.add(coins);
        m.add(FreeSpins{.When = "any>=1 S", .Count = "2", .More = "none"});
    });
    // Coins are paid in the last respin: two of them give 4. A coin that lands brings the two
    // respins back, but a full window ends them at once. Respins go before free spins that are
    // still to come, even in the midst of these.
    for (const auto& test : cases) {
        EXPECT_EQ(play(*machine, test.symbols), test.wins) << test.what;
        std::string modes = "-";
        for (const auto& spin : machine->game().subspan(1))
            modes += std::string(" ") + machine->Tables.context(spin->mode()).Name[0];
        EXPECT_EQ(modes, test.modes) << test.what;
        EXPECT_EQ(middleRow(*machine->game().back()), test.last) << test.what;
    }
}

TEST(HoldAndRespin, LandsWhereTestersWantItRespinByRespin) {
    // No weight lets a coin join by chance, so each one that lands is there because it was forced.
    const HoldAndRespin part{.From = 1, .Count = 2, .New = "1: 1, 2: 1", .Reels = "cells", .FullPays = 100};
    const auto machine = toyWith(part, [](ToyMachine& m) {
        // An A has no weight on these strips, so it can show only where it is asked for.
        m.reels("cells", "0 | X C A:0 \n 0 | X C A:0 \n 0 | X C A:0");
        m.add(coins);
    });
    // One wish for each respin: an A on the second reel, a coin on the third, a coin on the
    // second. The A is no coin and uses up a respin, then the coin on the third reel brings both
    // back, and the last one fills the window for 106.
    machine->part("Respins").force("2=A 3 2");
    // The wishes must hold for the second game as well, from the first one on.
    for (int game = 0; game < 2; game++) {
        EXPECT_EQ(play(*machine, "CXX"), Wins({0, 0, 0, 106}));
        EXPECT_EQ(middleRow(*machine->game()[1]), "CAX");
        const std::string second = middleRow(*machine->game()[2]);
        EXPECT_TRUE(second[1] != 'C' && second[2] == 'C') << second;
    }
}

TEST(HoldAndRespin, EndsWhenTestersWantNothingToLand) {
    const HoldAndRespin part{.From = 1, .Count = 2, .Renewing = "BELL", .Reels = "own"};
    const auto machine = toyWith(part, [](ToyMachine& m) {
        m.symbols("BELL* SPRING*");
        // Bells and springs can land by chance. A bell would bring respins back and a spring would
        // pay 5, so ten games of {0, 0, 2} show that neither comes.
        m.reels("own", "0 | X C:0 BELL SPRING \n 0 | = own 1 \n 0 | = own 1");
        m.add(coins);
        m.add(ValuedCoins{.Name = "Springs", .Coin = "SPRING", .Values = "5:1", .In = "Respins", .Pays = true});
    });
    machine->part("Respins").force("no coins");
    for (int game = 0; game < 10; game++) EXPECT_EQ(play(*machine, "CXX"), Wins({0, 0, 2}));
}

// Where only a full board ends them, none would end otherwise.
TEST(HoldAndRespin, LeavesTheBoardToChanceOnceTestersHadTheirRespin) {
    const HoldAndRespin part{.From = 1, .Reels = "own", .Collector = "BELL"};
    const auto machine = toyWith(part, [](ToyMachine& m) {
        m.symbols("BELL*");
        m.reels("own", "0 | X C BELL:0 \n 0 | = own 1 \n 0 | = own 1");
        m.add(coins);
    });
    for (std::string_view wanted : {"no coins", "one short"}) {
        machine->part("Respins").force(wanted);
        play(*machine, "CXX");
        // Either wish keeps the board from filling. If it lasted beyond its respin the game would
        // go on and on, so a short game shows that chance has taken over.
        EXPECT_LT(machine->game().size(), 100U) << wanted;
    }
}

// What their symbols pay may wait with the free spins.
TEST(HoldAndRespin, LetsWhatFreeSpinsOweWait) {
    // An S pays 7. With PaysLate this waits for the first free spin after the respins, but where
    // no respins come between, as in XXS, it is paid at once. In the last case the first free spin
    // owes 7, two respins pay 4, and the next free spin pays the 7.
    const std::tuple<std::string_view, bool, Wins> cases[] = {
        {"CCS", false, {7, 0, 4, 0, 0}},
        {"CCS", true, {0, 0, 4, 7, 0}},
        {"XXS", true, {7, 0, 0}},
        {"XXS CCS", true, {7, 0, 0, 4, 7, 0, 0}},  // won again in the first one
    };
    for (const auto& [symbols, isLate, wins] : cases) {
        const auto machine = toyWith(respins, [&](ToyMachine& m) {
            m.add(coins);
            m.anywhere("S 7 any=1 S");
            m.add(FreeSpins{.When = "any>=1 S", .Count = "2", .PaysLate = isLate});
        });
        for (int game = 0; game < 2; game++) EXPECT_EQ(play(*machine, symbols), wins) << symbols << isLate;
    }
}

TEST(HoldAndRespin, PaysForAShapeUnlessTheBoardIsFull) {
    // The shared options are constant, so the shape is added to a copy.
    HoldAndRespin part = respins;
    part.Shape = "1 2";
    part.ShapePays = 50;
    const auto machine = toyWith(part, [](ToyMachine& m) { m.add(coins); });
    // Coins on the first two reels fit the shape: 2 + 2 + 50 = 54. The same number of coins on the
    // last two don't, and a full window pays 106 without the 50.
    EXPECT_EQ(play(*machine, "CCX"), (Wins{0, 0, 54}));
    EXPECT_EQ(play(*machine, "XCC"), (Wins{0, 0, 4}));
    EXPECT_EQ(play(*machine, "CCC"), (Wins{0, 106}));
}

TEST(HoldAndRespin, EachLandingMayPayTheCoinsBeforeIt) {
    const HoldAndRespin part{.From = 1, .Count = 2, .New = "1: 1, 2: 1", .PaysLandings = true, .FullPays = 100};
    const auto machine = toyWith(part, [](ToyMachine& m) { m.add(coins); });
    EXPECT_EQ(play(*machine, "CXX"), Wins({0, 0, 2})) << "none lands, so the end pays";
    EXPECT_EQ(play(*machine, "CXX XCX"), Wins({0, 2, 0, 0})) << "the last landing is never paid";
    // The first landing pays the coin before it, 2. The second pays two coins and the full window,
    // 4 + 100, and the coin that fills it adds nothing.
    EXPECT_EQ(play(*machine, "CXX XCX XXC"), Wins({0, 2, 104}));
}

TEST(HoldAndRespin, MayGiveCoinsTheirValuesAsItBegins) {
    const auto machine = toyWith(respins, [](ToyMachine& m) {
        // Later gives other weights to the same three values, by the number of coins that have one
        // already. The first coin gets 1, the second 5 and the third 7, so two pay 6 and a full
        // window 13 + 100.
        m.add(ValuedCoins{.Coin = "C", .Values = "1:1 5:0 7:0", .Later = "1: 0 1 0, 2: 0 0 1", .In = "Respins"});
    });
    EXPECT_EQ(play(*machine, "CCX"), Wins({0, 0, 6}));
    EXPECT_EQ(play(*machine, "CCX XXC"), Wins({0, 113})) << "the more have a value, the better the next one";
    EXPECT_FALSE(machine->game().front()->Reels[0].symbols()[0]->factor() > 0) << "nobody sees it before";
}

TEST(HoldAndRespin, MayGatherCoinsUntilFreeSpinsAreOver) {
    // Coins are now held through the free spins, and the respins begin after the last of these if
    // there are enough.
    HoldAndRespin late = respins;
    late.After = "FreeSpins";
    const auto machine = toyWith(late, [](ToyMachine& m) {
        m.add(coins);
        m.add(FreeSpins{.When = "any=3 S", .Count = "3", .More = "none"});
    });
    const std::tuple<std::string_view, Wins, std::string_view> cases[] = {
        {"CCX", {0}, "CCX"},                             // only in free spins
        {"SSS CXX XXX XXX", {0, 0, 0, 0}, "CXX"},        // too few
        {"SSS CXX XXC XXX", {0, 0, 0, 0, 0, 4}, "CXC"},  // then two respins
        {"SSS CCC", {0, 0, 106}, "CCC"},                 // a full window doesn't wait
    };
    // In the last case a full window in the first free spin brings the respin at once, and the two
    // free spins that were left are not played.
    for (const auto& [symbols, wins, last] : cases) {
        EXPECT_EQ(play(*machine, symbols), wins) << symbols;
        EXPECT_EQ(middleRow(*machine->game().back()), last) << symbols;
    }
}

// Whatever the strips hold: these are half full of coins.
TEST(HoldAndRespin, AsManyCoinsJoinAsAreDrawn) {
    // The weights are for none, one, two coins: "1: 0 0 1" adds two to a single coin and fills the
    // window at once, while "0 1" adds one in each respin.
    const std::pair<std::string_view, Wins> cases[] = {
        {"1: 1, 2: 1", {0, 0, 2}}, {"1: 0 0 1, 2: 1", {0, 106}}, {"1: 0 1, 2: 0 1", {0, 0, 106}}};
    for (const auto& [joining, wins] : cases) {
        const auto machine =
            toyWith(HoldAndRespin{.From = 1, .Count = 2, .New = joining, .FullPays = 100}, [](ToyMachine& m) {
                m.reels("0 | X C \n 0 | = 1 \n 0 | = 1");
                m.add(coins);
            });
        // With so many coins on the strips, a result that depended on them would hardly stay the
        // same for 20 games.
        for (int game = 0; game < 20; game++) EXPECT_EQ(play(*machine, "XCX"), wins) << joining;
    }
}

// One open reel shows a W, a second one a coin, and the others nothing.
TEST(HoldAndRespin, WheelMultipliesCoinsButNotTheFullWindow) {
    // A wheel takes up a cell and brings the respins back like a coin, and triples the coins: 2
    // becomes 6. With a coin beside it the window is full at once, and pays (2 + 2) * 3 + 100 =
    // 112.
    const std::pair<std::string_view, Wins> cases[] = {
        {"", {0, 0, 2}}, {"coin", {0, 0, 0, 4}}, {"wheel", {0, 0, 0, 6}}, {"wheel coin", {0, 112}}};
    for (const auto& [onOneEach, wins] : cases) {
        const HoldAndRespin part{
            .From = 1, .Count = 2, .Reels = "own", .OnOneEach = onOneEach, .FullPays = 100, .Wheel = "W"};
        const auto machine = toyWith(part, [](ToyMachine& m) {
            // Coins and wheels have no weight here, so they come only from the two strips below,
            // which show nothing else.
            m.reels("own", "0 | X C:0 W:0 \n 0 | = own 1 \n 0 | = own 1");
            m.reels("coin", "0 | X:0 C W:0");
            m.reels("wheel", "0 | X:0 C:0 W");
            m.add(coins);
            m.add(Wheel{.Name = "W", .Wedges = "3:1"});
        });
        for (int game = 0; game < 10; game++) EXPECT_EQ(play(*machine, "XCX"), wins) << onOneEach;
    }
}

// Each game begins with two coins or an A, and is played as the symbols tell.
TEST(HoldAndRespin, BeginsAndPaysAsEachMachineLikes) {
    const struct {
        std::string_view what;
        HoldAndRespin part;
        std::string_view symbols;
        Wins wins;
    } cases[] = {
        {"full boards double all coins", {.FullTimes = 2}, "CCX CCC", {0, 12}},
        {"other symbols begin it, with an empty board", {.When = "any>=1 A"}, "AXX XXX XCX XXX XXX", {0, 0, 0, 0, 2}},
        {"something greater begins", {.Unless = "any=1 S"}, "CCS", {0}},
        {"a symbol that isn't held brings the respins back", {.Renewing = "B"}, "CCX XXX XXB XXX XXX", {0, 0, 0, 0, 4}},
        {"a collector pays and frees all cells, and a full board is lost",
         {.Collector = "W"},
         "CCX CXX XWC XXC CCC",
         {4, 0, 4, 0, 0}},
    };
    // With a collector the two coins that begin the game pay 4 at once and the board starts empty.
    // Two more coins are on it when the W comes, which gives 4 again. The coins after that fill
    // the board and are lost.
    for (const auto& test : cases) {
        HoldAndRespin part = test.part;
        // These three are the same for all cases, so they are set here and not in the table.
        part.From = part.Count = 2;
        part.Chance = "1 in 2";
        const auto machine = toyWith(part, [](ToyMachine& m) {
            m.reels("0 | X A:0 B:0 S:0 W:0 C \n 0 | = 1 \n 0 | = 1");
            m.add(coins);
        });
        EXPECT_EQ(play(*machine, test.symbols), test.wins) << test.what;
    }
}

// Three reels of three rows. A coin lies in the middle of the first and at the foot of the second one.
std::unique_ptr<Rules> boardWith(const HoldAndRespin& part, const ToyMachine::File& more = {}) {
    auto machine = toy([&](ToyMachine& m) {
        m.symbols("X A C");
        m.reels("0 | X C A X X \n 0 | X X C A X \n 0 | X:100 A X C X");
        m.lines(1, "AAA 3 all A");
        m.add(ValuedCoins{.Coin = "C", .Values = "2:1"});
        m.add(part);
        if (more) more(m);
    });
    // A stop names the symbol in the middle row: stop 1 puts the coin of the first strip there,
    // and that of the second one row lower.
    machine->force({{1, 1, 0}});
    return machine;
}

std::string boardOf(const Spin& spin) {
    std::string names;
    // In a respin each cell is a reel of its own with one symbol, and cells run down the columns:
    // cell = 3 * column + row. Names of one letter make a text of nine.
    for (const SpunReel& cell : spin.Reels) names += cell.symbols()[0]->Name;
    return names;
}

TEST(HoldAndRespin, LargerWindowsBecomeBoardsOfCells) {
    const HoldAndRespin never{.From = 2, .Count = 2, .Chance = "0 in 1", .FullPays = 100};
    HoldAndRespin always = never, butOne = never, once = never, inOrder = never, atLast = never;
    always.Chance = butOne.Chance = once.Chance = "1 in 1";
    butOne.HardCell = once.HardCell = "0 in 1";
    // The hard cell is drawn by column, and the great weight puts it in the second one all but
    // surely.
    butOne.HardCellIn = once.HardCellIn = "1 1000000 1";
    once.AreRenewed = false;
    // The chances go by the order of the open cells: the first has none, and the rest always get a
    // coin.
    inOrder.Chance = atLast.Chance = "0 in 1, 1 in 1";
    atLast.LastCell = "1 in 1";
    const struct {
        std::string_view what;
        HoldAndRespin part;
        Wins wins;
        std::size_t held;
    } cases[] = {
        {"no coin joins them", never, {0, 0, 4}, 2},
        {"all do", always, {0, 118}, 9},
        {"but for the hard cell", butOne, {0, 0, 0, 16}, 8},
        {"and bring no respins back", once, {0, 0, 16}, 8},
        {"but for the first of their order", inOrder, {0, 0, 0, 16}, 8},
        {"which has a chance when it is alone", atLast, {0, 0, 118}, 9},
    };
    // Seven cells are open at first. If all get coins the board pays 9 * 2 + 100 = 118, and if one
    // stays open 8 * 2 = 16. Six coins landing together bring back two respins, hence the four
    // spins, or three where AreRenewed is false.
    for (const auto& test : cases) {
        const auto machine = boardWith(test.part);
        Wins wins;
        for (const auto& spin : machine->play(100)) wins.push_back(spin->totalFactor());
        EXPECT_EQ(wins, test.wins) << test.what;
        const std::string board = boardOf(*machine->game().back());
        EXPECT_EQ(board.size(), 9U);
        EXPECT_EQ(board[1], 'C') << "the middle of the first column";
        EXPECT_EQ(board[5], 'C') << "the foot of the second one";
        EXPECT_EQ(std::ranges::count(board, 'C'), test.held) << test.what;
        // The cell left open by order alone may lie elsewhere, so only cases with a hard cell are
        // checked for the second column.
        if (test.held == 8 && !test.part.HardCell.empty()) {
            EXPECT_NE(board.substr(3, 3), "CCC") << "where the hard cell lies";
        }
    }
}

TEST(HoldAndRespin, StopsForOtherReelsWaitUntilItIsOver) {
    const auto machine = boardWith({.From = 2, .Count = 1, .Chance = "0 in 1"});
    // The second stops are meant for the three large reels. The respin between has nine small ones
    // and must leave them for the next paid spin.
    machine->force({{1, 1, 0}, {2, 3, 1}});
    EXPECT_EQ(machine->play(100).size(), 2U);
    EXPECT_THAT(stopsOf(*machine->play(100).front()), testing::ElementsAre(2, 3, 1));
}

TEST(HoldAndRespin, TellsWhichNumbersAreMissing) {
    // With three reels and two coins held, there must be weights for two, and no more than one
    // coin can join. So it is refused if there are none, if they are only for one coin, if they
    // add up to zero, or if they let two join.
    for (const std::string_view joining : {"", "1: 1", "2: 0", "2: 1 1 1"}) {
        const HoldAndRespin part{.From = 2, .New = joining};
        EXPECT_THROW(toyWith(part, [](ToyMachine& m) { m.add(coins); }), std::invalid_argument) << joining;
    }
}

}  // namespace
}  // namespace pyxa
