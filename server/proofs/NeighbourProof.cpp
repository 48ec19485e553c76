// Thirty-two players play as fast as they can. Now and then somebody else on the same computer knocks at the casino, on
// sixty-four connections at once. The players hardly notice: the casino's thread works little more for each of their
// games. What it works is measured, not how fast it is, as this computer may be busy with something else.

#include <gtest/gtest.h>

#include <pthread.h>

#include <atomic>
#include <boost/asio.hpp>
#include <thread>

#include "engine/testing/TemporaryFolder.h"
#include "server/Casino.h"
#include "server/http/Http.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

constexpr int PLAYERS = 32;
constexpr int NEIGHBOURS = 64;
constexpr int TURNS = 10;  // with the neighbour and without
constexpr std::chrono::milliseconds TURN(500);

// Somebody who has no pass: each connection ends before its first answer.
void annoy(std::uint16_t port, int kind) {
    static const std::string texts[] = {
        "POST /api/login HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 2\r\n\r\n{}",
        "POST /api/postWager HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 250000\r\n\r\n" + std::string(250'000, ' '),
        "This is no request\r\n\r\n",
        "\x16\x03\x01",  // as a proof begins
        "",
    };
    const std::string& text = texts[static_cast<std::size_t>(kind) % std::size(texts)];
    boost::asio::ip::tcp::iostream stranger("127.0.0.1", std::to_string(port));
    stranger << text << std::flush;
    if (text.size() > 3) stranger.get();  // others are gone at once
}

// A casino, and how many seconds the processor has worked for it.
struct MeasuredCasino {
    Casino casino;
    Http http{0, casino.pass(), [this](const HttpRequest& request) { return casino.answer(request); },
              [this] { return casino.save(); }};
    std::thread thread{[this] { http.run(); }};

    explicit MeasuredCasino(const std::string& folder) : casino(folder, {}) {}
    ~MeasuredCasino() {
        http.stop();
        thread.join();
    }
    double worked() {
        clockid_t clock{};
        timespec time{};
        pthread_getcpuclockid(thread.native_handle(), &clock);
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    }
};

TEST(Server, LetsNobodyHoldUpThePlayers) {
    const engine::TemporaryFolder folder;
    MeasuredCasino server(folder.path);
    std::atomic<int> games = 0;
    std::atomic<int> annoyances = 0;
    std::atomic<bool> isAnnoyed = false;

    std::vector<std::jthread> threads;
    for (int i = 0; i < PLAYERS; i++) {
        threads.emplace_back([&, i](const std::stop_token& end) {
            HttpClient client(server.http.port(), folder.path);
            Device device(std::ref(client), folder.path, "player " + std::to_string(i));
            for (; !end.stop_requested(); games++) ASSERT_TRUE(device.play(device.game(100, 100)).Success);
        });
    }
    for (int i = 0; i < NEIGHBOURS; i++) {
        threads.emplace_back([&, i](const std::stop_token& end) {
            while (!end.stop_requested()) {
                isAnnoyed ? annoy(server.http.port(), i) : std::this_thread::sleep_for(std::chrono::milliseconds(5));
                if (isAnnoyed) annoyances++;
            }
        });
    }
    std::this_thread::sleep_for(TURN);
    double played[2] = {0, 0}, worked[2] = {0, 0};
    for (int turn = 0; turn < 2 * TURNS; turn++) {
        isAnnoyed = turn % 2 == 1;
        const int before = games;
        const double workedBefore = server.worked();
        std::this_thread::sleep_for(TURN);
        played[turn % 2] += games - before;
        worked[turn % 2] += server.worked() - workedBefore;
    }
    for (auto& thread : threads) thread.request_stop();
    threads.clear();

    const double seconds = std::chrono::duration<double>(TURN).count() * TURNS;
    std::printf("%.0f games a second, and %.0f beside a neighbour who asked %.0f times a second\n", played[0] / seconds,
                played[1] / seconds, annoyances / seconds);
    EXPECT_LT(worked[1] / played[1], 2 * worked[0] / played[0]) << "Strangers take more than the players";
}

}  // namespace
}  // namespace server
