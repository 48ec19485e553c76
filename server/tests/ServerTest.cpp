/*
 * Runs real servers on temporary data folders and checks that booked games outlive kills, damage
 * and deletion, that malformed requests are refused, and that strangers neither get in nor block
 * the player. A server runs either in the test process, where it ends through its destructor, or
 * in a forked one, where SIGKILL leaves it no chance to tidy up. Starting another server on the
 * same folder then shows what had reached the disk. A Device plays through an HttpClient, and a
 * later Device on the same folder finds the same player's credits.
 */
#include "server/Server.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>

#include <boost/asio.hpp>
#include <filesystem>
#include <fstream>
#include <list>
#include <thread>

#include "engine/testing/TemporaryFolder.h"
#include "server/Database.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

using testing::HasSubstr;
using testing::Not;

// A server in a process of its own, which can be killed.
struct ServerProcess {
    // The child sends its port through the pipe once its server is constructed, and the parent's
    // read blocks until then, so a test can connect as soon as the constructor returns.
    explicit ServerProcess(const std::string& folder) {
        int ends[2];
        EXPECT_EQ(pipe(ends), 0);
        process = fork();
        if (process == 0) {
            Server server({.dataFolder = folder});
            std::uint16_t port = server.port();
            EXPECT_EQ(write(ends[1], &port, sizeof(port)), sizeof(port));
            // The child must never leave this constructor, or it would carry on with the test as a
            // second copy. The loop is needed because pause() returns after a handled signal.
            for (;;) pause();
        }
        EXPECT_EQ(read(ends[0], &port, sizeof(port)), sizeof(port));
        close(ends[0]);
        close(ends[1]);
    }
    ~ServerProcess() {
        // A test may have killed the process already. That does no harm, as the pid stays reserved
        // until waitpid() collects it.
        kill(process, SIGKILL);
        waitpid(process, nullptr, 0);
    }

    pid_t process = 0;
    std::uint16_t port = 0;
};

TEST(Server, KilledItForgetsNothingThatItHasAnswered) {
    engine::TemporaryFolder folder;
    std::int64_t expected = 0;
    std::optional<Device> device;
    std::shared_ptr<HttpClient> client;
    // Looks the client up at every call, so the one Device kept over all rounds reaches each new
    // server through the client made for it.
    auto connection = [&client](const HttpRequest& request) { return (*client)(request); };
    WagerRequestData wager;
    for (int round = 0; round < 5; round++) {
        ServerProcess server(folder.path);
        client = std::make_shared<HttpClient>(server.port, folder.path);
        if (!device) {
            device.emplace(connection, folder.path);
            expected = device->credits();
        } else {
            // Repeats the wager that the kill interrupted. It is already counted in expected, so
            // the credits only match if the server books it now when it was lost, and doesn't book
            // it again when it wasn't.
            EXPECT_TRUE(device->play(wager).Success);  // nobody knows whether it was booked
            EXPECT_EQ(device->credits(), expected);
        }
        // Strikes after 50, 57, 64, 71 and 78 ms in the five rounds, to hit different moments of a
        // game. Being declared after server, the thread is joined before the process is reaped.
        std::jthread killer([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(50 + 7 * round));
            kill(server.process, SIGKILL);
        });
        try {
            for (;;) {
                // The prize varies with the balance, so that games differ: at 1000 credits it is
                // 56, as 1000 % 7 is 6, and at the resulting 1006 it is 55.
                wager = device->game(50, 50 + expected % 7);
                // Must come before play(): if the connection breaks during that call, the next
                // round counts on the wager being included. The exception from the broken
                // connection is also what ends this loop.
                expected += wager.Prize - wager.Bet;
                EXPECT_TRUE(device->play(wager).Success);
            }
        } catch (const std::exception&) {
        }
    }
}

// The game was started twice, and the second window is closed again.
TEST(Server, LosesNothingWhenAnotherOneInItsFolderEnds) {
    engine::TemporaryFolder folder;
    std::int64_t expected = 0;
    {
        ServerProcess first(folder.path);
        while (!std::filesystem::exists(folder.path + "/players.db.copy")) std::this_thread::yield();
        HttpClient client(first.port, folder.path);
        Device device(std::ref(client), folder.path);
        // This temporary server starts and ends within the statement, while the first one is still
        // running. The games after it must still reach the disk, since the first server is then
        // killed rather than closed.
        Server({.dataFolder = folder.path});
        for (int i = 0; i < 20; i++) EXPECT_TRUE(device.play(device.game(100, 0)).Success);
        expected = device.credits();
    }
    Server third({.dataFolder = folder.path});
    EXPECT_EQ(third.notice(), "");
    HttpClient client(third.port(), folder.path);
    EXPECT_EQ(Device(std::ref(client), folder.path).credits(), expected);
}

TEST(Server, RefusesWhatIsNoRequestOfTheGame) {
    engine::TemporaryFolder folder;
    Server server({.dataFolder = folder.path});
    EXPECT_EQ(HttpClient(server.port(),
                         folder.path)({.method = "POST", .target = "/api/login", .body = std::string(2'000'000, ' ')})
                  .status,
              413);
    EXPECT_EQ(HttpClient(server.port(), folder.path)({.method = "POST", .target = "/api/login", .body = "{}"}).status,
              200);
    const std::string login = "POST /api/login HTTP/1.1\r\n";
    const std::string body = "Content-Length: 2\r\n\r\n{}";
    // Sent as raw text, since these are mostly not well-formed requests. The last row is a valid
    // one and shows that the same way of sending can succeed.
    const std::pair<std::string, int> requests[] = {
        {"\r\n\r\n", 400},
        {"GET / HTTP/9\r\n\r\n", 400},
        {"GET\r\n\r\n", 400},
        {"\x16\x03\x01 is no text", 400},
        {login + "Host: 127.0.0.1\r\nContent-Length: -1\r\n\r\n", 400},
        {login + "Host: 127.0.0.1\r\nTransfer-Encoding: chunked\r\n\r\nzz\r\n", 400},
        {login + "Host: 127.0.0.1\r\nX: " + std::string(20'000, 'x') + "\r\n\r\n", 400},
        {login + body, 200}};
    for (const auto& [text, status] : requests) {
        HttpClient client(server.port(), folder.path);
        client.write(text);
        EXPECT_EQ(client.readStatus(), status) << text;
    }
    // Only files below the assets folder may be served, neither folders nor anything reached
    // through "..", plain or percent-encoded. In "/assets//etc/passwd" the rest after "/assets/"
    // is itself an absolute path, and std::filesystem would drop the folder in front when joining
    // the two.
    const std::pair<const char*, int> files[] = {{"/generate_204", 204},
                                                 {"/assets/manifest.json", 200},
                                                 {"/assets/", 404},
                                                 {"/assets", 404},
                                                 {"/secrets.json", 404},
                                                 {"/assets/../secrets.json", 404},
                                                 {"/assets/../server/map.json", 404},
                                                 {"/assets/%2e%2e/server/map.json", 404},
                                                 {"/assets//etc/passwd", 404},
                                                 {"/", 404}};
    for (auto [target, status] : files) {
        EXPECT_EQ(HttpClient(server.port(), folder.path)({.method = "GET", .target = target}).status, status) << target;
    }
    std::filesystem::create_directories(folder.path + "/assets");
    // On Linux this file can be opened, but reading from its start fails because nothing is mapped
    // at address 0. It serves as a file that exists and yet can't be read.
    std::filesystem::create_symlink("/proc/self/mem", folder.path + "/assets/locked");
    EXPECT_EQ(HttpClient(server.port(), folder.path)({.method = "GET", .target = "/assets/locked"}).status, 404);
    // The port is still held by the server above, so a second one asking for it has to fail in its
    // constructor.
    EXPECT_THROW(Server({.port = server.port(), .dataFolder = folder.path}), std::runtime_error);
}

// Another user of this computer, or a web site through the player's browser.
TEST(Server, KeepsNothingForStrangers) {
    const engine::TemporaryFolder folder, elsewhere;
    const Server server({.dataFolder = folder.path});
    const std::string port = std::to_string(server.port()), login = R"({"AuthProvider":"device_id","ProviderUID":"a"})";
    for (const char* call : {"/api/login", "/analytics/error/send"}) {
        boost::asio::ip::tcp::iostream stranger("127.0.0.1", port);
        stranger << "POST " << call << " HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: " << login.size() << "\r\n\r\n"
                 << login << std::flush;
        // Reads until the server closes the connection, so the test also depends on it hanging up.
        // Not even an error status may come back, as that would contain "HTTP".
        const std::string answer(std::istreambuf_iterator<char>(stranger), {});
        EXPECT_THAT(answer, Not(HasSubstr("HTTP")));
    }
    EXPECT_THROW(HttpClient(server.port(), elsewhere.path), std::exception);  // with a pass of their own
    // Neither login attempt may have created a player.
    EXPECT_TRUE(Database(folder.path + "/players.db").run("SELECT * FROM players").empty());
}

TEST(Server, StrangersKeepNobodyOut) {
    const engine::TemporaryFolder folder;
    // A separate process, so that the descriptors counted below are the server's alone and not
    // also the 400 client ends held by this test.
    const ServerProcess server(folder.path);
    std::list<boost::asio::ip::tcp::iostream> silent;
    for (int i = 0; i < 400; i++) silent.emplace_back("127.0.0.1", std::to_string(server.port));
    HttpClient client(server.port, folder.path);
    Device device(std::ref(client), folder.path);
    EXPECT_TRUE(device.play(device.game(100, 0)).Success);
    const std::filesystem::directory_iterator files("/proc/" + std::to_string(server.process) + "/fd");
    // Had the server kept all 400 silent connections, it would have more than 400 descriptors
    // open.
    EXPECT_LT(std::distance(begin(files), end(files)), 300);
}

TEST(Server, ADamagedFileIsKeptAndTheLastCopyTakesItsPlace) {
    engine::TemporaryFolder folder;
    const std::string file = folder.path + "/players.db";
    // One session of the player: starts a server, stores the notice it has at the start, loses 100
    // credits per game and returns the balance. The server is closed on return, so each call tests
    // a fresh start on what the previous one left.
    const auto creditsNow = [&](std::string& notice, int games, bool isDeleted = false) {
        Server server({.dataFolder = folder.path});
        notice = server.notice();
        HttpClient client(server.port(), folder.path);
        Device device(std::ref(client), folder.path);
        // Comes after the login and before the games, so the server loses its file while in use.
        // On Linux its open handle goes on working, but the next start finds no file under that
        // name.
        if (isDeleted) std::filesystem::remove(file);
        for (int i = 0; i < games; i++) device.play(device.game(100, 0));
        return device.credits();
    };
    std::string notice;
    const std::int64_t credits = creditsNow(notice, 3);
    EXPECT_EQ(notice, "");
    // The temporary stream is closed at the end of the statement, so the text has replaced the
    // database before the next server starts.
    std::ofstream(file) << "This is no database, however long it may be. " << std::string(5000, '.');
    EXPECT_EQ(creditsNow(notice, 0), credits);
    EXPECT_THAT(notice, HasSubstr("It is kept as " + file + ".damaged-"));
    std::filesystem::remove(file);
    EXPECT_EQ(creditsNow(notice, 0), credits);
    EXPECT_THAT(notice, HasSubstr("You go on as you were on"));
    // The restored file is an ordinary one again, so the next start has nothing to report.
    EXPECT_EQ(creditsNow(notice, 0), credits);
    EXPECT_EQ(notice, "");
    EXPECT_EQ(creditsNow(notice, 3, true), credits - 300);  // it is deleted while the player plays
    // The three games were played after the deletion, so they must have reached the copy: from
    // 5000 credits the player goes on at 4700, not at 5000.
    EXPECT_EQ(creditsNow(notice, 0), credits - 300);
    EXPECT_THAT(notice, HasSubstr("You go on as you were on"));
    EXPECT_EQ(creditsNow(notice, 0), credits - 300);
    EXPECT_EQ(notice, "");
}

}  // namespace
}  // namespace server
