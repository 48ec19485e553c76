#include "slots/engine/parts/HoldAndRespinRule.h"

#include "slots/engine/parts/tests/PartsTest.h"

namespace Kelvra::Pyxa::Slots {
namespace {

using Wins = std::vector<double>;

const ValuedCoins coins{.Coin = "C", .Values = "2:1"};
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
    const auto machine = toyWith(respins, [](ToyMachine& m) {
        m.add(coins);
        m.add(FreeSpins{.When = "any>=1 S", .Count = "2", .More = "none"});
    });
    for (const auto& test : cases) {
        EXPECT_EQ(play(*machine, test.symbols), test.wins) << test.what;
        std::string modes = "-";
        for (const auto& spin : machine->game().subspan(1))
            modes += std::string(" ") + machine->Tables.context(spin->Mode()).Name[0];
        EXPECT_EQ(modes, test.modes) << test.what;
        EXPECT_EQ(middleRow(*machine->game().back()), test.last) << test.what;
    }
}

TEST(HoldAndRespin, MayGatherCoinsUntilFreeSpinsAreOver) {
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
    for (const auto& [symbols, wins, last] : cases) {
        EXPECT_EQ(play(*machine, symbols), wins) << symbols;
        EXPECT_EQ(middleRow(*machine->game().back()), last) << symbols;
    }
}

// Whatever the strips hold: these are half full of coins.
TEST(HoldAndRespin, AsManyCoinsJoinAsAreDrawn) {
    const std::pair<std::string_view, Wins> cases[] = {
        {"1: 1, 2: 1", {0, 0, 2}}, {"1: 0 0 1, 2: 1", {0, 106}}, {"1: 0 1, 2: 0 1", {0, 0, 106}}};
    for (const auto& [joining, wins] : cases) {
        const auto machine =
            toyWith(HoldAndRespin{.From = 1, .Count = 2, .New = joining, .FullPays = 100}, [](ToyMachine& m) {
                m.reels("0 | X C \n 0 | = 1 \n 0 | = 1");
                m.add(coins);
            });
        for (int game = 0; game < 20; game++) EXPECT_EQ(play(*machine, "XCX"), wins) << joining;
    }
}

// One open reel shows a W, a second one a coin, and the others nothing.
TEST(HoldAndRespin, WheelMultipliesCoinsButNotTheFullWindow) {
    const std::pair<std::string_view, Wins> cases[] = {
        {"", {0, 0, 2}}, {"coin", {0, 0, 0, 4}}, {"wheel", {0, 0, 0, 6}}, {"wheel coin", {0, 112}}};
    for (const auto& [onOneEach, wins] : cases) {
        const HoldAndRespin part{
            .From = 1, .Count = 2, .FullPays = 100, .Reels = "own", .OnOneEach = onOneEach, .Wheel = "W"};
        const auto machine = toyWith(part, [](ToyMachine& m) {
            m.reels("own", "0 | X C:0 W:0 \n 0 | = own 1 \n 0 | = own 1");
            m.reels("coin", "0 | X:0 C W:0");
            m.reels("wheel", "0 | X:0 C:0 W");
            m.add(coins);
            m.add(Wheel{.Name = "W", .Wedges = "3:1"});
        });
        for (int game = 0; game < 10; game++) EXPECT_EQ(play(*machine, "XCX"), wins) << onOneEach;
    }
}

TEST(HoldAndRespin, TellsWhichNumbersAreMissing) {
    for (const std::string_view joining : {"", "1: 1", "2: 0", "2: 1 1 1"}) {
        const HoldAndRespin part{.From = 2, .New = joining};
        EXPECT_THROW(toyWith(part, [](ToyMachine& m) { m.add(coins); }), std::invalid_argument) << joining;
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
