/*
 * Drives many machines through the shared rules: a test forces a preset, plain stops or the state
 * of a single part, plays a game and looks at its first spin. Parts are forced before the game
 * that should show them. Where chance still decides, the tests play many games and accept a range,
 * or give two machines the same seed.
 */
#include <gtest/gtest.h>

#include "slots/engine/rules/Rules.h"
#include "slots/machines/Titles.h"

// What old-timers share, and features that only one of them has.
namespace pyxa {
namespace {

// A jackpot that was not won counts as 0, so callers can add and compare without looking for null.
double jackpotOf(const Spin& spin, std::string_view name) {
    const Combo* won = spin.getCombo(name);
    return won ? won->Factor : 0;
}

// Also where their files await something else, wilds uncover their numbers only as they win, or the best win is a whole
// window of one symbol.
TEST(OldTimers, HoldTheLastDrumBackForTheirBestWins) {
    // Each machine is forced to the preset named beside it. Drums count from 0, so 2 is the last
    // of three.
    for (const auto& [name, best] : {std::pair("Machine054", "9 DUCKS"),
                                     {"Machine060", "WIRES"},
                                     {"Machine176", "WILD"},
                                     {"Machine178", "DOUBLES"},
                                     {"Machine189", "WILD"},
                                     {"Machine194", "SEVEN"},
                                     {"Machine204", "WILD"}}) {
        Rules machine(*findTitle(name));
        machine.force(best);
        EXPECT_TRUE(machine.awaitsGreatWin(*machine.play(100).front(), 2)) << name;
    }
}

// Numbers that have landed count.
TEST(OldTimers, HoldTheLastDrumBackForWinsThatNumbersMakeGreat) {
    struct {
        const char* name;
        std::int64_t bet;
        std::vector<int> stops;
        // Only the first stop differs, so it alone decides whether the win is worth waiting for.
        bool isAwaited;
    } const cases[] = {{"Machine187", 100, {12, 8, 0}, true}, {"Machine187", 100, {6, 8, 0}, false}};
    for (const auto& test : cases) {
        Rules machine(*findTitle(test.name), test.bet);
        machine.force({test.stops});
        EXPECT_EQ(machine.awaitsGreatWin(*machine.play(test.bet).front(), 2), test.isAwaited) << test.name;
    }
}

TEST(Machine219, EachFishOnALineOfFishWinsTheJackpotOfItsReel) {
    Rules machine(*findTitle("Machine219"));
    machine.force("3 FISH");
    const Spin& three = *machine.play(100).front();
    EXPECT_EQ(jackpotOf(three, "MINOR") + jackpotOf(three, "MAJOR") + jackpotOf(three, "GRAND"), 350);
    EXPECT_GT(jackpotOf(three, "FISH"), 0);
    machine.force("GRAND");
    const Spin& last = *machine.play(100).front();
    EXPECT_EQ(jackpotOf(last, "GRAND"), 200);
    // The jackpot of one reel must not bring those of the others.
    EXPECT_FALSE(last.getCombo("MINOR") || last.getCombo("MAJOR"));
    machine.force("WILD");
    // Wilds may win on their own, but they are no fish and bring no jackpot.
    EXPECT_FALSE(machine.play(100).front()->getCombo("GRAND"));
}

TEST(Machine208, AWindowFullOfCrownsTakesThePlaceOfItsLines) {
    Rules machine(*findTitle("Machine208"));
    // The totals are compared exactly, because lines paid on top of the window would raise them.
    for (const auto& [stops, bets] : {std::pair{std::vector{3, 10, 3}, 200}, {{10, 3, 10}, 150}, {{3, 3, 3}, 100}}) {
        machine.force({stops});
        EXPECT_EQ(machine.play(100).front()->totalFactor(), bets);
    }
}

// Any other offer can be worth more, so who leaves goes on as a good player would.
TEST(Machine066, GoesOnByItsAdviceForThoseWhoLeave) {
    Rules machine(*findTitle("Machine066"), 5000), simulated(*findTitle("Machine066"), 5000);
    simulated.IsSimulation = true;
    for (std::uint64_t seed = 1; seed <= 50; seed++) {
        for (Rules* each : {&machine, &simulated}) {
            // Both get the same seed in each round, so they draw the same numbers, and a different
            // win can only come from a different decision.
            each->Randomizer = engine::Random(seed);
            each->force({{1, 5, 17}});
            each->play(5000);
        }
        // The test never answers an offer: the simulation decides for itself, and the other game
        // has to end as if it had done so too.
        EXPECT_EQ(machine.game().front()->totalWin(), simulated.game().front()->totalWin());
    }
}

TEST(Machine166, OnlyALitFrameWinsJackpots) {
    Rules machine(*findTitle("Machine166"));
    int lit = 0;
    for (int game = 0; game < 400; game++) {
        machine.force("H7");
        lit += jackpotOf(*machine.play(100).front(), "GRAND") == 500;
    }
    // The frame is lit in about one of ten games. With 400 games the usual spread is about 6, so
    // 15 to 65 leaves room for chance but still fails if the frame is lit always or never.
    EXPECT_NEAR(lit, 40, 25);
    // With the frame forced, a single game is enough.
    machine.part("LitFrame").force("lit");
    machine.force("BAR WILD");
    EXPECT_EQ(jackpotOf(*machine.play(100).front(), "MINI"), 15);
}

TEST(Machine221, TheLastMedalMultipliesAJackpotWithAllItHolds) {
    Rules machine(*findTitle("Machine221"));
    machine.part("SideReel").force("MAJOR");
    machine.force("MEDAL 5X");
    // The side reel's jackpot is multiplied by 5 as well: 5 * 25 = 125.
    EXPECT_EQ(jackpotOf(*machine.play(100).front(), "MAJOR"), 125);
}

// The rack moves on from most of its blanks.
TEST(Machine017, TheRackShowsWhatTestersChoose) {
    Rules machine(*findTitle("Machine017"));
    // Sevens pay 50 bets, so the rack makes it 50, 200 or 500.
    for (const auto& [number, times] : {std::pair("BLANK", 1), {"X4", 4}, {"X10", 10}}) {
        machine.part("Rack").force(number);
        machine.force("SEVEN");
        EXPECT_EQ(machine.play(100).front()->totalFactor(), 50 * times) << number;
    }
}

// The reels never come down before a trigger, and never for less than was won without them.
TEST(Machine018, ReelsFromTheStageTurnTheirSymbolsWildOnlyForMore) {
    Rules machine(*findTitle("Machine018"));
    machine.part("StageReels").force("always");
    // A spin may hold no decision for this part, which counts as not lowered.
    const auto areLowered = [&](const Spin& spin) {
        const auto& decision = spin.Decisions[machine.part("StageReels").Number];
        return decision && decision->IsMade;
    };
    for (std::string_view preset : {"JACKPOT", "FREE"}) {
        machine.force(preset);
        EXPECT_FALSE(areLowered(*machine.play(100).front())) << preset;
    }
    int lowered = 0;
    for (int game = 0; game < 100; game++) {
        machine.force("BARS");
        const Spin& spin = *machine.play(100).front();
        lowered += areLowered(spin);
        // Lowered or not, no game may pay less than the line that was there before.
        EXPECT_GE(spin.totalFactor(), 2.6);  // a line of single bars
    }
    // Even when forced, the reels come down only if that wins more, so the test asks for a fair
    // share of the games and not for all 100.
    EXPECT_GT(lowered, 20);
}

TEST(Machine046, AFullAlbumWinsWhatItHoldsAndBeginsAnew) {
    Rules machine(*findTitle("Machine046"));
    Part& albums = machine.part("Albums");
    albums.force("MAJOR");
    // The second force adds to the first one, so that a single stamp completes this album.
    albums.force("nearly full");
    machine.force("STAMP");
    // The first spin is followed by at least 20 more.
    EXPECT_GE(machine.play(100).size(), 21U);
    machine.force("STAMP");
    // The same stamp now lands in an album begun anew and completes nothing.
    EXPECT_EQ(machine.play(100).size(), 1U);
    // What the machine keeps between games is searched as text, and shown in full if the album is
    // not there.
    EXPECT_NE(machine.kept(true).find("[14,6,24]"), std::string::npos) << machine.kept(true);
}

}  // namespace
}  // namespace pyxa
