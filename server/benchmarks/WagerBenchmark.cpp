/*
 * Measures how fast games are booked, once as bare database transactions and once through the
 * whole server with 1, 8 or 32 players at a time. Both report items per second over about the same
 * number of games, so the first shows what part of the second is owed to the disk.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/testing/TemporaryFolder.h"
#include "server/Database.h"
#include "server/Server.h"
#include "server/testing/HttpClient.h"
#include "server/tests/Device.h"

namespace server {
namespace {

constexpr int GAMES = 4000;

// What a booked game costs at least: two rows of its size, and the disk's word that they are there.
void bareTransaction(benchmark::State& state) {
    const engine::TemporaryFolder folder;
    Database database(folder.path + "/bare.db");
    database.run("CREATE TABLE players (number INTEGER PRIMARY KEY, document TEXT)");
    database.run("CREATE TABLE replies (place INTEGER PRIMARY KEY, reply TEXT)");
    const std::string document(3000, 'x');
    const std::string reply(300, 'x');
    std::int64_t game = 0;
    for (auto _ : state) {
        database.run("BEGIN IMMEDIATE");
        database.run("INSERT OR REPLACE INTO players VALUES (1, ?)", {document});
        // The places run from 0 to 15 and begin again, so from the 17th game on a reply replaces
        // an old one and the table stays at 16 rows.
        database.run("INSERT OR REPLACE INTO replies VALUES (?, ?)", {game++ % 16, reply});
        database.run("COMMIT");
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(bareTransaction)->Iterations(GAMES)->UseRealTime();

// Players who post one game after another. The server works in one thread.
void wagers(benchmark::State& state) {
    const engine::TemporaryFolder folder;
    Server server({.dataFolder = folder.path});
    const auto players = static_cast<std::size_t>(state.range(0));
    std::vector<std::vector<double>> latencies(players);
    // Runs once: all the games lie within one iteration, which ends when the threads are joined at
    // its closing brace.
    for (auto _ : state) {
        std::vector<std::jthread> threads;
        for (std::size_t player = 0; player < players; player++) {
            threads.emplace_back([&, player] {
                HttpClient client(server.port(), folder.path);
                Device device(std::ref(client), folder.path, std::to_string(player));
                // The games are shared out, so the total stays at 4000: 500 each for 8 players,
                // 125 each for 32.
                for (std::size_t game = 0; game < GAMES / players; game++) {
                    auto start = std::chrono::steady_clock::now();
                    if (!device.play(device.game(100, 95)).Success) std::abort();
                    // Each thread writes to its own list, which needs no lock.
                    latencies[player].push_back(
                        std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
                }
            });
        }
    }
    std::vector<double> all;
    for (const auto& some : latencies) all.insert(all.end(), some.begin(), some.end());
    // With 4000 latencies this is index 3960, and 39 lie behind it. nth_element puts the right
    // value there without sorting the rest.
    auto percentile = all.begin() + static_cast<std::ptrdiff_t>(all.size() * 99 / 100);
    std::ranges::nth_element(all, percentile);
    state.counters["p99_us"] = *percentile;
    state.SetItemsProcessed(static_cast<std::int64_t>(all.size()));
}
// Real time, because the work is done in other threads than the one that is measured.
BENCHMARK(wagers)->Arg(1)->Arg(8)->Arg(32)->Iterations(1)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace server
