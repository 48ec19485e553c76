/*
 * Builds small machines that hold a part or two, fixes how the next spins land, plays them and
 * compares the middle row, the wins and the bet lock with what is expected. Forced stops or rows
 * make a game certain, while parts that act by chance are played hundreds of times and counted
 * within a margin. Several tests play one machine game after game, so their rows depend on those
 * before and can't be reordered.
 */
#include "slots/engine/parts/NudgeShow.h"
#include "slots/engine/parts/tests/PartsTest.h"
#include "slots/engine/rules/BetLevels.h"

// Parts that decide where reels stop, or on which reels a spin is played.
namespace pyxa {
namespace {

using testing::ElementsAre;

TEST(NearMisses, ShowOnlyWhatWinsNothing) {
    // Three W would win, and the stops of a near miss show two of them.
    const auto machine = toy([](ToyMachine& m) {
        // W lies at stop 2, so "2 2 0" shows WWX and "0 2 2" shows XWW. Left to themselves the
        // reels show XXX, so any other row counted below comes from the near miss.
        m.symbols("X W");
        m.rows(1);
        m.reels("0 | X X W:0 \n 0 | = 1 \n 0 | = 1");
        m.lines(1, "WWW 10 all W");
        m.add(FreeSpins{.When = "any=3 W", .Count = "1"});
        m.add(NearMisses{.Chance = 0.5, .Stops = "2 2 0, 0 2 2"});
    });
    int misses = 0;
    for (int game = 0; game < 400; game++) {
        const auto spins = machine->play(1);
        EXPECT_EQ(spins.size(), 1U);
        EXPECT_EQ(spins.front()->totalWin(), 0);
        const std::string shown = middleRow(*spins.front());
        misses += shown != "XXX";
        EXPECT_THAT(shown, testing::AnyOf("XXX", "WWX", "XWW"));
    }
    // 400 games at a chance of 0.5 give 200 with a standard deviation of 10, so the margin is five
    // deviations wide.
    EXPECT_NEAR(misses, 200, 50);
    // The forced WWW pays 10 and wins one free spin, hence two wins. A near miss that replaced the
    // forced XXX would slip through all twenty rounds only once in about a million runs.
    for (int game = 0; game < 20; game++) {
        EXPECT_THAT(play(*machine, "WWW"), ElementsAre(10, 0)) << "a win stays";
        play(*machine, "XXX");
        EXPECT_EQ(middleRow(*machine->game().front()), "XXX") << "whoever forced it sees it";
    }
}

TEST(NearMisses, LandWithoutANudge) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("X W Y");
        m.reels("0 | X:0 X W:0 X:0 Y:0 \n 0 | X X X \n 0 | X X X");  // the first one is always nudged
        m.lines(1, "WWW 10 all W");
        m.add(Nudges{.Symbols = "W"});
        m.add(NearMisses{.Chance = 1, .Stops = "4 0 0"});
    });
    // Stop 4 of the first reel is Y, where the near miss leaves it. Nudges has decided nothing for
    // this spin, so there is null instead of a record.
    const Spin& spin = *machine->play(1).front();
    EXPECT_EQ(middleRow(spin), "YXX");
    EXPECT_EQ(dynamic_cast<const Deciding<ReelsNudged>&>(machine->part("Nudges")).in(spin), nullptr);
}

TEST(NearMisses, StopsThatWinAreAFaultOfTheMachine) {
    // In the first case only the second triple is at fault, so each one in the list has to be
    // checked. The second case pays nothing by itself, but a trigger counts as a win too.
    const std::pair<std::string_view, std::string> cases[] = {
        {"1 1 0, 1 1 1", "'1 1 1' is no near miss: it wins 'AAA'"},
        {"3 3 3", "'3 3 3' is no near miss: it wins 'TRIGGER'"},
        {"1 1", "'1 1' has not one stop for each reel"},
    };
    for (const auto& [stops, fault] : cases) {
        // The fault shows while the machine is built, before any spin, so the building itself is
        // what the matcher has to call.
        const auto build = [&] {
            toyWith(NearMisses{.Chance = 1, .Stops = stops},
                    [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S"}); });
        };
        EXPECT_THAT(build, testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr(fault)));
    }
}

TEST(HeldReels, StayAsLongAsEachGameAddsOne) {
    const auto machine = toyWith(HeldReels{.Symbols = "W"});
    // One machine plays these in turn. WXX holds the first reel, so the XXX after it shows WXX;
    // that game adds no W, and the reel is free again. XWX, WXX and XXW add one each until all
    // three are held, which ends it at once.
    struct {
        std::string_view asked;
        std::string shown;
        bool isHeldAfter;
    } const games[] = {
        {"XXX", "XXX", false}, {"WXX", "WXX", true},  {"XXX", "WXX", false}, {"XXX", "XXX", false},
        {"XWX", "XWX", true},  {"AXA", "AWA", false}, {"XWX", "XWX", true},  {"WXX", "WWX", true},
        {"XXW", "WWW", false}, {"XXX", "XXX", false}, {"WWW", "WWW", false},
    };
    for (const auto& [asked, shown, isHeldAfter] : games) {
        play(*machine, asked);
        EXPECT_EQ(middleRow(*machine->game().front()), shown);
        EXPECT_EQ(machine->isBetLocked(), isHeldAfter) << shown;
    }
}

TEST(HeldReels, PayWhatTheyShowAndAreKept) {
    const auto machine = toyWith(HeldReels{.Symbols = "W"});
    play(*machine, "XWX");
    const std::string kept = machine->kept(true);
    // One number for each reel: the stop where it is held, or -1 where it is free.
    EXPECT_EQ(kept, R"({"HeldStops":[-1,4,-1]})");
    EXPECT_THAT(play(*machine, "AXA"), ElementsAre(3));
    EXPECT_FALSE(machine->isBetLocked());
    machine->restore(kept, true);
    EXPECT_TRUE(machine->isBetLocked());
    EXPECT_THAT(play(*machine, "BXB"), ElementsAre(1));
    // A state without the list, or with four numbers for three reels, holds nothing instead of
    // throwing.
    for (const std::string broken : {"{}", R"({"HeldStops":[2,99,-7,4]})"}) {
        machine->restore(broken, true);
        EXPECT_FALSE(machine->isBetLocked()) << broken;
    }
}

TEST(HeldReels, MayStayForSoManyGames) {
    const auto machine = toyWith(HeldReels{.Symbols = "W", .Games = 2});
    // Each reel counts its own two games. The first W stays for games two and three, the one that
    // lands on the third reel in game two stays for games three and four, so game four shows XXW.
    const std::pair<std::string_view, std::string> games[] = {
        {"WXX", "WXX"}, {"XXW", "WXW"}, {"XXX", "WXW"}, {"XXX", "XXW"}, {"XXX", "XXX"}};
    for (const auto& [asked, shown] : games) {
        play(*machine, asked);
        EXPECT_EQ(middleRow(*machine->game().front()), shown);
    }
}

TEST(HeldReels, MayPayOnceMoreWhenAllAreHeld) {
    const auto machine = toyWith(HeldReels{.Symbols = "W", .PlaysAllHeld = true});
    // Without PlaysAllHeld a full row of W would lock nothing. Here the next game shows it again,
    // whatever is asked, and pays the same before the reels are let go.
    const double paid = play(*machine, "WWW").front();
    EXPECT_TRUE(machine->isBetLocked());
    EXPECT_THAT(play(*machine, "XXX"), ElementsAre(paid));
    EXPECT_FALSE(machine->isBetLocked());
}

TEST(Nudges, BringASymbolToTheMiddleThatLiesBesideIt) {
    // On the strip X Y W Z X X, stop 2 is W. From stops 1 and 3 it is one place away, from stop 0
    // it is two. For wins a single nudge has to be enough: {2, 2, 3} becomes WWW, but {2, 1, 3}
    // would need two and stays as it is.
    struct {
        Nudges part;
        std::vector<int> stops;
        std::string shown;
    } const cases[] = {
        {{.Symbols = "W"}, {1, 3, 0}, "WWX"},              // from below, from above, from too far away
        {{.Symbols = "W", .Reach = 2}, {0, 4, 2}, "YZW"},  // by one place all the same
        {{.Ups = "W"}, {1, 3, 2}, "WZW"},                  // only from below
        {{.Symbols = "W", .Reels = "3"}, {1, 1, 1}, "YYW"},
        {{.Symbols = "W Y"}, {1, 2, 5}, "WWX"},  // the best one
        {{.AreForWins = true}, {2, 1, 3}, "WYZ"},
        {{.AreForWins = true}, {2, 1, 2}, "WWW"},  // from below, though another one lies above
        {{.AreForWins = true}, {2, 2, 3}, "WWW"},
    };
    for (const auto& test : cases) {
        const auto machine = toy([&](ToyMachine& m) {
            m.symbols("X Y W Z");
            m.reels("0 | X Y W Z X X \n 0 | = 1 \n 0 | = 1");
            m.lines(1, "WWW 10 all W");
            m.add(test.part);
        });
        machine->force({test.stops});
        const Spin& spin = *machine->play(1).front();
        EXPECT_EQ(middleRow(spin), test.shown);
        EXPECT_EQ(spin.totalFactor(), test.shown == "WWW" ? 10 : 0);
        // Landed keeps the stops from before the nudge. There is a record even where no reel has
        // moved, as in the case that stays WYZ.
        EXPECT_EQ(dynamic_cast<const Deciding<ReelsNudged>&>(machine->part("Nudges")).in(spin)->Landed, test.stops);
    }
}

TEST(DrawnReels, PlayEachSpinOnTheReelsItDraws) {
    const auto machine =
        toyWith(DrawnReels{.Sets = "base:3 wild:1"}, [](ToyMachine& m) { m.reels("wild", "0 | A \n 0 | A \n 0 | A"); });
    int wild = 0;
    for (int game = 0; game < 1000; game++) {
        const Spin& spin = *machine->play(1).front();
        const bool isWild = spin.Reels[0].reel().Id == "wild reel 1";
        wild += isWild;
        EXPECT_EQ(spin.totalFactor(), isWild ? 3 : 0);
    }
    // One set in four is wild, so 250 of 1000 are expected. The standard deviation is about 14,
    // which leaves more than four of them on each side.
    EXPECT_NEAR(wild, 250, 60);
    machine->part("DrawnReels").force("wild");
    EXPECT_EQ(machine->play(1).front()->totalFactor(), 3);
}

TEST(WelcomeSpins, ShowTheFeatureToEveryPlayerOnce) {
    const auto machine = toyWith(WelcomeSpins{.Stops = "2: 1 1 1, 4: 2 2 2"},
                                 [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 A", .Count = "3"}); });
    // Games one to five win 0, 3, 0, 0 and 0: the second shows AAA, and the fourth would show BBB
    // if SSS were not forced. The state was kept after the second game, so once it is restored the
    // fourth comes again and pays its 1.
    const auto next = [&] { return machine->play(1).front()->totalFactor(); };
    EXPECT_EQ(next(), 0);
    EXPECT_EQ(next(), 3);
    EXPECT_EQ(machine->game().size(), 4U) << "free spins don't count";
    const std::string kept = machine->kept(false);
    EXPECT_EQ(next(), 0);
    EXPECT_THAT(play(*machine, "SSS"), ElementsAre(0)) << "forced stops come first";
    EXPECT_EQ(next(), 0) << "and the count goes on";
    machine->restore(kept, false);
    EXPECT_EQ(next(), 0);
    EXPECT_EQ(next(), 1);
}

TEST(Respin, TurnsOnceMoreAllReelsButThoseThatWonIt) {
    const auto machine = toyWith(Respin{.When = "any=2 S", .Holds = "S"},
                                 [](ToyMachine& m) { m.add(FreeSpins{.When = "any=3 S", .Count = "1"}); });
    // S stays on reels one and three, and only the middle reel takes its symbol from the second
    // row asked for: SXS and AAA make SAS.
    EXPECT_THAT(play(*machine, "SXS AAA"), ElementsAre(0, 0));
    EXPECT_EQ(middleRow(*machine->game().back()), "SAS");
    // The respin completes SSS, which wins the free spin. That one shows SSX, enough for a respin
    // in the base game, yet no fourth spin follows.
    EXPECT_THAT(play(*machine, "SSX XXS SSX"), ElementsAre(0, 0, 0)) << "a free spin wins none";
    EXPECT_EQ(middleRow(*machine->game()[1]), "SSS");
    EXPECT_EQ(middleRow(*machine->game()[2]), "SSX");
    EXPECT_THAT(play(*machine, "AAA"), ElementsAre(3)) << "all reels turn again";
}

// Whoever comes back at another bet would neither see the held reel nor be able to play it.
TEST(BetLevels, TellAtWhichBetSomethingIsStillHeld) {
    // BetLevels is given only toyEntry, so the machine is described through this static. The
    // function captures nothing and can be called again for each level.
    ToyMachine::file = [](ToyMachine& m) {
        m.symbols("A W");
        m.rows(1);
        m.reels("0 | A W \n 0 | A W \n 0 | A W");
        m.lines(1, "AAA 1 all A W");
        m.add(HeldWilds{.Wild = "W", .Symbols = "W", .Games = 1});
    };
    BetLevels levels(toyEntry);
    levels.at(10).force({{0, 0, 0}});
    levels.at(10).play(10);
    EXPECT_EQ(levels.lockedBet(), std::nullopt);
    // Stop 1 is W, which HeldWilds keeps for one more game at this bet only.
    levels.at(20).force({{1, 0, 0}});
    levels.at(20).play(20);

    // The held wild has to come through progress() into new levels. lockedBet() only names the bet
    // and doesn't switch to it.
    BetLevels later(toyEntry);
    later.restore(levels.progress());
    EXPECT_FALSE(later.at(10).isBetLocked());
    EXPECT_EQ(later.lockedBet(), 20);
    EXPECT_FALSE(later.current().isBetLocked()) << "asking changes nothing";
}

}  // namespace
}  // namespace pyxa
