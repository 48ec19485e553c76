/*
 * Plays machines with forced stops and checks what they remember of a player: counters, banks,
 * held reels and the frames around them. play() hands the stops to the rules and starts the game,
 * and finishGame() then runs frames until the machine rests, so that a check after it sees a
 * settled state. Progress is read as text from kept(); with true it follows the current bet, as
 * the first test shows. Leaving and entering again shows what outlasts a visit, and the last test
 * builds a whole new loader on the same folder for each evening.
 */
#include "app/session/IStatsService.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/store/LocalDataService.h"
#include "tools/qa/loader/tests/PlayedMachine.h"

namespace pyxa {
namespace {

struct MachineProgress : PlayedMachine {
    Rules& rules() { return loader.current()->game()->rules(); }
    void play(std::vector<int> stops) {
        // The outer list has one entry per spin and the inner one a stop per reel, so {3, 3, 3}
        // goes in as {{3, 3, 3}}. It is forced before play() so that it applies to the game about
        // to start.
        rules().force(std::vector<std::vector<int>>{std::move(stops)});
        loader.current()->play();
    }
    std::ptrdiff_t framedAfter(std::vector<int> stops) {
        play(std::move(stops));
        EXPECT_GT(finishGame(), 0);
        return framed();
    }
    std::ptrdiff_t framed() {  // reels
        return std::ranges::count_if(loader.current()->game()->object().children(),
                                     [](const auto& child) { return child->name == "ReelLight" && child->active(); });
    }
};

TEST_F(MachineProgress, BelongsToTheBetAndOutlastsTheVisit) {
    const std::vector<int> win = {3, 3, 3};
    // Compares the whole text, so a further entry beside the index would fail, too. It reads for
    // the bet that is set at the moment of the call.
    const auto expectStep = [this](int step) {
        EXPECT_EQ(rules().kept(true), "{\"MultiplierIndex\":" + std::to_string(step) + "}");
    };
    enter("Machine161");
    for (int i = 0; i < 2; i++) {
        play(win);
        ASSERT_GT(finishGame(), 0);
    }
    loader.current()->frontPanel().stepBetMeter(1);
    expectStep(0);
    play(win);
    while (!loader.current()->isWin()) run.frames(1);
    // The third win was played at the higher bet and has to count there: the lower bet stays at 2,
    // and the higher one, looked at last, has gone from 0 to 1. Were the win counted for the bet
    // set when the game ends, the lower one would show 3.
    loader.current()->frontPanel().stepBetMeter(-1);  // while the win is still shown
    ASSERT_GT(finishGame(), 0);
    expectStep(2);

    loader.leave();
    enter("Machine161");
    expectStep(2);
    loader.current()->frontPanel().stepBetMeter(1);
    expectStep(1);
}

TEST_F(MachineProgress, ABankIsPaidOnceWhenThePlayerLeavesItsWheel) {
    for (int leavingAfter : {10, 200, 400, 800}) {  // frames
        SCOPED_TRACE(leavingAfter);
        enter("Machine081");
        // One short of its goal, so that the forced spin can fill the bank. Restoring in each pass
        // also replaces the emptied bank that the pass before has left.
        rules().restore(R"({"BankCount":149,"BankGoal":150,"BankBank":1000000})", false);
        const std::int64_t credits = loader.service().credits();
        play({16, 10, 6});
        run.frames(leavingAfter);
        loader.leave();
        EXPECT_GT(loader.service().credits(), credits + 1'900'000);
        enter("Machine081");
        // An empty bank after coming back shows that the payment was recorded when the player left
        // and that nothing remains to be paid a second time.
        EXPECT_NE(rules().kept(false).find("\"BankBank\":0"), std::string::npos) << rules().kept(false);
        loader.leave();
    }
}

TEST_F(MachineProgress, IsTakenOverFromThePlayersStatistics) {
    auto& stats = loader.get<IStatsService>();
    stats.setStat("Machine081_Bank", 2500);
    stats.setStat("Machine081_ScattersCount", 7);
    stats.setStat("Machine081_ScattersCountMax", 150);
    enter("Machine081");
    EXPECT_EQ(rules().kept(false), R"({"BankCount":7,"BankGoal":150,"BankBank":2500})");
    loader.leave();

    // Here the bet is part of the statistic's name. The same first bet step is set as the wager
    // below, because kept(true) would otherwise report the index of another bet.
    stats.setStat(
        "Machine161_" + std::to_string(loader.service().getBetsSteps("Machine161").front()) + "_MultiplierIndex", 2);
    enter("Machine161");
    loader.current()->setCurrentWager(loader.service().getBetsSteps("Machine161").front());
    EXPECT_EQ(rules().kept(true), R"({"MultiplierIndex":2})");
    loader.leave();

    stats.setStat("machine014_stars", 80);  // 30 and 45 of them have brought their gifts
    stats.setStat("machine014_betsNum", 4);
    stats.setStat("machine014_totalWager", 2000);
    enter("Machine014");
    // The 80 stars have passed the goals of 30 and 45, which leaves 80 - 75 = 5 on the meter and 2
    // goals reached. The average bet is the total wager divided by the number of bets, 2000 / 4 =
    // 500.
    EXPECT_EQ(rules().kept(false), R"({"MeterCount":5,"MeterGoal":75,"MeterReached":2,"AvgBet":500,"SpinCount":4})");
    loader.leave();

    const std::string bet = std::to_string(loader.service().getBetsSteps("Machine046").front());
    stats.setStat("Machine046_major_" + bet, 12);
    enter("Machine046");
    loader.current()->setCurrentWager(loader.service().getBetsSteps("Machine046").front());
    // Just the middle number comes from a statistic set here; the other two are expected at 5
    // without one.
    EXPECT_EQ(rules().kept(true), R"({"Albums":[5,12,5]})");
}

TEST_F(MachineProgress, MayBeOneWithThatOfAnotherMachine) {
    // The count runs on across both machines: Machine104 continues from the spin on Machine127,
    // which in turn finds both when it is entered again. Separate counts would give 1, 1 and 2.
    for (const auto& [machine, spins] : {std::pair("Machine127", 1), {"Machine104", 2}, {"Machine127", 3}}) {
        enter(machine);
        play({0, 0, 0, 0, 0});
        finishGame();
        EXPECT_EQ(rules().kept(false), "{\"SpinCount\":" + std::to_string(spins) + "}") << machine;
        loader.leave();
    }
}

TEST_F(MachineProgress, HeldReelsArePlayedAtTheBetThatWonThem) {
    enter("Machine143");
    const std::int64_t bet = loader.current()->currentWagerAmount();
    // Asks for ten times the bet once the game is at rest and returns the bet that results. While
    // reels are held the request has no effect, so the second and third games are still played at
    // the first bet.
    const auto betAfter = [&](std::vector<int> stops) {
        play(std::move(stops));
        EXPECT_GT(finishGame(), 0);
        loader.current()->setCurrentWager(10 * bet);
        return loader.current()->currentWagerAmount();
    };
    EXPECT_EQ(betAfter({18, 0, 0}), bet);
    EXPECT_EQ(betAfter({0, 18, 0}), bet);
    EXPECT_GT(betAfter({0, 0, 0}), bet);
}

// What is held wins with the others, so it has to be in sight.
TEST_F(MachineProgress, HeldReelsStandAsThePlayerLeftThem) {
    constexpr int glowingWild = 19;  // not where the reel stands at first
    enter("Machine154");
    play({glowingWild, 1, 1});
    ASSERT_GT(finishGame(), 0);
    loader.leave();
    enter("Machine154");
    // Compared by stop and not by symbol, so another place on the reel with the same symbol
    // wouldn't pass.
    EXPECT_EQ(loader.current()->game()->reels().ReelControllers[0]->View->currentSymbol()->Stop, glowingWild);
}

// Reels on which a great win lies would seem to be held, too.
TEST_F(MachineProgress, HeldReelsAloneAreFramed) {
    enter("Machine154");
    EXPECT_EQ(framedAfter({11, 7, 17}), 0);  // three anvils
    EXPECT_EQ(framedAfter({3, 7, 17}), 1);   // a wild in place of the first
}

// Three bars win a jackpot there. Framed like any great win, they would seem to be cheated of it.
TEST_F(MachineProgress, OnlyAFrameThatWinsJackpotsIsLit) {
    enter("Machine166");
    const std::ptrdiff_t framed = framedAfter({1, 5, 1});
    const Spin& spin = loader.current()->game()->spin();
    // The test doesn't assume that the bars bring a jackpot. A total above the line win shows that
    // something was paid on top of it, and then all three reels have to be framed; otherwise none.
    EXPECT_EQ(framed, spin.totalWin() > spin.lineWin() ? 3 : 0);
}

// Before each free spin another reel is nudged to its wild. Wilds that have just won would seem to stay, too.
TEST_F(MachineProgress, ReelsThatHaveWonAreFramedNoLonger) {
    enter("Machine176");
    // Nine spins: the base game, whose stops are replaced on the next line, and the eight free
    // spins counted at the end.
    std::vector<std::vector<int>> stops(9, {1, 1, 1});  // with a wild they win whatever reel has it
    stops.front() = {3, 5, 19};                         // jade
    rules().force(std::move(stops));
    loader.current()->playGameGaff("LuckyReels: 1");
    loader.current()->play();
    // The loop below ends as soon as the machine isn't busy, so the game has to be under way
    // before it starts, or no free spin would be counted.
    const SlotGameController& game = *loader.current()->game();
    while (game.state() != GamePhase::Spinning) run.frames(1);
    int freeSpins = 0;
    // Keeps the address of the spin seen one frame earlier, so the body goes on just in the first
    // frame of a new spin and passes over the base game. By that frame the frames of the last win
    // have to be gone, leaving the one of the nudged reel.
    for (const Spin* before = nullptr; game.isBusy(); run.frames(1)) {
        if (std::exchange(before, &game.spin()) == &game.spin() || game.spin().isBaseGame()) continue;
        freeSpins++;
        EXPECT_EQ(framed(), 1);
    }
    EXPECT_EQ(freeSpins, 8);
}

// They would seem to have won.
TEST_F(MachineProgress, ShellsShineForNoLineOfAnotherBet) {
    enter("Machine125");
    play({14, 8, 14});  // one on each reel
    ASSERT_GT(finishGame(), 0);
    loader.current()->frontPanel().stepBetMeter(1);
    play({16, 14, 2});  // bars
    ASSERT_GT(finishGame(), 0);
    const SceneObject& line = *loader.current()->object().find("LineNumber");
    EXPECT_TRUE(line.activeInHierarchy());
    // The number on show belongs to the bars, which won at the higher bet. Back at the lower bet,
    // where the shells won, it has to disappear.
    loader.current()->frontPanel().stepBetMeter(-1);
    run.frames(60);
    EXPECT_FALSE(line.activeInHierarchy());
}

TEST(MachineAlone, FindsAgainOnTheDeviceWhatItKnewOfThePlayer) {
    // Created by the test itself and not by the framework, so that one test can start several
    // times over with a device of its choice. testing::Test leaves TestBody() pure virtual, hence
    // the empty one.
    struct Evening : PlayedMachine {
        explicit Evening(LocalDataService& device) : PlayedMachine(false, &device) { enter("Machine161"); }
        void TestBody() override {}
        Rules& rules() { return loader.current()->game()->rules(); }
        std::int64_t stat() {
            return loader.get<IStatsService>().getStats({"Evenings"}, false)->result().at("Evenings");
        }
    };
    const engine::TemporaryFolder folder;
    for (int evening = 0; evening < 3; evening++) {
        SCOPED_TRACE(evening);
        // The folder is all that one evening hands to the next, as service and player are built
        // anew in each pass. The service is declared first and so destroyed last, after the player
        // that was given its address.
        LocalDataService device(folder.path);
        Evening player(device);
        if (evening == 0) player.loader.current()->setCurrentWager(1000);  // with which the machine opens from then on
        // Checked before playing, so both numbers tell of the evenings before: with one win and
        // one posted statistic per evening they run 0, 1, 2.
        EXPECT_EQ(player.rules().kept(true), "{\"MultiplierIndex\":" + std::to_string(evening) + "}");
        EXPECT_EQ(player.stat(), evening);
        player.rules().force(std::vector<std::vector<int>>{{3, 3, 3}});
        player.loader.current()->play();
        ASSERT_GT(player.finishGame(), 0);
        player.loader.get<IStatsService>().postStat("Evenings", POSTStatOperation::incr, 1);
    }
}

}  // namespace
}  // namespace pyxa
