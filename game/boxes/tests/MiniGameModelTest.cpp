/*
 * Checks which bets a mini game model accepts, and how it counts tokens when its own count and the
 * server's move at different moments. Both tests build their models through one helper with a
 * target of two tokens; the second leads a single model through several games, so its steps depend
 * on their order.
 */
#include "game/boxes/MiniGameModel.h"

#include <gtest/gtest.h>

namespace pyxa {
namespace {

MiniGameModel model(std::vector<SpinOdd> odds, std::int64_t eligibleBet = 0) {
    return MiniGameModel({.Progress = 0, .Target = 2, .EligibleBet = eligibleBet, .SpinOdds = std::move(odds)});
}

TEST(MiniGameModel, KnowsWhichBetsTakePart) {
    struct Case {
        std::vector<SpinOdd> odds;
        std::int64_t least, bet;
        bool isEligible;
    };
    // The upper end belongs to the range: 999 is in, 1000 is out. A zero end leaves only the last
    // range open, so 150 finds nothing in the final case, and a least bet of 500 shuts out 300
    // although the range holds it.
    for (const Case& each : {Case{{}, 0, 100, false},
                             {{{100, 999, 1}}, 0, 99, false},
                             {{{100, 999, 1}}, 0, 999, true},
                             {{{100, 999, 1}}, 0, 1000, false},
                             {{{100, 999, 1}}, 500, 300, false},
                             {{{100, 999, 1}, {1000, 0, 1}}, 0, 50'000'000, true},  // the last one has no end
                             {{{100, 0, 1}, {200, 500, 1}}, 0, 150, false}}) {
        EXPECT_EQ(model(each.odds, each.least).isEligible(each.bet), each.isEligible) << each.bet;
    }
    EXPECT_FLOAT_EQ(model({{100, 500, 0.25F}, {300, 900, 0.75F}}).oddsOf(400)->Percent, 0.25F) << "the first counts";
}

// As machine, wagers and server tell of a game: whoever looks at whichever moment counts each token once.
TEST(MiniGameModel, CountsEachTokenOnce) {
    // Its single range starts at 0 and has no end, so the bet of 100 takes part in each game
    // below.
    MiniGameModel tokens = model({{0, 0, 1}});
    const auto play = [&] {
        tokens.beginGame(100);
        const bool isReported = tokens.isEligible(100) && !tokens.isServerClaimState() && tokens.lastWatermarkState();
        if (isReported) tokens.increaseServerProgress();
        return isReported;
    };
    EXPECT_TRUE(play());
    EXPECT_EQ(tokens.progress(), 0) << "the reels still turn";
    EXPECT_TRUE(tokens.takeToken());
    EXPECT_FALSE(tokens.takeToken()) << "of the same game, which goes on";
    EXPECT_EQ(tokens.progress(), 1);
    EXPECT_TRUE(play());
    // The server's 1 is the token already counted here, so the progress stays at 1 instead of
    // rising to 2.
    tokens.onBooked(true, 1);  // the first game, while the second is played
    EXPECT_EQ(tokens.progress(), 1);
    EXPECT_TRUE(tokens.takeToken());
    EXPECT_TRUE(tokens.isClaimState() && tokens.countsToken());
    EXPECT_FALSE(play()) << "there is nothing to collect until the boxes are open";
    EXPECT_FALSE(tokens.countsToken());
    tokens.onBooked(true, 2);
    EXPECT_EQ(tokens.progress(), 2);
    tokens.setAllProgress(0);
    EXPECT_TRUE(play());
    EXPECT_EQ(tokens.game().GameCountersNumber, 1);
}

}  // namespace
}  // namespace pyxa
