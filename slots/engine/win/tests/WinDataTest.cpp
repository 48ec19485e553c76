/*
 * Checks how wins are turned into what is shown: cells and lines from one combination, several
 * wins merged into one, and a win of ways split into single ways.
 */
#include <gmock/gmock.h>

#include "slots/engine/win/WinControllerDefault.h"

namespace pyxa {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(WinDataTest, ACombinationHitsAPartOfItsLine) {
    // Each digit is the row on one reel, so 01210 goes from row 0 on the first reel to row 2 on
    // the third and back.
    const Line line = createLine("LINE_04", "01210");
    // Bits 0 to 2 are set, so the first three cells of the line are hit and reel 3 is not.
    const Combo combo{.RuleName = "A_3", .Factor = 5, .Line = line.get(), .Hits = 0b111};
    const WinData win = WinData::of(combo);
    EXPECT_THAT(win.Hits, ElementsAre(Cell{0, 0}, Cell{1, 1}, Cell{2, 2}));
    EXPECT_THAT(win.Lines, ElementsAre(line.get()));
    EXPECT_TRUE(win.hitsReel(2));
    EXPECT_FALSE(win.hitsReel(3));
    EXPECT_THAT(WinData::of({.RuleName = "JACKPOT", .Factor = 100}).Hits, IsEmpty()) << "a feature lies on no line";
}

TEST(WinDataTest, MergedWinsShowEachCellOnceAndTheLinesThatMayBeSeen) {
    const Line first = createLine("LINE_01", "11111"), second = createLine("LINE_06", "00100");
    // Cell 2, 1 comes three times and is kept once, in the order of first appearance. The first
    // line belongs only to wins that hide their lines, so it is dropped though its cells stay.
    const WinData merged = WinData::merge({{{first.get()}, {{0, 1}, {1, 1}, {2, 1}}, false},
                                           {{second.get()}, {{0, 0}, {1, 0}, {2, 1}}, true},
                                           {{second.get()}, {{2, 1}}, true},
                                           {{first.get()}, {{0, 1}}, false}});
    EXPECT_THAT(merged.Hits, ElementsAre(Cell{0, 1}, Cell{1, 1}, Cell{2, 1}, Cell{0, 0}, Cell{1, 0}));
    EXPECT_THAT(merged.Lines, ElementsAre(second.get()));
    EXPECT_TRUE(merged.ShowLines);
}

TEST(WinDataTest, AWinOfWaysIsSplitIntoItsWays) {
    const auto split = [](std::vector<Cell> hits) {
        std::vector<std::vector<Cell>> ways;
        for (const WinData& way : splitIntoWays({{}, std::move(hits)})) {
            ways.push_back(way.Hits);
        }
        return ways;
    };
    // Two cells on reel 0, one on reel 1 and two on reel 2 make 2 × 1 × 2 = 4 ways; the last reel
    // changes fastest.
    EXPECT_THAT(
        split({{0, 0}, {0, 2}, {1, 1}, {2, 0}, {2, 1}}),
        ElementsAre(ElementsAre(Cell{0, 0}, Cell{1, 1}, Cell{2, 0}), ElementsAre(Cell{0, 0}, Cell{1, 1}, Cell{2, 1}),
                    ElementsAre(Cell{0, 2}, Cell{1, 1}, Cell{2, 0}), ElementsAre(Cell{0, 2}, Cell{1, 1}, Cell{2, 1})));
    // With no hit on reel 0 these can't be ways from the first reel, so they stay one win in the
    // given order.
    EXPECT_THAT(split({{1, 0}, {3, 2}, {3, 1}}), ElementsAre(ElementsAre(Cell{1, 0}, Cell{3, 2}, Cell{3, 1})))
        << "scatters anywhere";
}

}  // namespace
}  // namespace pyxa
