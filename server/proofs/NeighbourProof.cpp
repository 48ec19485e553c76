// Thirty-two players play as fast as they can. Now and then somebody on the same computer asks the casino for
// everything that is costly, forbidden or no request at all, on sixty-four connections at once. The players hardly
// notice: the casino's thread works little more for each of their games. What it works is measured, not how fast it
// is, as this computer may be busy with something else.

#include <gtest/gtest.h>

#include <pthread.h>

#include <atomic>
#include <thread>

#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"
#include "server/Casino.h"
#include "server/Database.h"
#include "server/http/Http.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

constexpr int PLAYERS = 32;
constexpr int NEIGHBOURS = 64;
constexpr int TURNS = 10;  // with the neighbour and without
constexpr std::chrono::milliseconds TURN(500);

std::string longList() {
    std::string text = R"({"Requests":[{"ID":"a","URL":"/api/getStats?stat_keys=)";
    for (int i = 0; i < 120'000; i++) text += "a,";
    return text + "\"}]}";
}

const std::string FORGED = R"({"GameKey":"Machine001","Bet":50,"Prize":5000000,"Checksum":"guessed"})";
const std::string KEYS = longList();
const std::string NESTED(250'000, '[');
const std::string HALF =
    "POST /api/postWager HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 250000\r\n\r\n" + std::string(200'000, ' ');

class Neighbour {
public:
    Neighbour(std::uint16_t port, const std::string& folder, int number) : _port(port), _number(number) {
        HttpClient client(port);
        _token = Device(std::ref(client), folder, "neighbour").token;
    }

    void annoy() try {
        if (!_client) _client.emplace(_port);
        switch (_number % 9) {
            case 0:
                return ask("POST", "postSlotProgress?SlotID=Machine001", "null");
            case 1:
                return ask("POST", "postWager", FORGED);
            case 2:
                return ask("GET", "getStats", "");
            case 3:
                return ask("POST", "batch", KEYS);
            case 4:
                return _client->write("This is no request\r\n\r\n"), void(_client->readStatus());
            case 5:
                return ask("POST", "login",
                           R"({"AuthProvider":"device_id","ProviderUID":")" + std::to_string(_asked) + "\"}");
            case 6:
                return ask("POST", "postStat?stat_key=a", NESTED);
            case 7:  // and is gone
                _client->write(HALF);
                return _client.reset();
            default:
                return ask("GET", "getTime", "");
        }
    } catch (const std::exception&) {
        _client.reset();  // the server has had enough, and gets a new connection at once
    }

private:
    void ask(const char* method, const std::string& call, const std::string& body) {
        _asked++;
        (*_client)({.method = method, .target = "/api/" + call, .body = body, .sessionToken = _token});
    }

    const std::uint16_t _port;
    const int _number;
    std::string _token;
    std::optional<HttpClient> _client;
    int _asked = 0;
};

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
    std::vector<std::unique_ptr<Neighbour>> neighbours;
    for (int i = 0; i < NEIGHBOURS; i++) {
        neighbours.push_back(std::make_unique<Neighbour>(server.http.port(), folder.path, i));
    }
    Database(folder.path + "/players.db")
        .run(
            "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 9999)"
            " INSERT INTO statistics SELECT 1, 'statistic ' || i, i FROM n");

    std::vector<std::jthread> threads;
    for (int i = 0; i < PLAYERS; i++) {
        threads.emplace_back([&, i](const std::stop_token& end) {
            HttpClient client(server.http.port());
            Device device(std::ref(client), folder.path, "player " + std::to_string(i));
            for (; !end.stop_requested(); games++) ASSERT_TRUE(device.play(device.game(100, 100)).Success);
        });
    }
    for (auto& neighbour : neighbours) {
        threads.emplace_back([&](const std::stop_token& end) {
            while (!end.stop_requested()) {
                isAnnoyed ? neighbour->annoy() : std::this_thread::sleep_for(std::chrono::milliseconds(5));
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
