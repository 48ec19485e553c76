#include <gmock/gmock.h>

#include "slots/v2/machines/Titles.h"
#include "tools/qa/loader/SlotLoader.h"

namespace Kelvra::Pyxa {
namespace {

using Slot::v2::Framework::SlotGameStateV2;

struct Loader : testing::Test {
    SlotLoader loader;
    engine::Run run;

    Loader() {
        loader.begin(run);
        run.frames(2);
    }
    void enter(std::string_view title) {
        EXPECT_EQ(loader.enter(title), "");
        run.frames(3);
        ASSERT_TRUE(loader.Current() && loader.Current()->IsIdle()) << title;
    }
    // Frames until the machine rests; none if it never does.
    int finishGame(int atMost = 60 * 600) {
        for (int frame = 1; frame < atMost; frame++) {
            run.frame(1 / 60.0F);
            if (!loader.Current()->Game()->IsBusy()) return frame;
        }
        return 0;
    }
};

TEST_F(Loader, EveryMachinePlaysAndPaysToTheCoin) {
    for (const auto& title : Slot::v2::Slots::titles()) {
        enter(title.Name);
        auto& service = loader.Service();
        for (int game = 0; game < 5; game++) {
            const std::int64_t before = service.Credits();
            const int paid = service.gamesPaid;
            loader.Current()->play();
            ASSERT_GT(finishGame(), 0) << title.Name;
            std::int64_t win = 0;
            for (const auto& spin : loader.Current()->Game()->Evaluation().getCurrentEvaluationResults()) win += spin->TotalWin();
            EXPECT_EQ(service.Credits(), before - 500 + win) << title.Name;
            EXPECT_EQ(service.gamesPaid, paid + 1);
        }
        loader.leave();
    }
}

}  // namespace
}  // namespace Kelvra::Pyxa
