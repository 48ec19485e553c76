/*
 * Checks which stops beside a reel's window get their symbol swapped, by reading the whole strip
 * after each call. The strip is S A A S S A, and B appears only where a swap took place.
 */
#include <gmock/gmock.h>

#include "slots/engine/evaluation/ReplacementSymbolsController.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(ReplacementSymbolsTest, OnlyTeasersBesideTheWindowAreSwapped) {
    SlotSymbol scatter("S", NAN, true, 1), plain("A", NAN, false, 2), other("B", NAN, false, 3);
    // A single variant makes the random choice certain.
    ReplacementSymbolsController replacements({&scatter}, {&other});
    const std::vector<SlotReel> reels{{"reel",
                                         0,
                                         {&scatter, &plain, &plain, &scatter, &scatter, &plain},
                                         WeightList({1, 1, 1, 1, 1, 1}),
                                         {-1, 0, 1},
                                         0}};
    const auto after = [&](auto replace) {
        // Each call starts from a new result, so swaps do not add up.
        SlotEvaluationData data;
        data.initializeReelsData(reels, {});
        data.ReelsData()[0]->setTargetStop(2);  // shows stops 1 to 3
        replace(data);
        std::string names;
        for (const SlotSymbol* symbol : data.ReelsData()[0]->Strip()) names += symbol->Name;
        return names;
    };
    // The window shows stops 1 to 3, so the top neighbour is stop 0 and the bottom one stop 4.
    EXPECT_EQ(after([&](auto& data) { replacements.CheckAllTopSymbols(data); }), "BAASSA");
    EXPECT_EQ(after([&](auto& data) { replacements.CheckAllBottomSymbols(data); }), "SAASBA");
    // An offset of -1 moves from stop 4 to stop 3.
    EXPECT_EQ(after([&](auto& data) { replacements.CheckAllBottomSymbols(data, -1); }), "SAABSA");
    EXPECT_EQ(after([&](auto& data) { replacements.CheckAllTopSymbols(data, 1); }), "SAASSA") << "a plain symbol";
    // Counted from the end of the strip, not from the reel's stop: -2 of six is stop 4.
    EXPECT_EQ(after([&](auto& data) { replacements.ReplaceSymbols(data, {-2}); }), "SAASBA");
    EXPECT_THROW(after([&](auto& data) { replacements.ReplaceSymbols(data, {1, 2}); }), std::invalid_argument);
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
