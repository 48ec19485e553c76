// Whatever becomes of the network, the server and the game itself, the server knows of every game exactly once, and
// every player has what the games have decided.

#include <gmock/gmock.h>

#include <cmath>
#include <mutex>

#include "app/api/IServerAPI.h"
#include "app/api/records/Slots.h"
#include "engine/base/Clock.h"
#include "engine/base/Console.h"
#include "engine/base/Errand.h"
#include "engine/base/Random.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Content.h"
#include "server/MachineJackpots.h"
#include "server/testing/BadNetwork.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelCommands.h"
#include "slots/services/proofs/ServerProcess.h"
#include "slots/services/tests/TestPlayer.h"

namespace pyxa {
namespace {

constexpr int PLAYERS = 50;
constexpr int GAMES = 200;               // of each
constexpr double LONGEST_S = 600;        // on a computer that is busy with something else
constexpr int REQUESTS_OF_A_LIFE = 300;  // after which the server dies
constexpr std::int64_t BETS[] = {50, 250, 1000, 5000, 10000};
constexpr const char* JACKPOT = "machine005-jackpot-mini";       // fed by everyone
constexpr const char* WON_JACKPOT = "machine005-jackpot-grand";  // fed by one player, who also wins it

// What a jackpot holds for each bet, in thousandths.
using Jackpot = OrderedMap<std::int64_t, std::int64_t>;

// What the levels that so much experience brings are worth.
std::int64_t levelRewards(std::int64_t xp) {
    static const server::LevelContent levels = server::Content::read().players.Levels;
    std::int64_t rewards = 0;
    // Pays one level after the other. With steps of 100 and 150, an experience of 300 leaves 200
    // and then 50, which makes two levels' credits if the third step is longer than 50.
    for (std::int32_t level = 1; xp >= levels.xpDelta(level); xp -= levels.xpDelta(level++)) rewards += levels.Credits;
    return rewards;
}

// Fifty players play ten thousand games while the network and the server fail them all the time.
class Account : public testing::Test {
protected:
    // The test's own books for one player, kept apart from what device and server believe. The
    // login is empty until the first new session and is replaced when it fails.
    struct Seat {
        std::unique_ptr<TestPlayer> player;
        std::int64_t bets = 0, wins = 0;
        int games = 0;
        std::shared_ptr<Operation<>> login;
    };

    Account() {
        console::printFrom(console::Level::Exception);  // failures are what it is all about
        for (int i = 0; i < PLAYERS; i++) {
            seats.emplace_back().player =
                std::make_unique<TestPlayer>(world, network.url(), folder.path, "device " + std::to_string(i));
            seats.back().player->machine.id = "Machine005";
        }
    }

    // A quarter of all requests suffers something.
    server::BadNetwork::Fate drawFate() {
        std::lock_guard lock(fateMutex);
        requests++;
        // Draws of 0 to 24 give the fates 1 to 5, five draws each: 12 makes 1 + 12 / 5 = 3. From
        // 25 on the request passes.
        const auto draw = fate.below(100);
        return draw < 25 ? static_cast<server::BadNetwork::Fate>(1 + draw / 5) : server::BadNetwork::Fate::Pass;
    }

    // The game goes on, and the server dies again and again.
    void runUntil(const std::function<bool()>& isOver) {
        while (!isOver()) {
            const double now = Clock::seconds();
            ASSERT_LT(now - begin, LONGEST_S) << "It never ends";
            // Port 0 stands for a dead server. It stays dead for at least a tenth of a second, so
            // that requests also meet nobody at all.
            if (server.port == 0) {
                if (now > nextLife) server.start();
            } else if (requests > REQUESTS_OF_A_LIFE) {
                server.kill();
                kills++;
                nextLife = now + 0.1;
                requests = 0;
            }
            engine::Errand::awaitAll();
            world.step(0.02F);
        }
    }

    // What fails is done again, as a player would.
    template <class T>
    std::shared_ptr<T> insist(const std::function<std::shared_ptr<T>()>& work) {
        auto operation = work();
        // The attempt is replaced within the condition, so the loop goes on with the new one, and
        // what comes back is the attempt that succeeded.
        runUntil([&] {
            if (operation->isDone() && operation->isError()) operation = work();
            return operation->isDone() && !operation->isError();
        });
        return operation;
    }
    void fetchResources(TestPlayer& player) {
        insist<Operation<>>([&] { return player.fetchResources(); });
    }

    void play(Seat& seat) {
        const std::int64_t bet = BETS[random.below(std::size(BETS))];
        // Three games in four lose. The others win up to 29.8 times the bet: for a bet of 50, a
        // draw of 7 makes 350 / 5 = 70.
        std::int64_t win = random.below(4) ? 0 : bet * random.below(150) / 5;
        std::vector<WagerScalingProgressive> jackpots = {{JACKPOT, false}};
        // Rounded to whole thousandths before it is added, so the sum stays exact however many
        // games there are. A share of 0.001 of a bet of 50 would add 50.
        fed[bet] += std::llround(server::MachineJackpot::find(JACKPOT)->Share * static_cast<double>(bet) * 1000);
        // Just the first player touches this jackpot, so the order of feeding and winning is known
        // and its content can be foretold.
        if (&seat == &seats[0]) {
            const bool isWon = random.below(20) == 0;
            const server::MachineJackpot& jackpot = *server::MachineJackpot::find(WON_JACKPOT);
            if (isWon) win = std::llround(jackpot.Factor * static_cast<double>(bet));
            jackpots.push_back({WON_JACKPOT, isWon});
            // A win also takes the share of the winning game with it, and the count for this bet
            // begins again at 0. Other bets keep theirs.
            fedAndWon[bet] = isWon ? 0 : fedAndWon[bet] + std::llround(jackpot.Share * static_cast<double>(bet) * 1000);
        }
        seat.player->play(bet, win, std::move(jackpots));
        seat.bets += bet;
        seat.wins += win;
        seat.games++;
    }

    // Games go on while a new session begins.
    bool advance(Seat& seat) {
        const bool mayPlay = seat.player->get<ISlotServiceCommon>().canAutoSpinNow();
        if (seat.games < GAMES && mayPlay && random.below(4) == 0) {
            play(seat);
            // New sessions begin after games 25, 75, 125 and 175, while wagers may still be on
            // their way.
            if (seat.games % 50 == 25) seat.login = seat.player->login();
        }
        if (seat.login && seat.login->isDone() && seat.login->isError()) seat.login = seat.player->login();
        const bool isBusy = seat.player->get<IWagerRequestsSender>().hasPendingOrActiveRequests();
        // Playing all games isn't enough: no wager may wait or be on its way, and the last login
        // must have ended. Until then device and server may still differ.
        return seat.games == GAMES && !isBusy && (!seat.login || seat.login->isDone());
    }

    void expectJackpot(const std::string& key, const Jackpot& thousandths) {
        const auto jackpot = insist<Operation<ScalingProgressiveResponse>>(
            [&] { return seats[0].player->get<IServerAPI>().ask(calls::getScalingProgressive, key); });
        const double factor = server::MachineJackpot::find(key)->Factor;
        // Bets that nobody made are left out. What is above the first amount, factor times bet,
        // must be what was fed, cut to whole units: 2999 thousandths show as 2.
        for (const auto& [bet, value] : *jackpot->result().Data->Buckets) {
            if (!thousandths.contains(bet)) continue;
            const auto seed = static_cast<std::int64_t>(factor * static_cast<double>(bet));
            EXPECT_EQ(value - seed, thousandths.at(bet) / 1000) << key << " for " << bet;
        }
    }

    // The order matters. The server needs the folder, and its process is split off before network
    // and world exist. The network's callbacks reach for the server, the mutex and the draws, so
    // it is declared after them and goes before them. The seats likewise go before their world.
    engine::TemporaryFolder folder;
    ServerProcess server{folder.path};
    engine::ExpectErrors errors;
    // Two sources, so that the number of requests doesn't disturb the draws for bets and wins.
    Random fate{1}, random{2};
    std::mutex fateMutex;
    server::BadNetwork network{folder.path, [this] { return server.port.load(); },
                               [this](const std::string&) { return drawFate(); }};
    World world;
    std::vector<Seat> seats;
    Jackpot fed, fedAndWon;
    const double begin = Clock::seconds();
    double nextLife = 0;
    std::atomic<int> requests = 0;  // since the last death
    int kills = 0;
};

// The game as far as it concerns the account: the player enters, and plays game after game until somebody ends it.
struct Player {
    World& world;
    TestPlayer player;

    // The last argument is the same for each device, so that several of them play for one account.
    Player(World& world, const std::string& url, const std::string& folder, const std::string& device)
        : world(world), player(world, url, folder, device, "the same player") {}

    template <class Predicate>
    void runUntil(Predicate isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            // An exception and no test assertion, since this also runs in the device's process.
            // There it ends the life, and the test hears of a failed process.
            if (Clock::seconds() - begin > LONGEST_S) throw std::runtime_error("It never ends");
            run(1);
        }
    }
    void run(std::uint32_t frames) {
        for (std::uint32_t i = 0; i < frames; i++) {
            engine::Errand::awaitAll();
            world.step(0.02F);
        }
    }
    void insist(const std::function<std::shared_ptr<Operation<>>()>& work) {
        for (auto operation = work();; operation = work()) {
            runUntil([&] { return operation->isDone(); });
            if (!operation->isError()) return;
        }
    }
    // Nothing else is asked for before the login has succeeded. The wait at the end lets wagers
    // that an earlier life left behind reach the server before anybody looks at the credits.
    void enter() {
        auto& commands = player.get<CommandsExecutor>();
        insist([&] { return player.login(); });
        insist([&]() -> std::shared_ptr<Operation<>> { return commands.execute<StartBatchRequestsCmd>(true); });
        insist([&] { return player.fetchResources(); });
        insist([&]() -> std::shared_ptr<Operation<>> { return commands.execute<InitLevelConfigCmd>(true); });
        commands.execute<EndBatchRequestsCmd>(true);
        runUntil([this] { return isIdle(); });
    }
    bool isIdle() { return !player.get<IWagerRequestsSender>().hasPendingOrActiveRequests(); }
};

// The process keeps -1 and -2 for words of its own, so these kinds must not be negative.
enum News : std::int64_t { Entered, Decided, Chosen, Sure, Ended };

// Tells of each step before and after it.
void playUntilKilled(const std::string& folder, const MortalProcess::Word& order, const MortalProcess::Say& say) {
    console::printFrom(console::Level::Exception);
    World world;
    // The order brings the port to talk to and the seed, so that each life plays other games.
    Player game(world, "https://127.0.0.1:" + std::to_string(order.first), folder, "device");
    game.enter();
    say({Entered, game.player.credits(), game.player.get<LevelConfigSubsystem>().xp()});
    Random random(static_cast<std::uint64_t>(order.second));
    auto& account = game.player.get<ISlotGameDelegate>();
    for (;;) {
        game.runUntil([&] { return game.player.get<ISlotServiceCommon>().canAutoSpinNow(); });
        auto result = std::make_shared<ISlotGameResult>();
        result->Game = "Machine001";
        result->Wager = BETS[random.below(std::size(BETS))];
        result->TotalWin = random.below(3) ? 0 : result->Wager * random.below(100) / 5;
        // Told before the account hears of it, and Sure only once the call is back. A death
        // between the two leaves open whether the step counts, and the test accepts either. After
        // Sure it has to count.
        say({Decided, result->Wager, result->TotalWin});
        account.beginGame(result);
        say({Sure});
        game.run(random.below(4));
        if (random.below(3) == 0) {
            // The player's choice gives the same game another win. The bet stays, so just the win
            // is to be booked anew.
            result->TotalWin = result->Wager * random.below(50) / 5;
            say({Chosen, result->Wager, result->TotalWin});
            account.changeGame(result);
            say({Sure});
            game.run(random.below(4));
        }
        // No Sure follows, as the end must not change the account: bet and win have been booked by
        // now.
        say({Ended});
        account.endGame();
        game.run(random.below(4));
    }
}

// The first one here, since the game can only be split off while this process has no threads yet.
TEST(AccountOfADevice, SurvivesTheGamesDeathAtAnyMoment) {
    constexpr int LIVES = 150;
    struct Books {
        std::int64_t bets = 0, wins = 0, latestWin = 0;

        // A choice replaces the win of its game. Decided with a bet of 50 and a win of 200, then
        // chosen with a win of 120, the game adds 200 and takes back 80, which leaves 50 in bets
        // and 120 in wins.
        void book(const MortalProcess::Word& news) {
            if (news.kind == Decided) bets += news.first;
            wins += news.second - (news.kind == Chosen ? latestWin : 0);
            latestWin = news.second;
        }
        // Credits and experience as they should be found. Each credit bet is a point of
        // experience, so the bets also tell the levels. This holds for a player who begins with no
        // experience.
        std::pair<std::int64_t, std::int64_t> account(std::int64_t start) const {
            return {start - bets + wins + levelRewards(bets), bets};
        }
    };
    const engine::TemporaryFolder folder;
    ServerProcess server(folder.path);
    const engine::ExpectErrors errors;
    MortalProcess device([&](const auto& order, const auto& say) { playUntilKilled(folder.path, order, say); });
    Random random(3);
    std::mutex mutex;
    server::BadNetwork network(
        folder.path, [&] { return server.port.load(); },
        [&](const std::string& target) {
            const std::lock_guard lock(mutex);
            // Just wagers suffer, one in ten. About half of these lose the reply, so the device
            // must send again what the server may have booked already. The others never arrive.
            if (!target.starts_with("/api/postWager") || random.below(10)) return server::BadNetwork::Fate::Pass;
            return random.below(2) ? server::BadNetwork::Fate::LoseReply : server::BadNetwork::Fate::LoseRequest;
        });
    const std::string url = network.url();
    const std::int64_t port = std::stoll(url.substr(url.rfind(':') + 1));

    std::int64_t start = 0;
    Books books;
    std::optional<MortalProcess::Word> open;  // it was on its way into the account when the game died
    std::map<std::int64_t, int> deaths;       // by what was told last
    int games = 0;
    for (int life = 0; life < LIVES; life++) {
        device.begin({0, port, life});
        MortalProcess::Word news = device.listen(), latest;
        // The pipe still holds what the last life told before it died. It is read first, up to the
        // Entered of the new life, so the books are complete before they are compared.
        for (; news.kind != Entered; news = device.listen()) {
            if (news.kind == Decided || news.kind == Chosen) open = news;
            if (news.kind == Sure) books.book(*std::exchange(open, std::nullopt));
            games += news.kind == Decided;
            latest = news;
        }
        const std::pair found{news.first, news.second};
        if (life == 0) start = news.first;
        // A death is counted when the next life begins. That of the last life isn't read any more,
        // so 150 lives give 149 deaths.
        if (life > 0) deaths[latest.kind]++;
        // The step that was cut off may have counted or not. The books with it are tried first,
        // and if they don't fit, those without it must.
        Books other = books;
        if (open) other.book(*open);
        if (found == other.account(start)) books = other;
        open.reset();
        ASSERT_EQ(found, books.account(start)) << "life " << life;
        // Between 1 and 40 ms, taken from the clock, so that death meets the game at different
        // steps.
        std::this_thread::sleep_for(
            std::chrono::milliseconds(1 + std::chrono::steady_clock::now().time_since_epoch().count() % 40));
        device.kill();
    }
    std::printf(
        "%d games in %d lives; killed %d times while a game was decided, %d while the player chose, %d while it "
        "was shown and %d after it\n",
        games, LIVES, deaths[Decided], deaths[Chosen], deaths[Sure], deaths[Ended]);
}

TEST(AccountOfADevice, CountsAGameOnceThoughAnotherDeviceGoesOn) {
    const engine::TemporaryFolder folder;
    ServerProcess server(folder.path);
    console::printFrom(console::Level::Exception);
    const engine::ExpectErrors errors;
    std::atomic fate = server::BadNetwork::Fate::Pass;
    std::atomic lost = 0;
    server::BadNetwork network(
        folder.path, [&] { return server.port.load(); },
        [&](const std::string& target) {
            if (!target.starts_with("/api/postWager")) return server::BadNetwork::Fate::Pass;
            lost += fate == server::BadNetwork::Fate::LoseReply;
            return fate.load();
        });
    World world;
    Player far(world, network.url(), folder.path, "far");
    // This one talks to the server directly, so the wagers that get lost are those of the other
    // device alone.
    Player near(world, "https://127.0.0.1:" + std::to_string(server.port), folder.path, "near");
    far.enter();
    near.enter();
    std::int64_t expected = near.player.credits();
    for (int round = 0; round < 3; round++) {
        // The far device never hears that its wager has arrived and has to send it again. Then its
        // requests are lost too, until the near device has played 16, 17 or 18 games. The repeated
        // wager comes after all of these, and the server must still recognise it.
        fate = server::BadNetwork::Fate::LoseReply;
        far.player.play(100, 700);
        far.runUntil([&] { return lost > 0; });
        fate = server::BadNetwork::Fate::LoseRequest;
        for (int game = 0; game < 16 + round; game++) {
            near.player.play(100, 50);
            near.runUntil([&] { return near.isIdle(); });
        }
        fate = server::BadNetwork::Fate::Pass;
        far.runUntil([&] { return far.isIdle(); });
        // Back to 0, or the next round wouldn't wait for a loss of its own.
        lost = 0;
        // The far game brings 700 - 100 = 600 and each near one costs 50, so the first round makes
        // 600 - 800 = -200. Level rewards are left out: the 5400 bet in all three rounds must not
        // bring any.
        expected += 600 - 50 * (16 + round);
        // The near device has to ask, as it took no part in the far game.
        near.insist([&] { return near.player.fetchResources(); });
        EXPECT_EQ(near.player.credits(), expected) << "round " << round;
    }
}

TEST_F(Account, EveryGameCountsOnceThroughFailuresOfAllKinds) {
    for (Seat& seat : seats) {
        insist<Operation<>>([&] { return seat.player->login(); });
        insist<Operation<>>([&]() -> std::shared_ptr<Operation<>> {
            return seat.player->get<CommandsExecutor>().execute<SyncResourceAttributesWithServerCmd>(true);
        });
        fetchResources(*seat.player);
    }
    // One start serves for everybody, so all new players have to begin with the same credits.
    const std::int64_t start = seats[0].player->credits();
    runUntil([this] {
        bool areAllDone = true;
        // With && the players after the first unfinished one would not get their turn.
        for (Seat& seat : seats) areAllDone &= advance(seat);
        return areAllDone;
    });

    for (Seat& seat : seats) {
        SCOPED_TRACE("player " + std::to_string(&seat - &seats[0]));
        auto& resources = seat.player->get<PlayerResources>();
        EXPECT_EQ(resources.getCredits(), start - seat.bets + seat.wins + levelRewards(seat.bets));
        EXPECT_EQ(seat.player->get<LevelConfigSubsystem>().xp(), seat.bets);
        std::map<std::string, std::int64_t> onDevice, onServer;
        // Taken before the fetch replaces it. Afterwards the same getter gives the server's
        // values, so a difference in a single resource shows.
        for (const char* key : ResourcesKeys::ALL) onDevice[key] = resources.getResource(key);
        fetchResources(*seat.player);
        for (const char* key : ResourcesKeys::ALL) onServer[key] = resources.getResource(key);
        EXPECT_EQ(onDevice, onServer);
    }
    expectJackpot(JACKPOT, fed);
    expectJackpot(WON_JACKPOT, fedAndWon);
    std::printf("%d games in %.1f s, while the server was killed %d times\n", PLAYERS * GAMES, Clock::seconds() - begin,
                kills);
}

}  // namespace
}  // namespace pyxa
