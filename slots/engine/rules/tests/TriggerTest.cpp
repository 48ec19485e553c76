/*
 * Plays toy machines at forced stops and checks what a Trigger makes of the spin: its counts, and
 * by reel whether the symbols are greeted and whether the reel is awaited. One test asks the
 * machine itself about great wins instead. S stands once on each strip, so the three stops settle
 * what a case shows. Each test describes its machine, forces the stops, and only then plays and
 * asks.
 */
#include "slots/engine/rules/Trigger.h"

#include <gmock/gmock.h>

#include "slots/engine/rules/tests/ToyMachine.h"

namespace pyxa {
namespace {

// Three reels of three rows. By their stop they show S in the top row, in the middle, below, or not at all.
constexpr int below = 1, middle = 2, top = 3, none = 5;

// Greeting goes by what can still come when a reel lands. With any>=3, S on reels 1 and 2 is
// cheered even if reel 3 then misses. After a miss on reel 2, the S on reel 3 is not, since three
// are out of reach.
TEST(Trigger, BeginsOnceItsSymbolsAreInSight) {
    struct {
        std::string_view when;
        std::vector<int> stops;
        std::vector<int> counts;      // by line
        std::string greeted;          // by reel, an x where its symbols are cheered when they land
        std::string awaited = "---";  // where the reel is held back
    } const cases[] = {
        {"any>=3 S", {top, below, middle}, {3}, "xxx", "--x"},
        {"any>=3 S", {top, below, none}, {}, "xx-", "--x"},
        {"any>=3 S", {top, none, below}, {}, "x--"},
        {"any=2 S", {top, none, below}, {2}, "x-x"},
        {"ways>=2 S", {none, top, top}, {}, "---"},
        {"ways>=2 S", {top, top, top}, {3}, "xxx"},
        {"ways>=1 S", {top, none, top}, {1}, "x--"},
        {"any=2 S on reels 1 3", {top, top, middle}, {2}, "x-x"},
        {"ways>=2 S on reels 2 3", {none, top, top}, {2}, "-xx"},
        {"any=1 S on line", {top, middle, none}, {1}, "-x-"},
        {"any=1 S on line", {top, below, none}, {}, "---"},
        {"all S on line", {middle, middle, middle}, {3}, "xxx", "--x"},
        {"all S on line", {middle, top, middle}, {}, "x--"},
        {"any>=2 S on lines", {middle, middle, top}, {2, 2}, "xxx"},
        {"any>=2 S thrilling 1", {top, below, middle}, {3}, "xxx", "-xx"},
        {"any>=3 S in free", {top, below, middle}, {3}, "---"},
    };
    // Ways count from the first reel on without a gap: S on reels 2 and 3 alone gives nothing, and
    // top, none, top counts 1. The case "in free" still has its count of 3, though nothing is
    // greeted or awaited in this play.
    for (const auto& test : cases) {
        const auto machine = toy([&](ToyMachine& m) {
            m.symbols("S X");
            // S is at index 2 and a stop names the middle row, so stops 1, 2 and 3 show it below,
            // in the middle and on top. Stop 5 shows 4 to 6, all X.
            m.reels("0 | X X S X X X X \n 0 | = 1 \n 0 | = 1");
            m.lines(5, "XXX 1 all X");
            m.awaits(test.when);
        });
        machine->force({test.stops});
        const Spin& spin = *machine->play(1).front();
        const Trigger& trigger = *machine->triggers().front();
        EXPECT_EQ(trigger.counts(spin), test.counts) << test.when;
        // Empty counts mean that the trigger is not met, and in() has to agree with counts().
        EXPECT_EQ(trigger.in(spin) != nullptr, !test.counts.empty()) << test.when;
        std::string greeted, awaited;
        for (std::size_t reel = 0; reel < 3; reel++) {
            greeted += trigger.isGreeted(spin, reel) ? 'x' : '-';
            awaited += trigger.isAwaited(spin, reel) ? 'x' : '-';
        }
        EXPECT_EQ(greeted, test.greeted) << test.when << testing::PrintToString(test.stops);
        EXPECT_EQ(awaited, test.awaited) << test.when << testing::PrintToString(test.stops);
    }
}

// In a respin the first reel may be the one that everybody waits for.
TEST(Trigger, HeldReelsCountAsLanded) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("S X");
        m.reels("0 | X X S X X X X \n 0 | = 1 \n 0 | = 1");
        m.lines(1, "XXX 1 all X");
        m.awaits("any=3 S");
    });
    // The first reel misses and the other two show S, so any=3 hangs on the first one.
    machine->force({{none, top, below}});
    Spin& spin = *machine->play(1).front();
    const Trigger& trigger = *machine->triggers().front();
    EXPECT_FALSE(trigger.isAwaited(spin, 0));
    // Set after the play, on the same spin: isAwaited() must go by the reels as they are now, not
    // by an answer kept from before.
    for (std::size_t reel : {1, 2}) spin.Reels[reel].IsHeld = true;
    EXPECT_TRUE(trigger.isAwaited(spin, 0));
}

// Only the best win of the pay table is worth the wait, and only if it is great enough: 20 is when
// nothing beats it, 5 is not even then.
TEST(Trigger, OldTimersAwaitTheirBestWins) {
    struct {
        const char* what;
        std::string_view pays, awaits;
        std::vector<int> stops;
        std::string awaited;  // by reel
    } const cases[] = {
        {"two of three", "SSS 80 all S", "", {middle, middle, none}, "--x"},
        {"on another line", "SSS 80 all S", "", {top, top, middle}, "--x"},
        {"on no line", "SSS 80 all S", "", {top, below, middle}, "---"},
        {"the best it has", "SSS 20 all S", "", {middle, middle, none}, "--x"},
        {"nothing great", "SSS 5 all S", "", {middle, middle, none}, "---"},
        {"less than the best", "XXX 50 all X \n SSS 20 all S", "", {middle, middle, none}, "---"},
        {"besides what it names", "SSS 80 all S", "any=3 X on line", {middle, middle, none}, "--x"},
    };
    for (const auto& test : cases) {
        const auto machine = toy([&](ToyMachine& m) {
            m.oldTimer();
            m.symbols("S X O");
            // No strip has an X, so XXX 50 cannot come up here. It still makes the 20 for S second
            // best, which is why that case awaits nothing.
            m.reels("0 | O O S O O O O \n 0 | = 1 \n 0 | = 1");
            m.lines(3, test.pays);
            if (!test.awaits.empty()) m.awaits(test.awaits);
        });
        machine->force({test.stops});
        const Spin& spin = *machine->play(1).front();
        std::string awaited;
        for (std::size_t reel = 0; reel < 3; reel++) awaited += machine->awaitsGreatWin(spin, reel) ? 'x' : '-';
        EXPECT_EQ(awaited, test.awaited) << test.what;
    }
}

// What is only greeted must not change the mathematics that a machine was approved with.
TEST(Trigger, OfTheShowLeavesTheChecksumAlone) {
    const auto machine = toy([](ToyMachine& m) {
        m.symbols("S X");
        m.reels("0 | X X S X X X X \n 0 | = 1 \n 0 | = 1");
        m.lines(1, "XXX 1 all X");
    });
    const std::uint64_t checksum = machine->Tables.checksum();
    // Made after the checksum was taken, and handed the whole machine, so a change to its tables
    // would show in the last line.
    const Trigger trigger(*machine, "any>=1 S on line", Trigger::For::Show);
    machine->force({{middle, top, none}});
    const Spin& spin = *machine->play(1).front();
    EXPECT_TRUE(trigger.isGreeted(spin, 0));
    EXPECT_FALSE(trigger.isGreeted(spin, 1));
    // S in the middle of the first reel does meet any>=1 on the line, yet a trigger for the show
    // reports no hit.
    EXPECT_EQ(trigger.in(spin), nullptr);
    EXPECT_EQ(machine->Tables.checksum(), checksum);
}

}  // namespace
}  // namespace pyxa
