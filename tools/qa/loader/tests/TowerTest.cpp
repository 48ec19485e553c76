/*
 * Plays a machine that interrupts its game with an offer, and checks that the player gets the same
 * money as the win tells, whether they take the offer or leave with it open. The service's credits
 * and paid games are noted before the play and compared at the end.
 */
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct Tower : PlayedMachine {
    // Frames until the tower asks; the buttons with which to take its offer and to turn it down.
    std::vector<Button*> awaitOffer() {
        // Gives up after 1200 frames and returns no buttons, which the callers' check for two of
        // them reports.
        for (int frame = 0; frame < 1200; frame++) {
            run.frames(1);
            SceneObject* popup = loader.current()->object().find("Question");
            if (popup && popup->activeInHierarchy()) return popup->getAllBelow<Button>();
        }
        return {};
    }
};

TEST_F(Tower, PaysTheOfferThatIsTakenOrLeftOpen) {
    enter("Machine195");
    // Leaving comes last, because the machine is entered only once for both rounds.
    for (const bool isTaken : {true, false}) {
        SCOPED_TRACE(isTaken);
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        loader.current()->game()->rules().force({{0, 0, 1}});
        loader.current()->play();
        auto choices = awaitOffer();
        ASSERT_EQ(choices.size(), 2U);
        run.click(choices[1]->object());
        // Gives the refused popup time to close, or the next wait would find it again.
        run.frames(60);
        choices = awaitOffer();
        ASSERT_EQ(choices.size(), 2U);
        const std::int64_t bet = loader.current()->currentWagerAmount();
        std::int64_t win = lastWin();  // as advised, unless the player decides
        if (isTaken) {
            run.frames(30);
            run.click(choices[0]->object());
            ASSERT_GT(finishGame(), 0);
            win = lastWin();
            expectOneGame(credits, games);
            EXPECT_TRUE(loader.current()->object().find("Middle")->activeInHierarchy()) << "What has paid stays lit";
        } else {
            loader.leave();
        }
        // With a bet of 500 and a win of 2,000 the credits must have risen by 1,500.
        EXPECT_EQ(loader.service().credits(), credits - bet + win);
        EXPECT_EQ(loader.service().gamesPaid, games + 1);
    }
}

}  // namespace
}  // namespace pyxa
