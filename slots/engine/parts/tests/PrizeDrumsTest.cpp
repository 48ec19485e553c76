/*
 * Tries prize drums on the three-reel toy machine and compares the win of the one spin with a sum
 * worked out by hand. The drums mostly have a single prize with any weight, so a draw can end in
 * just one way and the wins can be compared exactly.
 */
#include "slots/engine/parts/tests/PartsTest.h"

namespace pyxa {
namespace {

TEST(PrizeDrums, PayWhatTheyShow) {
    // In ABX the B counts double, so 1 + 2 = 3 symbols make TimesFor pay 5 twice. AAX counts 2,
    // which has no entry there. With MultiplyWins, AAA gets 3 * 4 + 5 = 17.
    struct {
        std::string_view what;
        PrizeDrums part;
        std::string_view symbols;
        double win;
    } const cases[] = {
        {"added up", {.When = "any=1 S", .Drums = "5:1 \n 10:1"}, "XXS", 15},
        {"with factors, which add up first", {.When = "any=1 S", .Drums = "5:1 \n 2X:1 \n 1X:1"}, "XXS", 15},
        {"and only if they are opened", {.When = "any=1 S", .Drums = "5:1"}, "AAA", 3},
        {"or multiply the line", {.When = "any=3 A", .Drums = "5:1 \n 4X:1", .MultiplyWins = true}, "AAA", 17},
        {"one for each symbol", {.When = "any>=1 S", .Drums = "5:1 \n 10:1 \n 20:1", .AreForSymbols = true}, "SSX", 15},
        {"or as far as they lead", {.When = "any=1 S", .Drums = "UP:1 \n 10:1 UP:0 \n 99:1"}, "XXS", 10},
        {"as often as the symbols say",
         {.When = "any>=2 A B", .Drums = "5:1", .Doubles = "B", .TimesFor = "3:2"},
         "ABX",
         10},
        {"and not for too few of them",
         {.When = "any>=2 A B", .Drums = "5:1", .Doubles = "B", .TimesFor = "3:2"},
         "AAX",
         0},
        {"one after another until all are full",
         {.When = "any=1 S", .Drums = "5:1 \n 10:1", .Filling = "0 1 \n 0 1", .FullPays = 100},
         "XXS",
         115},
        {"or until no turn is left",
         {.When = "any=1 S", .Drums = "5:1 \n 5:1", .Filling = "0 1 \n 1 0", .FullPays = 100},
         "XXS",
         5},
    };
    for (const auto& test : cases) {
        const auto machine = toyWith(test.part);
        // A second game on the same machine must win the same.
        for (int game = 0; game < 2; game++)
            EXPECT_EQ(play(*machine, test.symbols), std::vector{test.win}) << test.what;
    }
}

}  // namespace
}  // namespace pyxa
