/*
 * Opens the boards on which a player picks things for prizes and checks when such a game ends, how
 * it is paid and who may do the picking. openBoard() forces the spins, starts the game and steps
 * frames until the board is visible, then hands its buttons to the test. From there a test clicks
 * for itself, leaves the machine or lets frames pass without picking.
 */
#include "slots/cabinet/StandardFrontPanelController.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct PickBoard : PlayedMachine {
    // Until the things on the board can be picked.
    std::vector<Button*> openBoard(std::vector<std::vector<int>> stops = {{10, 10, 10}}) {
        loader.current()->game()->rules().force(std::move(stops));
        loader.current()->play();
        // The board is looked up anew in each frame, since there may be none yet. If none shows
        // within 1200 frames the list is empty, so a caller has to check it before using an
        // element.
        for (int frame = 0; frame < 1200; frame++) {
            run.frames(1);
            SceneObject* board = loader.current()->object().find("BonusGame");
            if (board && board->activeInHierarchy()) return board->getAllBelow<Button>();
        }
        return {};
    }
};

TEST_F(PickBoard, EndsWithTheLastPick) {
    enter("Machine174");
    const std::int64_t credits = loader.service().credits();
    const auto things = openBoard();
    // Three picks end the game, and a fourth thing is needed to see whether picking is still
    // possible.
    ASSERT_GE(things.size(), 4U);
    const std::int64_t bet = loader.current()->currentWagerAmount();
    loader.current()->frontPanel().OnBetUp();
    EXPECT_EQ(loader.current()->currentWagerAmount(), bet);
    run.frames(120);
    for (std::size_t pick = 0; pick < 3; pick++) {
        // If the second click counted, too, the first two passes would use up four picks, and the
        // last thing would no longer be interactable when the third pass begins.
        EXPECT_TRUE(things.back()->interactable);
        run.click(things[pick]->object());
        run.click(things[pick]->object());  // counts once
    }
    EXPECT_FALSE(things.back()->interactable);
    ASSERT_GT(finishGame(), 0);
    expectOneGame(credits, 0);
    EXPECT_EQ(loader.current()->frontPanel().winMeterValue(), lastWin());
}

TEST_F(PickBoard, IsPaidOnceWhenThePlayerLeavesIt) {
    for (int leavingAfter : {1, 200}) {  // frames
        SCOPED_TRACE(leavingAfter);
        enter("Machine174");
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        const auto things = openBoard();
        ASSERT_FALSE(things.empty());
        things[0]->click();
        run.frames(leavingAfter);
        // Read before leaving, as both come from the current machine. The win already includes
        // what the board pays, even one frame after the first pick, so the payment on leaving
        // doesn't wait for the remaining picks.
        const std::int64_t bet = loader.current()->currentWagerAmount(), win = lastWin();
        loader.leave();
        EXPECT_EQ(loader.service().credits(), credits - bet + win);
        EXPECT_EQ(loader.service().gamesPaid, games + 1);
        run.frames(60);
    }
}

// Only what the reels pay is doubled there.
TEST_F(PickBoard, IsntPromisedTwiceItsPrizesInFreeSpins) {
    enter("Machine061");
    ASSERT_FALSE(openBoard({{12, 9, 5, 21, 30}, {2, 2, 2, 2, 2}}).empty());
    EXPECT_FALSE(loader.current()->object().find("MultiplierSign")->activeInHierarchy());
    loader.leave();
}

TEST_F(PickBoard, MayPickAloneInAutoSpin) {
    for (bool isAutoSpin : {false, true}) {
        enter("Machine181");
        const int games = loader.service().gamesPaid;
        loader.current()->game()->rules().force("3 KEYS");
        const auto& panel = loader.current()->frontPanel();
        isAutoSpin ? panel.OnAutoSpin() : panel.OnSpin();
        // finishGame() would click the things itself, so frames are run directly and nobody picks.
        // Without auto spin the game then stays unpaid. With it more than one game may be paid in
        // that time, hence a comparison and not an exact count.
        for (int frame = 0; frame < 60 * 20; frame++) run.frame(1 / 20.0F);  // a minute
        EXPECT_EQ(loader.service().gamesPaid > games, isAutoSpin);
        loader.leave();
    }
}

}  // namespace
}  // namespace pyxa
