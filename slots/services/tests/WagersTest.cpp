#include <gmock/gmock.h>

#include <deque>
#include <mutex>

#include "app/session/IStatsService.h"
#include "app/session/PlayerDataModel.h"
#include "app/session/StatsKeys.h"
#include "engine/base/Clock.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Server.h"
#include "slots/services/ISlotSubsystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/SlotCommands.h"
#include "slots/services/tests/BadNetwork.h"
#include "slots/services/tests/TestPlayer.h"

namespace Kelvra::Pyxa {
namespace {

using Fate = BadNetwork::Fate;

// A player at a machine, the server, and the network between them.
struct Wagers : testing::Test {
    engine::TemporaryFolder folder;
    server::Server server{{.dataFolder = folder.path}};
    std::mutex mutex;
    std::deque<Fate> fates;  // of the next wagers
    int wagersSent = 0;
    BadNetwork network{[this] { return server.port(); }, [this](const std::string& target) { return decide(target); }};
    engine::ExpectErrors errors;
    World world;
    TestPlayer player{world, network.url(), folder.path + "/secrets.json", "device"};
    std::int64_t start = 0;

    void SetUp() override {
        finish(player.login());
        finish(player.fetchResources());
        start = player.credits();
        ASSERT_GT(start, 10'000);
    }

    Fate decide(const std::string& target) {
        std::lock_guard lock(mutex);
        if (!target.starts_with("/api/postWager")) return Fate::Pass;
        wagersSent++;
        if (fates.empty()) return Fate::Pass;
        const Fate fate = fates.front();
        fates.pop_front();
        return fate;
    }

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
        runUntil([&] { return operation->IsDone(); });
        ASSERT_EQ(operation->Error(), "");
    }
    bool isIdle() { return !player.get<IWagerRequestsSender>().HasPendingOrActiveRequests(); }
    std::int64_t serverCredits() {
        finish(player.fetchResources());
        return player.credits();
    }
};

TEST_F(Wagers, EveryGameCountsOnceWhateverTheNetworkDoes) {
    // The transport tries six times in a row, so some of these fail it altogether.
    for (const Fate fate : {Fate::LoseRequest, Fate::LoseReply, Fate::CutReply, Fate::Fail}) {
        fates.insert(fates.end(), 7, fate);
        fates.push_back(Fate::Pass);
    }
    for (int game = 0; game < 8; game++) player.play(100, game % 2 ? 250 : 0);
    EXPECT_EQ(player.credits(), start + 4 * 250 - 8 * 100);
    EXPECT_FALSE(isIdle());
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(player.get<ILevelConfigSubsystem>().XP(), 800);
    EXPECT_EQ(serverCredits(), start + 4 * 250 - 8 * 100);
    EXPECT_GE(wagersSent, 8 + 4 * 7);
}

TEST_F(Wagers, AGameWhoseReplyWasLostCountsOnceAlsoInTheNextSession) {
    fates.assign(6, Fate::LoseReply);
    player.play(100, 0);
    runUntil([this] { return wagersSent == 6; });
    finish(player.login());
    player.play(100, 0);
    runUntil([this] { return isIdle(); });
    EXPECT_EQ(serverCredits(), start - 200);
}

TEST_F(Wagers, AGameBeginsWithWhatTheServerKnows) {
    player.get<ISlotSubsystem>().setBetsSteps({50, 100, 50'000, 100'000});
    auto& commands = player.get<CommandsExecutor>();
    commands.Execute<StartBatchRequestsCmd>(true);
    finish(commands.Execute<SyncResourceAttributesWithServerCmd>(true));
    finish(commands.Execute<FetchPlayerDataCmd>(true));
    finish(commands.Execute<FetchAllPlayerStatsCmd>(true));
    finish(commands.Execute<DetermineBetsCmd>(true));
    finish(commands.Execute<SlotMathTemplateCmd>(true));
    commands.Execute<EndBatchRequestsCmd>(true);
    EXPECT_EQ(player.get<PlayerDataModel>().SessionCount, 1);
    EXPECT_TRUE(player.get<SessionInfoModel>().FirstSession);
    EXPECT_EQ(player.machine.wager, 100'000);  // a hundredth of what a new player has
    player.play(player.machine.wager, 0);
    runUntil([this] { return isIdle(); });
    finish(commands.Execute<FetchAllPlayerStatsCmd>(true));
    EXPECT_EQ(player.get<IStatsService>().getStat(StatsKeys::WAGER_COUNT), 1);
    EXPECT_THAT(errors.lines(), testing::Each(testing::HasSubstr("player.default_wager")));
}

}  // namespace
}  // namespace Kelvra::Pyxa
