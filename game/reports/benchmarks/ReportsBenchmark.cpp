#include <benchmark/benchmark.h>

#include "game/reports/ReportEventQueue.h"

namespace pyxa {
namespace {

ReportEvent game() {
    ReportEvent event("spin");
    for (int i = 0; i < 25; i++) event("number_of_something", i)("name_of_something", "Machine162");
    return event;
}

// What a game's report costs the frame in which it ends.
void report(benchmark::State& state) {
    ReportEventQueue queue;
    for (auto _ : state) queue.add(game());
}
BENCHMARK(report)->Unit(benchmark::kMicrosecond);

// What the queue costs one frame of each second, full and with nobody who takes anything.
void send(benchmark::State& state) {
    ReportEventQueue queue;
    for (std::size_t i = 0; i < ReportEventQueue::longest; i++) queue.add(game());
    for (auto _ : state) queue.send("http://127.0.0.1:9");
}
BENCHMARK(send)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace pyxa
