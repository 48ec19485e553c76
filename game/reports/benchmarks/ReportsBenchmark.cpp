#include <benchmark/benchmark.h>

#include "game/reports/BIEventQueue.h"

namespace Kelvra::Pyxa {
namespace {

BIEvent game() {
    BIEvent event("spin");
    for (int i = 0; i < 25; i++) event("number_of_something", i)("name_of_something", "Machine162");
    return event;
}

// What a game's report costs the frame in which it ends.
void report(benchmark::State& state) {
    BIEventQueue queue;
    for (auto _ : state) queue.add(game());
}
BENCHMARK(report)->Unit(benchmark::kMicrosecond);

// What the queue costs one frame of each second, full and with nobody who takes anything.
void send(benchmark::State& state) {
    BIEventQueue queue;
    for (std::size_t i = 0; i < BIEventQueue::longest; i++) queue.add(game());
    for (auto _ : state) queue.send("http://127.0.0.1:9");
}
BENCHMARK(send)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Kelvra::Pyxa
