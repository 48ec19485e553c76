#include <gmock/gmock.h>

#include <functional>
#include <set>

#include "slots/engine/math/StandardMathConfig.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct Config : StandardMathConfig {
    Config() : StandardMathConfig("Z:Wild A B=2.5 FG* STAR~=1*") {}
    using StandardMathConfig::addContext;
    using StandardMathConfig::addReels;
    using StandardMathConfig::addRuleSet;
    using StandardMathConfig::payTable;
    using StandardMathConfig::rules;
    using StandardMathConfig::weightedNumbers;
};

TEST(MathConfig, ReadsThePayTable) {
    Config config;
    EXPECT_EQ(config.symbol("Z")->Name, "Wild");
    EXPECT_TRUE(std::isnan(config.symbol("A")->Factor()));
    EXPECT_EQ(config.symbol("B")->Factor(), 2.5);
    EXPECT_TRUE(config.symbol("FG")->IsBonus);

    const SlotReel& reel = config
                                 .addReels(R"(
        first   2 | A:3 B:0 Z:5
                    FG
        second  1 | A A
    )")
                                 ->Reels[0];
    EXPECT_EQ(reel.Id, "first");
    EXPECT_EQ(reel.DefaultReelStop, 2);
    EXPECT_THAT(reel.Strip(), testing::ElementsAreArray(config.symbols("A B Z FG")));
    EXPECT_EQ(reel.Weights.sum(), 9);

    std::string order;
    for (const SlotRule& rule : sortRulesByFactorDescending(config.payTable("Z", R"(
             run  4  3    2
             A    5  1    0.5
             B    5  1.5  -
         )"))) {
        order += rule.Name + " ";
    }
    EXPECT_EQ(order, "A_4 B_4 B_3 A_3 A_2 ");
}

TEST(MathConfig, GivesEachStarOnAReelAValueOfItsOwn) {
    Config config;
    const auto strip = config.addReels("reel 0 | STAR A STAR")->Reels[0].Strip();
    EXPECT_NE(strip[0], strip[2]);
    EXPECT_EQ(*strip[0], *strip[2]);
    EXPECT_EQ(*strip[0], *config.symbol("STAR"));
    EXPECT_FALSE(*strip[0] == *strip[1]);
    static_cast<DynamicSlotSymbol*>(strip[0])->SetFactor(7);
    EXPECT_EQ(strip[2]->Factor(), 1);
}

TEST(MathConfig, ChangesItsChecksumWithEveryNumber) {
    std::set<std::uint64_t> checksums;
    for (std::string_view strip : {"A B", "B A", "A:2 B", "A B:2"}) {
        for (std::string_view rules : {"X 1 all A\n Y 1 all B", "Y 1 all B\n X 1 all A", "X 1 all A\n Y 2 all B"}) {
            Config config;
            config.addReels("reel 0 | " + std::string(strip));
            config.addRuleSet(0, createLines_3x3(1), config.rules(rules));
            checksums.insert(config.checksum());
        }
    }
    EXPECT_EQ(checksums.size(), 12U);
}

TEST(MathConfig, RefusesFaultyTables) {
    Config config;
    const auto line = createLines_3x3(1);
    const auto reels = config.addReels("reel 0 | A");
    config.addContext({0, reels, {}, Evaluator::NoSymbolFactor});
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { config.addReels("reel 0 | A X"); }, "The machine has no symbol 'X'"},
        {[&] { config.addReels("reel 0 | "); }, "reel: Symbols and weights should not be empty"},
        {[&] { config.addReels("reel 0 | A:many"); }, "'many' is no number"},
        {[&] { config.addReels("reel 0 | A:-1"); }, "A weight is negative: -1"},
        {[&] {
             config.addReels("reel 0 | A", {-1, 1});
         },
         "reel: A row is missing"},
        {[&] { config.rules("X -1 all A"); }, "X: Factor should have positive value"},
        {[&] { config.rules("X nan all A"); }, "X: Factor should have positive value"},
        {[&] { config.rules("X 1 any=0 A"); }, "X: Symbol count should have positive value"},
        {[&] { config.rules("X 1 some A"); }, "No rule wins by 'some'"},
        {[&] { config.payTable("", "run 3 2\n A 1"); }, "A pay is missing or too much in ' A 1'"},
        {[&] { config.addRuleSet(0, line, config.rules("X 1 all A\n X 1 all B")); }, "Rule: X is already added!"},
        {[&] {
             config.addRuleSet(0, {line[0], line[0]}, {});
         },
         "Line: LINE_01 is already added!"},
        {[&] {
             config.addContext({0, reels, {}, Evaluator::NoSymbolFactor});
         },
         "Context is existing."},
        {[&] { config.ActivateContext(7); }, "Context is not existing."},
        {[&] { createLines_3x3(21); }, "There are 20 lines, not 21"},
    };
    for (const auto& [build, message] : cases) {
        EXPECT_THAT(build, testing::ThrowsMessage<std::invalid_argument>(message));
    }
}

TEST(Lines, AreNamedAndLaidOutAsTheTablesSay) {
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
    EXPECT_THAT(createHorizontalLines_9x1(9)[4]->Cells, testing::ElementsAre(Cell{2, 0}, Cell{4, 0}, Cell{6, 0}));
    EXPECT_EQ(createField(15, 1)->Name, "FIELD_15x1");
    EXPECT_EQ(createField(5, 3)->Cells.size(), 15U);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
