/*
 * Starts the real game with a casino of its own and checks that the player keeps one and the same
 * account through everything that goes wrong: leaving during a game, an ended session, a casino
 * that is away, damaged files. Evening drives a game from its start to its end, and creditsAndXP()
 * gives the pair that has to be equal before and after. To try the line itself, LoneCasino can be
 * closed and opened, Stranger takes its port and writes down what it hears, and BadLine leads a
 * login astray.
 */
#include <gmock/gmock.h>

#include <boost/asio.hpp>
#include <boost/asio/experimental/awaitable_operators.hpp>
#include <filesystem>
#include <fstream>
#include <thread>

#include "app/api/InvalidSessionTokenSignal.h"
#include "app/session/LoadingMonitor.h"
#include "app/session/PlayerResources.h"
#include "app/session/SessionInfoModel.h"
#include "core/signals/FrameworkSignals.h"
#include "engine/base/Clock.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/boot/Game.h"
#include "game/boot/proofs/LoneCasino.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"
#include "game/ui/SystemDialogs.h"
#include "platform/network/CommSubsystem.h"
#include "slots/services/IWagerRequestsSender.h"
#include "slots/services/LevelConfigSubsystem.h"

namespace pyxa {
namespace {

namespace asio = boost::asio;

// The game from its start to its end, with the player's real account.
struct Evening {
    // Declared before run, so it is built first and destroyed last.
    Game game;
    Run run;

    // Pass false where the lobby can't be reached yet, because the casino is away or an alert
    // stands in the way. The test then calls waitForLobby() itself, or the constructor would wait
    // in vain.
    explicit Evening(const std::string& folder, bool comesAtOnce = true) : game(folder) {
        game.begin(run);
        if (comesAtOnce) waitForLobby();
    }
    void waitForLobby() {
        runUntil([this] { return game.get<LoadingMonitor>().getCurrentLoadingStep() == GameCodes::Complete; });
    }
    // Valid only while a machine's screen is the current one: on another screen the cast throws
    // std::bad_cast.
    BaseSlotGame& machine() { return dynamic_cast<MachineScreen&>(*game.get<Navigation>().current()).machine(); }

    // Gives up after 1800 seconds by the Clock. ASSERT_LT leaves only this function, so the test
    // is marked as failed but goes on behind the call.
    void runUntil(const std::function<bool()>& isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, 1800) << "It never ends";
            run.frames(1);
        }
    }
    void enter(std::string machineId) {
        game.get<Navigation>().goTo(NavigationState::Slot, std::move(machineId));
        runUntil([this] { return machine().isIdle(); });
    }
    void playOne() {
        machine().play();
        // One frame passes before the first look, so that the wait doesn't end just because the
        // game hasn't become busy yet.
        run.frames(1);
        runUntil([this] { return !machine().game()->isBusy(); });
    }
    std::pair<std::int64_t, std::int64_t> creditsAndXP() const {
        return {game.get<PlayerResources>().getCredits(), game.get<LevelConfigSubsystem>().xp()};
    }
};

TEST(AccountOfAPlayer, IsAsTheyLeftIt) {
    const engine::TemporaryFolder folder;
    std::pair<std::int64_t, std::int64_t> left;
    {
        Evening first(folder.path);
        first.enter("Machine162");
        const std::int64_t bet = first.machine().currentWagerAmount();
        for (int game = 0; game < 10; game++) first.playOne();
        // This eleventh game is started but not awaited. It must count all the same: XP grow by
        // the bet with each game, so ten finished games and this one make 11 * bet.
        first.machine().play();  // the player leaves while the reels turn
        first.run.frames(5);
        first.game.end(first.run);
        // Read after the end of the game, when the win of the broken-off game is settled. The
        // braces then close the first game before the second opens the same folder.
        left = first.creditsAndXP();
        EXPECT_EQ(left.second, 11 * bet);
        EXPECT_GT(first.game.get<PlayerResources>().getBingoBalls(), 0);
    }
    EXPECT_EQ(Evening(folder.path).creditsAndXP(), left);
}

// The casino refuses a token that it doesn't know. The game has to get through that within
// playOne(), and a reboot in the same process has to bring back the same purse.
TEST(AccountOfAPlayer, SurvivesTheEndOfASessionAndANewStart) {
    const engine::TemporaryFolder folder;
    Evening evening(folder.path);
    evening.enter("Machine162");
    const engine::ExpectErrors errors;
    evening.game.get<SessionInfoModel>().setSessionToken("eyJTSUQiOiJvbGQifQ==");  // which the casino doesn't know
    evening.playOne();
    evening.game.end(evening.run);
    const auto left = evening.creditsAndXP();
    EXPECT_GT(left.second, 0);

    evening.game.get<RebootSignal>().dispatch();
    // Until the reboot takes hold, the loading step may still be Complete from the session before,
    // and waitForLobby() would return at once.
    evening.run.frames(2);
    evening.waitForLobby();
    EXPECT_EQ(evening.creditsAndXP(), left);
}

// Three games are played while the casino is closed, and their wagers wait in the sender. Once it
// is open again, they must all go out, and a new game must then find the same credits and XP at
// the casino.
TEST(AccountOfAPlayer, OutlivesAServerThatRunsAlone) {
    const engine::TemporaryFolder folder;
    LoneCasino casino(folder.path + "/casino");
    const engine::ExpectErrors errors;
    std::pair<std::int64_t, std::int64_t> left;
    {
        Evening evening(folder.path);
        evening.enter("Machine162");
        casino.close();
        for (int game = 0; game < 3; game++) evening.playOne();
        const auto& wagers = evening.game.get<IWagerRequestsSender>();
        EXPECT_TRUE(wagers.hasPendingOrActiveRequests());
        casino.open();
        evening.runUntil([&] { return !wagers.hasPendingOrActiveRequests(); });
        // Taken only when no wager is waiting any more, for until then the casino may know less
        // than the game.
        left = evening.creditsAndXP();
    }
    EXPECT_EQ(Evening(folder.path).creditsAndXP(), left);
}

// Another user's program, which takes the port of a casino that has closed. It answers all games as a casino would, or
// passes on what they say to where that casino is now, and listens.
class Stranger {
    using tcp = asio::ip::tcp;

public:
    // With casino 0 it answers by itself, otherwise it passes everything on to that port. accept()
    // is set going before the thread starts, because run() returns at once when there is nothing
    // to do.
    explicit Stranger(std::uint16_t port, std::uint16_t casino = 0)
        : _casino(casino), _acceptor(_context, {asio::ip::address_v4::loopback(), port}) {
        asio::co_spawn(_context, accept(), asio::detached);
        _thread = std::jthread([this] { _context.run(); });
    }
    // stop() makes run() return. The members then go in reverse order, so _thread, the last one,
    // is joined while the socket, the mutex and the text that it uses still exist. It has to stay
    // the last member.
    ~Stranger() { _context.stop(); }

    // Gives a copy made under the lock, since the other thread may be writing just then.
    std::string heard() const {
        const std::lock_guard lock(_mutex);
        return _heard;
    }

private:
    asio::awaitable<void> accept() {
        // Each connection gets a coroutine of its own, so a slow one doesn't keep the next from
        // being accepted. The socket is handed over by value and lives as long as that coroutine.
        for (;;) asio::co_spawn(_context, serve(co_await _acceptor.async_accept(asio::use_awaitable)), asio::detached);
    }
    asio::awaitable<void> serve(tcp::socket game) {
        using namespace asio::experimental::awaitable_operators;
        tcp::socket casino(_context);
        if (_casino == 0) co_return co_await listen(game, nullptr);
        co_await casino.async_connect({asio::ip::address_v4::loopback(), _casino}, asio::use_awaitable);
        // Two listeners share the pair of sockets, one for each direction, so that question and
        // answer both end up in _heard.
        co_await (listen(game, &casino) || listen(casino, &game));
    }
    asio::awaitable<void> listen(tcp::socket& from, tcp::socket* to) {
        // The loop has no way out of its own. When a side closes, reading throws, which ends the
        // coroutine, and detached lets the exception drop.
        for (std::array<char, 16384> bytes{};;) {
            const std::size_t size = co_await from.async_read_some(asio::buffer(bytes), asio::use_awaitable);
            {
                // The braces give the lock back before the next co_await, so heard() never has to
                // wait for the network.
                const std::lock_guard lock(_mutex);
                _heard.append(bytes.data(), size);
            }
            // Without a partner to pass it on to, whatever has come in is answered with an empty
            // success, as if the casino had taken it.
            const std::string_view said = to ? std::string_view(bytes.data(), size) : "HTTP/1.1 204 \r\n\r\n";
            co_await asio::async_write(to ? *to : from, asio::buffer(said), asio::use_awaitable);
        }
    }

    const std::uint16_t _casino;
    asio::io_context _context{1};
    tcp::acceptor _acceptor;
    mutable std::mutex _mutex;
    std::string _heard;
    std::jthread _thread;
};

TEST(AccountOfAPlayer, IsToldToNoStranger) {
    const engine::TemporaryFolder folder;
    const std::string books = folder.path + "/casino";
    LoneCasino casino(books);
    const std::uint16_t port = casino.port();
    const engine::ExpectErrors errors;
    // Something must have been said at all, or finding none of the words would prove nothing. The
    // words are such as any readable request of the game would hold.
    const auto expectNothingIn = [](const std::string& heard) {
        EXPECT_GT(heard.size(), 100);
        for (const char* word : {"HTTP", "Pyxa", "PID", "device_id", "Machine162"})
            EXPECT_EQ(heard.find(word), std::string::npos) << word;
    };
    // The port has to be free before the stranger can take it.
    casino.close();
    std::optional<Stranger> stranger(std::in_place, port);
    // With the stranger in the casino's place the lobby can't be reached, so the constructor
    // mustn't wait for it.
    Evening evening(folder.path, false);
    evening.runUntil([&] { return stranger->heard().size() > 1000; });
    expectNothingIn(stranger->heard());
    // Gives the port back, which the casino needs to open again.
    stranger.reset();
    casino.open();
    evening.waitForLobby();
    evening.enter("Machine162");

    casino.close();
    // A new Stranger has heard nothing yet, so the next check is about this second meeting alone,
    // now with a session and a game to talk about.
    stranger.emplace(port);
    evening.playOne();
    evening.run.frames(600);
    expectNothingIn(stranger->heard());
    const auto& wagers = evening.game.get<IWagerRequestsSender>();
    // The stranger's success must not count as the casino's, so the wager has to be kept.
    EXPECT_TRUE(wagers.hasPendingOrActiveRequests());
    stranger.reset();

    // The true casino on another port, with the same books. Reached through the stranger it may
    // take the wagers, yet the one between them still can't read a word.
    const server::Server elsewhere({.dataFolder = books});
    stranger.emplace(port, elsewhere.port());
    evening.runUntil([&] { return !wagers.hasPendingOrActiveRequests(); });
    expectNothingIn(stranger->heard());
}

// Leads the game to a host where nobody answers as soon as its session is found to have ended, so
// that the new login fails. The right host is copied when the object is made, which has to be
// before the cut, and repair() puts it back.
struct BadLine {
    EnvironmentVariableModel& environment;
    std::string host = environment.Variables["HOST"];
    bool wasCut = false;

    void cut(const SessionTokenExpiredSignalArgs&) {  // once, though several calls may learn that the session has ended
        // wasCut stays true after repair(), so a signal that comes late can't cut the line a
        // second time.
        if (!std::exchange(wasCut, true)) environment.Variables["HOST"] = "https://127.0.0.1:1";
    }
    void repair() { environment.Variables["HOST"] = host; }
};

// The unknown token ends the session during a game, the signal cuts the line, and the login that
// follows fails with an alert. After the repair a press on its button has to be enough to log in
// and to send the waiting wager.
TEST(AccountOfAPlayer, IsOpenedAgainAfterALoginHasFailed) {
    const engine::TemporaryFolder folder;
    Evening evening(folder.path);
    evening.enter("Machine162");
    const engine::ExpectErrors errors;
    BadLine line{evening.game.get<EnvironmentVariableModel>()};
    evening.game.get<InvalidSessionTokenSignal>().addListener<&BadLine::cut>(line);
    evening.game.get<SessionInfoModel>().setSessionToken("eyJTSUQiOiJvbGQifQ==");
    evening.playOne();
    const auto alert = [&] { return evening.run.world.find("UI")->getBelow<AlertWidget>(); };
    evening.runUntil([&] { return alert() != nullptr; });
    // Before the button is pressed, or the next login would fail as well.
    line.repair();
    alert()->PositiveButton->OnClick();
    evening.runUntil([&] { return !evening.game.get<IWagerRequestsSender>().hasPendingOrActiveRequests(); });
}

// What keeps the player's key, or the account itself, may be damaged or out of reach.
TEST(AccountOfAPlayer, IsNeverReplacedWithoutAWord) {
    // Either the casino can't open the account or the game can't read its own key. In both cases
    // it has to say so and wait for the player, and not quietly begin a new account.
    for (const bool isOutOfReach : {false, true}) {
        const engine::TemporaryFolder folder;
        const std::string players = folder.path + "/casino/players.db";
        if (isOutOfReach)
            std::filesystem::create_directories(players);  // which nobody can open as a file
        else
            std::ofstream(folder.path + "/preferences") << std::string(5000, '#');
        const engine::ExpectErrors errors;
        Game game(folder.path);
        engine::Run run;
        game.begin(run);
        const auto alert = [&] { return run.world.find("UI")->getBelow<AlertWidget>(); };
        while (!alert()) run.frames(1);
        // The alert has to stay until it is answered, and meanwhile no login may happen behind it:
        // the token checked below is still empty.
        run.frames(60);
        EXPECT_THAT(alert()->MessageText->text(), testing::HasSubstr(isOutOfReach ? players : "preferences.damaged"));
        EXPECT_TRUE(game.get<SessionInfoModel>().sessionToken().empty());
        // Removes only an empty folder and throws otherwise, so nothing may have been written into
        // it.
        if (isOutOfReach) std::filesystem::remove(players);
        alert()->PositiveButton->OnClick();
        const double begin = Clock::seconds();
        while (game.get<LoadingMonitor>().getCurrentLoadingStep() != GameCodes::Complete) {
            // Stands in the test itself, so here a failure ends the whole test.
            ASSERT_LT(Clock::seconds() - begin, 120) << "It never ends";
            run.frames(1);
        }
    }
}

// The key is only out of reach and not lost. A folder takes its place, the game tells of it, and
// after the key has come back a press on the button must lead to the old account.
TEST(AccountOfAPlayer, IsTheirsAgainOnceItsKeyIsInReach) {
    const engine::TemporaryFolder folder;
    const std::string key = folder.path + "/preferences";
    std::pair<std::int64_t, std::int64_t> left;
    {
        Evening first(folder.path);
        first.enter("Machine162");
        first.playOne();
        first.game.end(first.run);
        left = first.creditsAndXP();
    }
    std::filesystem::rename(key, key + ".away");
    std::filesystem::create_directory(key);  // which nobody can open as a file
    const engine::ExpectErrors errors;
    Evening second(folder.path, false);
    const auto alert = [&] { return second.run.world.find("UI")->getBelow<AlertWidget>(); };
    second.runUntil([&] { return alert() != nullptr; });
    second.run.frames(60);
    EXPECT_THAT(alert()->MessageText->text(), testing::HasSubstr(key));
    // The folder has to go first, since a file can't be renamed onto one.
    std::filesystem::remove(key);
    std::filesystem::rename(key + ".away", key);
    alert()->PositiveButton->OnClick();
    second.waitForLobby();
    EXPECT_EQ(second.creditsAndXP(), left);
}

}  // namespace
}  // namespace pyxa
