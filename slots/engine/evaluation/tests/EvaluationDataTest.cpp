/*
 * Checks two things that a spin's result must get right without a whole machine: how factors and
 * jackpots become coins, and how replaced symbols on a reel are taken back.
 */
#include <gmock/gmock.h>

#include <limits>

#include "slots/engine/evaluation/tests/ToyMachine.h"

namespace Kelvra::Pyxa::Slots {
namespace {

TEST(EvaluationData, RoundsHalfACoinToTheEvenNeighbour) {
    constexpr auto most = std::numeric_limits<std::int64_t>::max();
    // The products 2.5, 7.5 and 3.5 become 2, 8 and 4. Twice most / 2 + 2 is just past what 64
    // bits hold, and 1e300 far past it: both pay the most.
    struct {
        double factor;
        std::int64_t wager, win;
    } const cases[] = {{0.5, 5, 2}, {1.5, 5, 8}, {0.7, 5, 4}, {0.25, 10, 2}, {2, most / 2 + 2, most}, {1e300, 1, most}};
    for (const auto& test : cases) {
        SlotEvaluationData data;
        data.Wager = test.wager;
        data.addFeatureCombo({"Prize", test.factor, ComboType::BONUS_GAME});
        data.finalizeTotalFactor();
        EXPECT_EQ(data.TotalWin(), test.win) << test.factor << " x " << test.wager;
    }
}

TEST(EvaluationData, AddsJackpotsToTheWin) {
    SlotEvaluationData data;
    data.Wager = 10;
    data.TotalFactor = 0.25;
    data.addProgressiveJackpotContribution("grand", 1000);
    data.addProgressiveJackpotContribution("grand", 9);
    // 0.25 x 10 is 2.5 and rounds to 2, and the first 1000 is added. The 9 under the same name is
    // ignored.
    EXPECT_EQ(data.TotalWin(), 1002);
    data.addProgressiveJackpotContribution("major", std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(data.TotalWin(), std::numeric_limits<std::int64_t>::max());
}

TEST(EvaluationData, PutsReplacedSymbolsBack) {
    ToyMathConfig config;
    const Symbol b = config.symbol("B");
    const Symbol c = config.symbol("C");
    const SlotReel& reel = config.addReels("reel 0 | A A A A")->Reels[0];
    auto names = [](const ReelEvaluationData& data) {
        std::string names;
        for (Symbol symbol : data.VisibleStops()) names += symbol->Name;
        return names;
    };
    ReelEvaluationData data(reel);
    EXPECT_EQ(names(data), "");
    data.setTargetStop(-1);
    // Stop -1 is the last of four, index 3, and the window wraps round the end of the strip.
    EXPECT_THAT(data.VisibleStopsIndexes(), testing::ElementsAre(2, 3, 0));
    data.replaceSymbol(2, b);
    // Replaced twice, yet taking it back must lead to the A of the strip and not to the B between.
    data.replaceSymbol(2, c);
    data.replaceSymbol(3, b, true);
    data.replaceSymbol(0, c);
    EXPECT_EQ(names(data), "CBC");
    data.revertReplacedSymbols([](Symbol symbol) { return symbol->Name == "B"; });
    // The predicate names what stays: B is spared, and both C turn back into A.
    EXPECT_EQ(names(data), "ABA");
    data.replaceSymbol(0, c);
    data.revertReplacedSymbols([](Symbol symbol) { return symbol->Name == "C"; });
    data.revertReplacedSymbols();
    // What a predicate has spared once stays for good: even the call without one leaves C in
    // place.
    EXPECT_EQ(names(data), "ABC");
    EXPECT_EQ(reel.Strip()[0]->Name, "A");
}

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
