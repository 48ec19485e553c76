#include "server/Server.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>

#include <thread>

#include "engine/testing/TemporaryFolder.h"
#include "server/tests/Device.h"
#include "server/tests/HttpClient.h"

namespace server {
namespace {

// A server in a process of its own, which can be killed.
struct ServerProcess {
    explicit ServerProcess(const std::string& folder) {
        int ends[2];
        EXPECT_EQ(pipe(ends), 0);
        process = fork();
        if (process == 0) {
            Server server({.dataFolder = folder});
            std::uint16_t port = server.port();
            EXPECT_EQ(write(ends[1], &port, sizeof(port)), sizeof(port));
            for (;;) pause();
        }
        EXPECT_EQ(read(ends[0], &port, sizeof(port)), sizeof(port));
        close(ends[0]);
        close(ends[1]);
    }
    ~ServerProcess() {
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
    auto connection = [&client](const HttpRequest& request) { return (*client)(request); };
    WagerRequestData wager;
    for (int round = 0; round < 5; round++) {
        ServerProcess server(folder.path);
        client = std::make_shared<HttpClient>(server.port);
        if (!device) {
            device.emplace(connection, folder.path);
            expected = device->credits();
        } else {
            EXPECT_TRUE(device->play(wager).Success);  // nobody knows whether it was booked
            EXPECT_EQ(device->credits(), expected);
        }
        std::jthread killer([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(50 + 7 * round));
            kill(server.process, SIGKILL);
        });
        try {
            for (;;) {
                wager = device->game(10, 10 + expected % 7);
                expected += wager.Prize - wager.Bet;
                EXPECT_TRUE(device->play(wager).Success);
            }
        } catch (const boost::system::system_error&) {
        }
    }
}

TEST(Server, RefusesWhatIsNoRequestOfTheGame) {
    engine::TemporaryFolder folder;
    Server server({.dataFolder = folder.path});
    EXPECT_EQ(HttpClient(server.port())({.method = "POST", .target = "/api/login", .body = std::string(2'000'000, ' ')})
                  .status,
              413);
    EXPECT_EQ(HttpClient(server.port())({.method = "POST", .target = "/api/login", .body = "{}"}).status, 200);
    for (const char* text :
         {"", "\r\n\r\n", "GET", "GET / HTTP/9\r\n\r\n", "POST /api/login HTTP/1.1\r\nContent-Length: -1\r\n\r\n",
          "POST /api/login HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\nzz\r\n"}) {
        HttpClient(server.port()).write(text);
    }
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
        EXPECT_EQ(HttpClient(server.port())({.method = "GET", .target = target}).status, status) << target;
    }
    EXPECT_THROW(Server({.port = server.port(), .dataFolder = folder.path}), std::runtime_error);
}

}  // namespace
}  // namespace server
