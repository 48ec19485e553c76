/*
 * Plays the presets and 200 random games of every machine in titles(), and measures the processor
 * time each takes to open and the memory that many visits to one of them leave in use. playOne is
 * the step that the games share: it starts one, runs it to its end and compares the purse, the
 * count of paid games and the reels.
 */
#include <malloc.h>

#include <ctime>

#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

constexpr float hurry = 0.25F;  // seconds a frame: the show is over in a few of them

struct Machines : PlayedMachine {
    void playOne(const std::function<void()>& start) {
        // Both are noted before the start, since expectOneGame needs the state from before the
        // price was taken.
        const std::int64_t credits = loader.service().credits();
        const int games = loader.service().gamesPaid;
        start();
        ASSERT_GT(finishGame(hurry), 0);
        expectOneGame(credits, games);
        expectReelsShowLastSpin();
    }
};

struct EachMachine : Machines, testing::WithParamInterface<const MachineEntry*> {};

TEST_P(EachMachine, PlaysAllPresetsAndRandomGames) {
    enter(GetParam()->Name);
    for (const std::string& preset : loader.current()->getGaffs()) {
        SCOPED_TRACE(preset);
        playOne([&] { loader.current()->playGaff(preset); });
    }
    for (int game = 0; game < 200; game++) playOne([&] { loader.current()->play(); });
}

// The title's name becomes part of the test's name, where GoogleTest takes only letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(All, EachMachine, testing::ValuesIn(titles().begin(), titles().end()),
                         [](const auto& machine) { return std::string(machine.param->Name); });

// Processor time is counted, on all cores together: the clock runs on for the other tests, too.
TEST_F(Machines, OpenWithinASecond) {
    for (const MachineEntry* title : titles()) {
        const std::clock_t start = std::clock();
        enter(title->Name);
        run.picture();
        // std::clock adds up all threads of the process: one second of work on two cores counts as
        // two.
        EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC) << title->Name;
        loader.leave();
    }
}

TEST_F(Machines, LeaveNothingBehind) {
    const auto visit = [&](std::string_view preset) {
        enter("Machine198");
        if (!preset.empty()) playOne([&] { loader.current()->playGaff(preset); });
        loader.leave();
        run.frames(2);
    };
    visit("3xFG");
    for (int i = 0; i < 100; i++) visit(i % 20 == 0 ? "5xWILD" : "");  // pictures and tunes, once made, stay
    const std::size_t memory = mallinfo2().uordblks;
    // 45 of these 900 visits play a game. The limit of 100'000 bytes leaves about 111 for each
    // visit, so even a small object left behind each time is noticed.
    for (int i = 0; i < 900; i++) visit(i % 20 == 0 ? "5xWILD" : "");
    EXPECT_LT(mallinfo2().uordblks, memory + 100'000);
}

}  // namespace
}  // namespace pyxa
