/*
 * Tests how a Spin turns factors of the bet into whole coins, and how a SpunReel shows a window of
 * its strip. The win tests set the bet, and where needed the way of cutting, before they pay and
 * read the total. The reel test stops one reel twice and replaces a symbol in between.
 */
#include <gmock/gmock.h>

#include <limits>

#include "slots/engine/math/StandardMathConfig.h"
#include "slots/engine/rules/Spin.h"

namespace pyxa {
namespace {

constexpr auto most = std::numeric_limits<std::int64_t>::max();

// 2.5 coins become 2, but 7.5 become 8. Twice most / 2 + 2 is just past the largest count, so the
// win stays at most instead of overflowing.
TEST(Spin, RoundsHalfACoinToTheEvenNeighbour) {
    struct {
        double factor;
        std::int64_t bet, win;
    } const cases[] = {{0.5, 5, 2}, {1.5, 5, 8}, {0.7, 5, 4}, {0.25, 10, 2}, {2, most / 2 + 2, most}, {1e300, 1, most}};
    for (const auto& test : cases) {
        Spin spin;
        spin.Bet = test.bet;
        spin.pay("Prize", test.factor);
        EXPECT_EQ(spin.totalWin(), test.win) << test.factor << " x " << test.bet;
    }
}

// Two wins of 2.5 give 2 + 2, not 5. In doubles 0.29 x 100 falls just short of 29, yet no coin may
// be lost.
TEST(Spin, CutsEachWinToWholeCoinsOnOldTimers) {
    struct {
        std::vector<double> factors;
        std::int64_t bet, win;
    } const cases[] = {{{0.5, 0.5}, 5, 4}, {{0.29}, 100, 29}, {{1.0 / 9, 3.0 / 9}, 50, 21}, {{1e300, 1}, 1, most}};
    for (const auto& test : cases) {
        Spin spin;
        spin.Bet = test.bet;
        spin.CutsWins = true;
        for (double factor : test.factors) spin.pay("Prize", factor);
        EXPECT_EQ(spin.totalWin(), test.win) << test.factors[0] << " x " << test.bet;
    }
}

// 1.6 + 1.6 + 0.8 coins are four, though none of them is a whole one.
TEST(Spin, MayAddToAGameThatIsCutAsAWhole) {
    double before = 0;
    std::vector<std::int64_t> wins;
    for (double factor : {0.16, 0.16, 0.08}) {
        Spin spin;
        spin.Bet = 10;
        // In bets, not coins, and a zero counts as set: 1.6 gives 1, not 2. Then 3.2 is cut to 3,
        // less 1 leaves 2, and 4 less 3 leaves 1.
        spin.WonBefore = before;
        spin.pay("Prize", factor);
        wins.push_back(spin.totalWin());
        before += factor;
    }
    EXPECT_THAT(wins, testing::ElementsAre(1, 2, 1));
}

TEST(Spin, AddsJackpotsToTheWin) {
    const SlotLine line{"LINE", {}};
    Spin spin;
    spin.Bet = 10;
    spin.pay("GRAND", 0, 1000);
    // The same name twice stays two combos.
    spin.pay("GRAND", 0.25, 9);
    spin.addReelsCombo(line).Factor = 3;
    EXPECT_EQ(spin.totalWin(), 1041) << "3.25 bets and 1009 coins, rounded once";
    EXPECT_EQ(spin.lineWin(), 30);
    EXPECT_EQ(spin.featuresCombos().size(), 2U);
    spin.pay("MAJOR", 0, most);
    EXPECT_EQ(spin.totalWin(), most);
}

TEST(Spin, ShowsOtherSymbolsForThisSpinAlone) {
    StandardMathConfig config;
    config.addSymbols("A B C");
    const SlotReel& strip = config.addReels("", "0 | A A B A")->Reels[0];
    const Symbol b = config.symbol("B"), c = config.symbol("C");
    const auto names = [](const SpunReel& reel) {
        std::string names;
        for (Symbol symbol : reel.symbols()) names += symbol->Name;
        return names;
    };
    SpunReel reel(strip);
    // Stops wrap around, so -1 is 3. The stop is the middle row: B from 2, A from 3, A from 0.
    reel.stopAt(-1);
    EXPECT_EQ(reel.stop(), 3);
    EXPECT_EQ(names(reel), "BAA");
    reel.replace(1, c);
    EXPECT_EQ(names(reel), "BCA");
    EXPECT_TRUE(reel.shows(c));
    // One byte for each row, the top row in the lowest.
    EXPECT_EQ(reel.kinds(), b->Kind | c->Kind << 8 | config.symbol("A")->Kind << 16);
    reel.stopAt(2);
    EXPECT_EQ(names(reel), "ABA");
    EXPECT_FALSE(reel.shows(c));
    EXPECT_EQ(strip.strip()[3]->Name, "A");
}

}  // namespace
}  // namespace pyxa
