/*
 * Measures what one World::step costs, once with 300 components that each do a tiny update and
 * once with many routines waiting on a single component. The scene is built before the timed loop.
 */
#include <benchmark/benchmark.h>

#include "engine/scene/World.h"

namespace engine {
namespace {

struct Sprite : Component {
    void onUpdate() override { object().place.rotation.z += 1; }
};

struct Waiter : Component {
    Routine wait() {
        for (;;) co_await nextFrame();
    }
};

void frameOf300MovingObjects(benchmark::State& state) {
    World world;
    for (int i = 0; i < 300; i++) world.addRoot("sprite").add<Sprite>();
    for (auto _ : state) world.step(0.016F);
}
BENCHMARK(frameOf300MovingObjects)->Repetitions(9)->ReportAggregatesOnly();

void resumeRoutines(benchmark::State& state) {
    World world;
    Waiter& waiter = world.addRoot("waiter").add<Waiter>();
    // None of these routines ends, so each timed step resumes all 10000.
    for (int i = 0; i < state.range(0); i++) waiter.start(waiter.wait());
    for (auto _ : state) world.step(0.016F);
}
BENCHMARK(resumeRoutines)->Arg(10000)->Unit(benchmark::kMicrosecond)->Repetitions(9)->ReportAggregatesOnly();

}  // namespace
}  // namespace engine
