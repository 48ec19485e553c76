/*
 * Plays games as a test player against a real server, with a network between them that spoils
 * chosen wager requests, to check that each game is booked exactly once. A test queues faults in
 * fates, and decide hands them out one by one as wagers pass. The tests then step the world with
 * runUntil until the requests have got far enough, and compare the player's coins with start.
 * Calling begin() cuts a session off at any moment and opens the next on the same folder, so
 * unfinished games have to survive on disk.
 */
#include <gmock/gmock.h>

#include <deque>
#include <filesystem>
#include <mutex>

#include "app/session/IStatsService.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/StatsKeys.h"
#include "app/session/WagerClaimedSignal.h"
#include "engine/base/Clock.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Server.h"
#include "server/testing/BadNetwork.h"
#include "slots/services/ISlotSubsystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/ProgressiveJackpotController.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/tests/TestPlayer.h"

namespace pyxa {
namespace {

using Fate = server::BadNetwork::Fate;

// A player at a machine, the server, and the network between them.
struct Wagers : testing::Test {
    engine::TemporaryFolder folder;
    std::optional<server::Server> server{std::in_place, server::Server::Settings{.dataFolder = folder.path}};
    std::mutex mutex;
    std::deque<Fate> fates;  // of the next wagers
    std::atomic<int> wagersSent = 0;
    // The port is asked for through a function, since a test may put a new server in place of the
    // old one. The handlers use the server, the mutex, the queue and the counter, so the network
    // is declared after them and thus destroyed before them.
    server::BadNetwork network{folder.path, [this] { return server->port(); },
                               [this](const std::string& target) { return decide(target); }};
    engine::ExpectErrors errors;
    World world;
    std::optional<TestPlayer> player;
    std::int64_t start = 0;

    void SetUp() override {
        begin();
        start = player->credits();
        // Leaves room for the small bets, such as eight games at 100 that win nothing. If it
        // fails, the body of the test isn't run.
        ASSERT_GT(start, 10'000);
    }

    // The game starts, also after it was ended at any moment.
    void begin() {
        Scheduler::current().dropAll();  // as at the end of each run
        player.reset();
        world.step(0.05F);
        // Same folder and same device name each time, so the new session finds the games that the
        // last one left on disk.
        player.emplace(world, network.url(), folder.path, "device");
        enter(*player);
    }
    // The parameter hides the member of the same name, so that a second device can enter in the
    // same way. Resources are fetched between the start and the end of a batch, and the end isn't
    // waited for.
    void enter(TestPlayer& player) {
        finish(player.login());
        finish(player.get<CommandsExecutor>().execute<StartBatchRequestsCmd>(true));
        finish(player.fetchResources());
        player.get<CommandsExecutor>().execute<EndBatchRequestsCmd>(true);
    }
    // Only wagers are counted and use up a fate; logins and fetches pass and leave the queue as it
    // is. A wager counts as sent even if its fate is to be lost. Once the queue is empty, wagers
    // pass too.
    Fate decide(const std::string& target) {
        std::lock_guard lock(mutex);
        if (!target.starts_with("/api/postWager")) return Fate::Pass;
        wagersSent++;
        if (fates.empty()) return Fate::Pass;
        const Fate fate = fates.front();
        fates.pop_front();
        return fate;
    }

    // Each round advances the world by 0.05 seconds but sleeps only a millisecond, so waiting
    // times in the game pass quickly. A failed ASSERT leaves this function alone, not the test
    // that called it.
    template <class Predicate>
    void runUntil(Predicate isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, 20) << "It never ends";
            world.step(0.05F);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void finish(const std::shared_ptr<Operation<>>& operation) {
        runUntil([&] { return operation->isDone(); });
        ASSERT_EQ(operation->error(), "");
    }
    bool isIdle() { return !player->get<IWagerRequestsSender>().hasPendingOrActiveRequests(); }
    // Fetches before it reads, so the number rests on a fresh answer from the server and not on
    // what the client has reckoned since.
    std::int64_t serverCredits() {
        finish(player->fetchResources());
        return player->credits();
    }
};

// Four of the eight games win 250, so the coins change by 4 * 250 - 8 * 100 = 200. The client must
// show this at once, while requests are still open, and the server must agree in the end.
TEST_F(Wagers, EveryGameCountsOnceWhateverTheNetworkDoes) {
    // The transport tries six times in a row, so some of these fail it altogether.
    for (const Fate fate : {Fate::LoseRequest, Fate::LoseReply, Fate::CutReply, Fate::Fail}) {
        // Seven of a kind are one more than a round of six tries, so a game must also be sent anew
        // after a whole round has failed. The queue gets 32 entries, 28 of them faults.
        fates.insert(fates.end(), 7, fate);
        fates.push_back(Fate::Pass);
    }
    for (int game = 0; game < 8; game++) player->play(100, game % 2 ? 250 : 0);
    EXPECT_EQ(player->credits(), start + 4 * 250 - 8 * 100);
    EXPECT_FALSE(isIdle());
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(player->get<LevelConfigSubsystem>().xp(), 800);
    EXPECT_EQ(serverCredits(), start + 4 * 250 - 8 * 100);
    EXPECT_GE(wagersSent, 8 + 4 * 7);
}

// The server has booked the first game, but the client never hears of it and logs in anew. Were
// that game booked again when it is repeated, 300 would be missing in the end instead of 200.
TEST_F(Wagers, AGameWhoseReplyWasLostCountsOnceAlsoInTheNextSession) {
    fates.assign(6, Fate::LoseReply);
    player->play(100, 0);
    runUntil([this] { return wagersSent >= 6; });
    finish(player->login());
    player->play(100, 0);
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(serverCredits(), start - 200);
}

// The surcharge is paid on top of the bet, and the win is the whole win: a bet of 100 with a
// surcharge of 30 and a win of 300 leaves the player 170 richer.
std::shared_ptr<ISlotGameResult> decided(std::int64_t bet, std::int64_t win, std::int64_t surcharge = 0) {
    auto game = std::make_shared<ISlotGameResult>();
    game->Game = "Machine001";
    game->Wager = bet;
    game->Surcharge = surcharge;
    game->TotalWin = win;
    return game;
}

// The meters of a machine are made anew with each visit.
TEST_F(Wagers, AWonJackpotStaysAtItsBeginningUntilItsGameIsBooked) {
    const std::string key = "machine003-jackpot-major";
    // Builds a new controller for each question, so the answer can't come from a meter that has
    // itself seen the win. It must follow from what the services still hold.
    const auto isReset = [&] {
        ProgressiveJackpotController meters(&player->get<ScalingProgressivesSubsystem>(),
                                            &player->get<WagerClaimedSignal>(), &player->get<IWagerRequestsSender>());
        meters.subscribe({{key, 125}});
        return meters.isJackpotReset(key);
    };
    EXPECT_FALSE(isReset());
    // One whole round of tries is lost, which keeps the game unbooked long enough to ask for the
    // meter in between.
    fates.assign(6, Fate::LoseRequest);
    const auto game = decided(100, 15'000);
    game->ScalingProgressives = {{key, true, 15'000}};
    player->get<ISlotGameDelegate>().beginGame(game);
    player->get<ISlotGameDelegate>().endGame();
    EXPECT_TRUE(isReset());
    runUntil([this] { return isIdle(); });
    EXPECT_FALSE(isReset());
}

// Each stage ends the program at a later moment: 0 after the game has begun, 1 after its result
// was changed, 2 while its requests get lost, 3 when the server has booked it but no reply came, 4
// when all is settled. The coins grow by 600, 170, 540, 510 and 480.
TEST_F(Wagers, AGameCountsHoweverTheProgramEnds) {
    std::int64_t expected = start;
    for (int stage = 0; stage < 5; stage++) {
        SCOPED_TRACE("stage " + std::to_string(stage));
        auto& account = player->get<ISlotGameDelegate>();
        const std::int64_t surcharge = stage * 30;  // the player has bought a feature, or not
        account.beginGame(decided(100, 700, surcharge));
        if (stage == 1) account.changeGame(decided(100, 300, surcharge));  // the player has chosen
        if (stage == 2) fates.assign(6, Fate::LoseRequest);
        if (stage == 3) fates.assign(6, Fate::LoseReply);
        const int before = wagersSent;
        if (stage > 1) account.endGame();
        // Stages 2 and 3 wait for six more requests, which is one round that failed entirely; only
        // stage 4 waits for the booking.
        if (stage > 1) runUntil([&] { return stage == 4 ? isIdle() : wagersSent > before + 5; });
        begin();
        expected += (stage == 1 ? 300 : 700) - 100 - surcharge;
        EXPECT_EQ(player->credits(), expected);
        EXPECT_TRUE(std::filesystem::is_empty(folder.path + "/device/games"));
    }
}

TEST_F(Wagers, AGameCountsThoughTheCasinosSecretsWereLost) {
    player->get<ISlotGameDelegate>().beginGame(decided(100, 700));
    server.reset();
    std::filesystem::remove(folder.path + "/secrets.json");
    // The new server starts on the same data folder, so it knows the player but lacks the removed
    // file. The game that was begun before must still be accepted from the client's disk.
    server.emplace(server::Server::Settings{.dataFolder = folder.path});
    begin();
    EXPECT_EQ(player->credits(), start + 600);
}

// Keeps every refused win in a list, so that one told twice would show as two entries.
struct Refusals {
    std::vector<std::int64_t> wins;
    int unkept = 0;
    void onRefused(const WinRefusedArgs& args) { wins.push_back(args.Win); }
    void onNotKept() { unkept++; }
};

// With the folder moved away, no game can be kept. Three such games must raise one notice, and a
// game that is kept again ends the fault, so that the next fault is told anew. Both rounds play
// four games that bring 600 each, and none of the eight may be missing.
TEST_F(Wagers, ThePlayerIsToldOnceWhenTheDiskTakesNoGames) {
    Refusals refusals;
    player->get<GameNotKeptSignal>().addListener<&Refusals::onNotKept>(refusals);
    const std::string games = folder.path + "/device/games";
    for (int fault = 1; fault <= 2; fault++) {
        std::filesystem::rename(games, games + "-away");
        for (int game = 0; game < 3; game++) player->play(100, 700);
        EXPECT_EQ(refusals.unkept, fault);
        std::filesystem::rename(games + "-away", games);
        player->play(100, 700);
    }
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(serverCredits(), start + 8 * 600);
}

// A second device of the same player spends the coins until less than BET is left, which the first
// device doesn't know. The server therefore refuses the first device's games. The lost one is
// dropped silently, while the win is told once, kept, and handed in again at each new session.
TEST_F(Wagers, AWinThatTheServerRefusesIsToldAndHandedInAgain) {
    constexpr std::int64_t BET = 100'000, WIN = 5'000'000;
    TestPlayer elsewhere(world, network.url(), folder.path, "other device", "device");  // of the same player
    enter(elsewhere);
    const auto playElsewhere = [&](std::int64_t bet, std::int64_t win) {
        elsewhere.play(bet, win);
        runUntil([&] { return !elsewhere.get<IWagerRequestsSender>().hasPendingOrActiveRequests(); });
    };
    playElsewhere(50, 0);  // so that a little is left in the end
    while (elsewhere.credits() >= BET) playElsewhere(BET, 0);

    Refusals refusals;
    player->get<WinRefusedSignal>().addListener<&Refusals::onRefused>(refusals);
    player->play(BET, 0);  // which nobody has to pay
    player->play(BET, WIN);
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(refusals.wins, std::vector{WIN});
    EXPECT_EQ(player->credits(), elsewhere.credits());

    begin();  // without the coins for it still
    EXPECT_EQ(player->credits(), elsewhere.credits());
    // Brings in 999,950 coins, enough to cover the bet of the refused game. The next session hands
    // it in with success, which adds 5,000,000 - 100,000; the lost game must not take another
    // 100,000.
    playElsewhere(50, 1'000'000);
    begin();
    EXPECT_EQ(player->credits(), elsewhere.credits() + WIN - BET);
    EXPECT_TRUE(std::filesystem::is_empty(folder.path + "/device/games"));
}

// Coins fetched from the server must be completed by the games that it hasn't booked, and by no
// others. After a lost request the client has to add the 600 itself; after a lost reply they are
// already in the server's number and would count twice. The game of 250 has only begun, yet its
// bet counts too. Each pass adds 350 coins and, for bets of 100 and 250, 350 experience.
TEST_F(Wagers, TheServersCoinsComeWithTheGamesItDoesNotKnow) {
    std::int64_t expected = start, experience = 0;
    for (const Fate fate : {Fate::LoseRequest, Fate::LoseReply}) {
        const int before = wagersSent;
        fates.assign(6, fate);
        player->play(100, 700);
        runUntil([&] { return wagersSent >= before + 6; });
        player->get<ISlotGameDelegate>().beginGame(decided(250, 0));
        expected += 600 - 250;
        experience += 350;
        EXPECT_EQ(serverCredits(), expected);
        finish(player->get<CommandsExecutor>().execute<InitLevelConfigCmd>(true));
        EXPECT_EQ(player->get<LevelConfigSubsystem>().xp(), experience);
    }
}

// Each command is waited for before the next, so the bets are determined when the player's data
// and stats have arrived.
TEST_F(Wagers, AGameBeginsWithWhatTheServerKnows) {
    player->get<ISlotSubsystem>().setBetsSteps({50, 100, 50'000, 100'000});
    auto& commands = player->get<CommandsExecutor>();
    finish(commands.execute<StartBatchRequestsCmd>(true));
    finish(commands.execute<SyncResourceAttributesWithServerCmd>(true));
    finish(commands.execute<FetchPlayerDataCmd>(true));
    finish(commands.execute<FetchAllPlayerStatsCmd>(true));
    finish(commands.execute<DetermineBetsCmd>(true));
    finish(commands.execute<SlotMathTemplateCmd>(true));
    commands.execute<EndBatchRequestsCmd>(true);
    EXPECT_EQ(player->get<PlayerDataModel>().SessionCount, 1);
    EXPECT_TRUE(player->get<SessionInfoModel>().FirstSession);
    EXPECT_EQ(player->machine.wager, 50'000);  // the first that isn't below a small part of what a new player has
    player->play(player->machine.wager, 0);
    runUntil([this] { return isIdle(); });
    finish(commands.execute<FetchAllPlayerStatsCmd>(true));
    EXPECT_EQ(player->get<IStatsService>().getStat(StatsKeys::WAGER_COUNT), 1);
    // Tolerates errors about this one key and no others; with no errors at all it holds as well.
    EXPECT_THAT(errors.lines(), testing::Each(testing::HasSubstr("player.default_wager")));
}

}  // namespace
}  // namespace pyxa
