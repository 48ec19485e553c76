/*
 * Measures what one step of a world costs with many animated objects and with a crowd of
 * particles. The worlds are built before the timed loops, so only the steps and the reading of
 * particles count.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Particles.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// Every symbol of a large machine pulses and glows at once.
void frameOf300RunningMachines(benchmark::State& state) {
    World world;
    for (int i = 0; i < 300; i++) {
        SceneObject& symbol = world.addRoot("symbol");
        symbol.add<AnimationMachine>("Win: pulse loop; Idle loop");
    }
    for (auto _ : state) world.step(0.016F);
}
BENCHMARK(frameOf300RunningMachines)->Unit(benchmark::kMicrosecond);

void frameOf5000Particles(benchmark::State& state) {
    World world;
    auto& particles = world.addRoot("fountain")
                          .add<Particles>(ParticleEffect{
                              .burst = 5000, .rate = 1000, .life = {4.9F, 5}, .speed = {100, 900}, .gravity = 900});
    particles.play();
    // 6.4 seconds pass, more than the longest life of 5, so the burst is gone and the stream is
    // level: 1000 a second living about 4.95 seconds make some 4950 particles.
    for (int i = 0; i < 400; i++) world.step(0.016F);
    for (auto _ : state) {
        world.step(0.016F);
        for (std::size_t i = 0; i < particles.count(); i++) benchmark::DoNotOptimize(particles[i]);
    }
    state.counters["particles"] = static_cast<double>(particles.count());
}
BENCHMARK(frameOf5000Particles)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
