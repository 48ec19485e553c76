/*
 * Feeds short text tables to a math config and compares the reels, weights, rules and error
 * messages that come out, then checks the functions that lay out lines. The tables use four
 * symbols which a small config adds on construction. Each test builds its own config, so reels and
 * settings such as TunedTimes don't carry over from one test to the next. Within a test they do:
 * later tables may refer to reels that were added before.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <functional>
#include <set>

#include "slots/engine/math/StandardMathConfig.h"

namespace pyxa {
namespace {

struct Config : StandardMathConfig {
    // The first test reads the suffixes back: the word after a colon is the Name, the number after
    // an equals sign the factor, and a star sets IsBonus. A has no number, and its factor is NaN.
    // As NaN equals nothing, not even itself, it has to be tested with isnan.
    Config() { addSymbols("Z:Wild A B=2.5 FG*"); }
};

TEST(MathConfig, ReadsSymbolsAndStrips) {
    Config config;
    EXPECT_EQ(config.symbol("Z")->Name, "Wild");
    EXPECT_EQ(config.symbol("Wild"), config.symbol("Z"));
    EXPECT_TRUE(std::isnan(config.symbol("A")->factor()));
    EXPECT_EQ(config.symbol("B")->factor(), 2.5);
    EXPECT_TRUE(config.symbol("FG")->IsBonus);

    // The line with FG has no bar and so continues the reel above it. The number before a bar is
    // the reel's default stop, and "= 1" takes over the first reel.
    const auto& reels = config
                            .addReels("", R"(
        2 | A:3 B:0 Z:5
            FG
        1 | A A
        0 | = 1
    )")
                            ->Reels;
    ASSERT_EQ(reels.size(), 3);
    EXPECT_EQ(reels[0].Id, "reel 1");
    EXPECT_EQ(reels[0].DefaultReelStop, 2);
    EXPECT_EQ(reels[2].DefaultReelStop, 0);
    // A copied reel has the strip and weights of its source but keeps its own default stop. Both
    // sums are 3 + 0 + 5 + 1 = 9, since FG has no weight written and counts 1.
    for (int like : {0, 2}) {
        const SlotReel& reel = reels[static_cast<std::size_t>(like)];
        EXPECT_THAT(reel.strip(), testing::ElementsAreArray(config.symbols("A B Z FG")));
        EXPECT_EQ(reel.Weights.sum(), 9);
    }
    // A bare "= 2" means the second reel of the set without a name, even inside another set. "=
    // free 1" reaches back to a reel of the very set that is being read.
    const auto& free = config.addReels("free", "0 | B \n 0 | = 2 \n 0 | = free 1")->Reels;
    EXPECT_THAT(free[1].strip(), testing::ElementsAreArray(config.symbols("A A")));
    EXPECT_THAT(free[2].strip(), testing::ElementsAreArray(config.symbols("B")));
}

TEST(MathConfig, FillsTheGapsOfAStripAndTunesWhatIsMarked) {
    Config config;
    config.TunedTimes = 1.5;
    // What stands before the slash fills the gaps between the other symbols, so two symbols make a
    // strip of four. The question mark has the weight tuned: 9 * 1.5 = 13.5, rounded to 14, in
    // both places.
    const SlotReel& reel = config.addReels("", "1 | B:9? / A:3 FG")->Reels[0];
    EXPECT_THAT(reel.strip(), testing::ElementsAreArray(config.symbols("B A B FG")));
    EXPECT_EQ(reel.Weights.sum(), 14 + 3 + 14 + 1);
    // Three fillers fall from 10 to 5 and lose 15 together. The plus weights 30 and 10 share that
    // in proportion: 11.25 and 3.75, rounded to 11 and 4, which gives 41 and 14. FG is unmarked
    // and stays at 4.
    config.TunedTimes = 0.5;  // what marked weights lose, those with a plus share
    const WeightList& weights = config.addReels("fewer", "1 | B:10? / A:30+ FG:4 A:10+")->Reels[0].Weights;
    EXPECT_THAT((std::vector{weights[1], weights[3], weights[5]}), testing::ElementsAre(41, 4, 14));
    // With 20 as the last argument the marked weight is expected at 10, which is 20 * 0.5, and the
    // plus weight gains nothing.
    const WeightList& replaced = config.addReels("replaced", "1 | B:10? / A:30+ FG:4", 3, 20)->Reels[0].Weights;
    EXPECT_THAT((std::vector{replaced[0], replaced[1], replaced[3]}), testing::ElementsAre(10, 30, 4));
}

TEST(MathConfig, AWindowReachesAroundItsStop) {
    Config config;
    // An even number of rows has no middle one, and the extra row goes after the stop: 4 rows
    // reach from -1 to 2.
    const std::pair<int, std::vector<int>> cases[] = {{1, {0}}, {3, {-1, 0, 1}}, {4, {-1, 0, 1, 2}}};
    for (const auto& [rows, offsets] : cases)
        EXPECT_EQ(config.addReels(std::to_string(rows), "0 | A", rows)->Reels[0].Offsets, offsets);
}

TEST(MathConfig, TriesTheBestPayFirst) {
    Config config;
    config.addGroup("ANY", "A B");
    std::string order;
    for (const SlotRule& rule : config.rules(R"(
             run with Z  4  3    2
             A           5  1    0.5
             B           5  1.5  -
             ANY         2  -    -
         )")) {
        order += rule.Name + ":" + std::to_string(rule.Symbols.size()) + " ";
    }
    // The pays fall from 5, 5, 2, 1.5 and 1 to 0.5, and equal pays keep the order of the table, A
    // before B. A dash makes no rule. The number after the colon counts the symbols that fit, with
    // Z among them, so the group ANY has 3.
    EXPECT_EQ(order, "A_4:2 B_4:2 ANY_4:3 B_3:2 A_3:2 A_2:2 ");
    // A name may have several words: it reaches up to the pay.
    EXPECT_EQ(config.rules("ANY OF THEM 0.5 any>=2 ANY Z")[0].Name, "ANY OF THEM");
}

TEST(MathConfig, CoinsOfOneKindShareTheirValues) {
    Config config;
    const Symbol coin = config.symbol("A"), five = config.withFactor(coin, 5);
    EXPECT_EQ(five->factor(), 5);
    EXPECT_TRUE(five->is(coin));
    EXPECT_FALSE(five->is(nullptr)) << "some machines lack a symbol that a part asks for";
    // Asking again for the same factor gives the same pointer, so such symbols can be compared by
    // address.
    EXPECT_EQ(config.withFactor(coin, 5), five);
    EXPECT_NE(config.withFactor(coin, 6), five);
}

TEST(MathConfig, ChangesItsChecksumWithEveryNumber) {
    std::set<std::uint64_t> checksums;
    // The variants differ in as little as possible: "A:2 B" and "A B:2" have equal sums, and two
    // of the rule tables differ in nothing but their order. Four strips times three tables make 12
    // checksums, and any two that met would leave fewer in the set.
    for (std::string_view strip : {"A B", "B A", "A:2 B", "A B:2"}) {
        for (std::string_view rules : {"X 1 all A\n Y 1 all B", "Y 1 all B\n X 1 all A", "X 1 all A\n Y 2 all B"}) {
            Config config;
            config.addReels("", "0 | " + std::string(strip));
            config.addRuleSet(createLines_3x3(1), config.rules(rules));
            checksums.insert(config.checksum());
        }
    }
    EXPECT_EQ(checksums.size(), 12U);
}

TEST(MathConfig, RefusesFaultyTables) {
    Config config;
    const auto line = createLines_3x3(1);
    // The lambdas run one after another in the loop below, all on the same config. A message has
    // to match in full, not just in part.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { config.addReels("", "0 | A X"); }, "The machine has no symbol 'X'"},
        {[&] { config.addReels("", "\n"); }, "The table has no reels"},
        {[&] { config.addReels("low", "0 | "); }, "low reel 1: Symbols and weights should not be empty"},
        {[&] { config.addReels("", "0 | A:many"); }, "'many' is no number"},
        {[&] { config.addReels("", "0 | A:-1"); }, "A weight is negative: -1"},
        {[&] { config.addReels("low", "0 | A:0 B:0"); }, "low reel 1: A reel can't stop where all weights are 0"},
        {[&] { config.addReels("", "first | A"); }, "'first' is no number"},
        {[&] { config.addReels("", "0 | = high 1"); }, "The machine has no reels 'high'"},
        {[&] { config.addReels("few", "0 | A \n 0 | = few 3"); }, "'= few 3' names no reel"},
        {[&] { config.addReels("few", "0 | = few 0"); }, "'= few 0' names no reel"},
        {[&] { config.rules(""); }, "The table has no pays"},
        {[&] { config.rules("X -1 all A"); }, "X: Factor should have positive value"},
        {[&] { config.rules("X nan all A"); }, "X: Factor should have positive value"},
        {[&] { config.rules("X 1 any=0 A"); }, "X: Symbol count should have positive value"},
        {[&] { config.rules("X 1 run=some A"); }, "'some' is no number"},
        {[&] { config.rules("X 1 some A"); }, "No rule wins by 'some'"},
        {[&] { config.rules(" X 1 all"); }, "'X 1 all' lacks a name, a pay, a condition or symbols"},
        {[&] { config.rules("run with Z 3 2\n A 1"); }, "A pay is missing or too much in 'A 1'"},
        {[&] { config.addRuleSet(line, config.rules("X 1 all A\n X 1 all B")); }, "Rule: X is already added!"},
        {[&] { config.addRuleSet({line[0], line[0]}, {}); }, "Line: LINE_01 is already added!"},
        {[&] { config.presets("X: 0 0 0 mega_wim"); },
         "'mega_wim' is no kind of win: there are ignore no_win small_win medium_win big_win super_win mega_win "
         "mini_game free_game scripted_win"},
        {[&] { createLines_3x3(21); }, "There are 20 lines, not 21"},
    };
    for (const auto& [build, message] : cases)
        EXPECT_THAT(build, testing::ThrowsMessage<std::invalid_argument>(message));
}

TEST(Lines, AreNamedAndLaidOutAsTheTablesSay) {
    // The index counts from 0 but the names of lines from 1, so [9] is LINE_10. Ways are named
    // from 0, and their rows are the digits of the number to base 3: 14 = 1 * 9 + 1 * 3 + 2 gives
    // 112.
    const std::pair<Line, std::string> cases[] = {
        {createLines_3x3(20)[9], "LINE_10 001"},
        {createLines_5x3(50)[5], "LINE_06_5x3 00100"},
        {createLines_5x3_ALT(50)[5], "LINE_06_5x3_ALT 12221"},
        {createLines_5x4(50)[49], "LINE_50_5x4 11122"},
        {createWays_3x3()[14], "LINE_14 112"},
    };
    for (const auto& [line, expected] : cases) {
        std::string text = line->Name + " ";
        for (Cell cell : line->Cells) text += std::to_string(cell.Row);
        EXPECT_EQ(text, expected);
    }
    // Read as a square of three by three, numbered row by row from 0, reels 2, 4 and 6 form a
    // diagonal.
    EXPECT_THAT(createHorizontalLines_9x1(9)[4]->Cells, testing::ElementsAre(Cell{2, 0}, Cell{4, 0}, Cell{6, 0}));
    EXPECT_EQ(createField(15, 1)->Name, "FIELD_15x1");
    EXPECT_EQ(createField(5, 3)->Cells.size(), 15U);
}

}  // namespace
}  // namespace pyxa
