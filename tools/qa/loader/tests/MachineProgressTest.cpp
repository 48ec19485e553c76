#include "slots/cabinet/StandardFrontPanelController.h"
#include "slots/machines/Machine081/Machine081EvaluationController.h"
#include "slots/machines/Machine161/Machine161EvaluationController.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace Kelvra::Pyxa {
namespace {

using Slots::Machine081::Machine081EvaluationController;
using Slots::Machine161::Machine161EvaluationController;

struct MachineProgress : PlayedMachine {
    template <class T>
    T& machine() {
        return dynamic_cast<T&>(loader.Current()->Game()->Evaluation());
    }
    void play(std::vector<int> stops) {
        loader.Current()->Game()->Evaluation().setGaffingStops({std::move(stops)});
        loader.Current()->play();
    }
};

TEST_F(MachineProgress, BelongsToTheBetAndOutlastsTheVisit) {
    const std::vector<int> win = {3, 3, 3};
    const auto step = [this] { return machine<Machine161EvaluationController>().MultiplierIndex(); };
    enter("Machine161");
    for (int i = 0; i < 2; i++) {
        play(win);
        ASSERT_GT(finishGame(), 0);
    }
    loader.Current()->FrontPanel().stepBetMeter(1);
    EXPECT_EQ(step(), 0);
    play(win);
    while (!loader.Current()->IsWin()) run.frames(1);
    loader.Current()->FrontPanel().stepBetMeter(-1);  // while the win is still shown
    EXPECT_EQ(step(), 2);
    ASSERT_GT(finishGame(), 0);
    EXPECT_EQ(step(), 2);

    loader.leave();
    enter("Machine161");
    EXPECT_EQ(step(), 2);
    loader.Current()->FrontPanel().stepBetMeter(1);
    EXPECT_EQ(step(), 1);
}

TEST_F(MachineProgress, ABankIsPaidOnceWhenThePlayerLeavesItsWheel) {
    for (int leavingAfter : {10, 200, 400, 800}) {  // frames
        SCOPED_TRACE(leavingAfter);
        enter("Machine081");
        machine<Machine081EvaluationController>().SetCollected({1'000'000, 149, 150});
        const std::int64_t credits = loader.Service().Credits();
        play({16, 10, 6});
        run.frames(leavingAfter);
        loader.leave();
        EXPECT_GT(loader.Service().Credits(), credits + 1'900'000);
        enter("Machine081");
        EXPECT_EQ(machine<Machine081EvaluationController>().Collected().Bank, 0);
        loader.leave();
    }
}

TEST_F(MachineProgress, HeldReelsArePlayedAtTheBetThatWonThem) {
    enter("Machine143");
    const std::int64_t bet = loader.Current()->CurrentWagerAmount();
    const auto betAfter = [&](std::vector<int> stops) {
        play(std::move(stops));
        EXPECT_GT(finishGame(), 0);
        loader.Current()->setCurrentWager(10 * bet);
        return loader.Current()->CurrentWagerAmount();
    };
    EXPECT_EQ(betAfter({18, 0, 0}), bet);
    EXPECT_EQ(betAfter({0, 18, 0}), bet);
    EXPECT_GT(betAfter({0, 0, 0}), bet);
}

}  // namespace
}  // namespace Kelvra::Pyxa
