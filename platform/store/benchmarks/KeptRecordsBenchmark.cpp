#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/store/KeptRecords.h"

namespace pyxa {
namespace {

// What each game costs the frame in which it is decided, and the one in which the server has booked it.
void keepGame(benchmark::State& state) {
    const engine::TemporaryFolder folder;
    engine::World world;
    KeptRecords records(folder.path);
    const std::string game(700, 'x');
    std::int64_t number = 0;
    for (auto _ : state) {
        const std::string name = std::to_string(number++);
        if (!records.keep(name, game).empty()) throw std::runtime_error("The disk is full");
        records.drop(name);
        state.PauseTiming();
        world.step(0.02F);
        state.ResumeTiming();
    }
}
BENCHMARK(keepGame)->Iterations(2000);

}  // namespace
}  // namespace pyxa
