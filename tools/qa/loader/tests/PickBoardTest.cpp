#include "slots/cabinet/StandardFrontPanelController.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct PickBoard : PlayedMachine {
    // Until the things on the board can be picked.
    std::vector<Button*> openBoard() {
        loader.Current()->playGaff("WILD");
        for (int frame = 0; frame < 1200; frame++) {
            run.frames(1);
            SceneObject* board = loader.Current()->object().find("BonusGame");
            if (board && board->activeInHierarchy()) return board->getAllBelow<Button>();
        }
        return {};
    }
};

TEST_F(PickBoard, EndsWithTheLastPick) {
    enter("Machine174");
    const std::int64_t credits = loader.Service().Credits();
    const auto things = openBoard();
    ASSERT_GE(things.size(), 4U);
    const std::int64_t bet = loader.Current()->currentWagerAmount();
    loader.Current()->FrontPanel().OnBetUp();
    EXPECT_EQ(loader.Current()->currentWagerAmount(), bet);
    run.frames(120);
    for (std::size_t pick = 0; pick < 3; pick++) {
        EXPECT_TRUE(things.back()->interactable);
        run.click(things[pick]->object());
        run.click(things[pick]->object());  // counts once
    }
    EXPECT_FALSE(things.back()->interactable);
    ASSERT_GT(finishGame(), 0);
    expectOneGame(credits, 0);
    EXPECT_EQ(loader.Current()->FrontPanel().winMeterValue(), lastWin());
}

TEST_F(PickBoard, IsPaidOnceWhenThePlayerLeavesIt) {
    for (int leavingAfter : {1, 200}) {  // frames
        SCOPED_TRACE(leavingAfter);
        enter("Machine174");
        const std::int64_t credits = loader.Service().Credits();
        const int games = loader.Service().gamesPaid;
        const auto things = openBoard();
        ASSERT_FALSE(things.empty());
        things[0]->click();
        run.frames(leavingAfter);
        const std::int64_t bet = loader.Current()->currentWagerAmount(), win = lastWin();
        loader.leave();
        EXPECT_EQ(loader.Service().Credits(), credits - bet + win);
        EXPECT_EQ(loader.Service().gamesPaid, games + 1);
        run.frames(60);
    }
}

TEST_F(PickBoard, MayPickAloneInAutoSpin) {
    for (bool isAutoSpin : {false, true}) {
        enter("Machine181");
        const int games = loader.Service().gamesPaid;
        loader.Current()->Game()->rules().force("3 KEYS");
        const auto& panel = loader.Current()->FrontPanel();
        isAutoSpin ? panel.OnAutoSpin() : panel.OnSpin();
        for (int frame = 0; frame < 60 * 20; frame++) run.frame(1 / 20.0F);  // a minute
        EXPECT_EQ(loader.Service().gamesPaid > games, isAutoSpin);
        loader.leave();
    }
}

}  // namespace
}  // namespace pyxa
