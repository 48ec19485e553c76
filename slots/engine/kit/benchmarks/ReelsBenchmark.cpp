/*
 * Measures what a window of reels costs: building and destroying it in enter, and one frame at
 * full speed in spinning, with or without drawing. Both take their reels from Machine, whose
 * strips are computed and so are the same in each run.
 */
#include <benchmark/benchmark.h>

#include "engine/draw/Surface.h"
#include "engine/run/Run.h"
#include "slots/engine/kit/ReelsKit.h"

namespace pyxa {
namespace {

struct Machine : StandardMathConfig {
    Machine(int reels, int rows) {
        addSymbols("WILD A K Q J T PIC1 PIC2 PIC3 SCATTER");
        std::string table;
        for (int i = 0; i < reels; i++) {
            table += "0 |";
            // As 7 and 10 share no divisor, ten stops in a row hold all ten symbols; i * 3 shifts
            // each reel against the one before it.
            for (int stop = 0; stop < 60; stop++) table += " " + std::string(names[(stop * 7 + i * 3) % 10]);
            table += '\n';
        }
        addContext({"", addReels("", table, rows), {}});
    }
    static constexpr std::string_view names[] = {"A", "K", "Q", "WILD", "J", "PIC1", "PIC2", "PIC3", "T", "SCATTER"};
};

void enter(benchmark::State& state) {
    const Machine machine(5, 4);
    engine::Run run;
    for (auto _ : state) {
        SceneObject& object = run.world.addRoot("Machine");
        addReels(object, *machine.context().Reels).initialize(*machine.context().Reels);
        run.frames(1);
        object.destroy();
        // This frame after destroy() belongs to the measured time too.
        run.frames(1);
    }
}
BENCHMARK(enter)->Unit(benchmark::kMillisecond)->UseRealTime();

// One frame while all reels run at full speed.
void spinning(benchmark::State& state, int count, int rows, ReelsLook look, bool isDrawn) {
    const Machine machine(count, rows);
    engine::Run run;
    auto& reels = addReels(run.world.addRoot("Machine"), *machine.context().Reels, look);
    reels.initialize(*machine.context().Reels);
    std::vector<ReelStop> stops;
    for (int reel = 0; reel < count; reel++) stops.push_back({reel, 0});
    // Must be set before spin(), and is so long that the reels don't come to rest while the loop
    // measures.
    for (ReelsSpinData& timing : reels.SpinProfiles) timing.SpinningDuration = 1e9F;
    reels.spin(stops);
    run.frames(300);  // until every symbol has been in sight
    Surface surface(1280, 720);
    for (auto _ : state) {
        run.frames(1);
        // The undrawn variant skips this, so the difference between the two is the cost of this
        // line.
        if (isDrawn) surface.draw(run.stage.frame());
    }
}
BENCHMARK_CAPTURE(spinning, five_by_four, 5, 4, {}, true)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK_CAPTURE(spinning, five_by_four_undrawn, 5, 4, {}, false)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK_CAPTURE(spinning, drums, 5, 3, {.areDrums = true}, true)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK_CAPTURE(spinning, fifteen_cells, 15, 1, {.columns = 5}, true)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace
}  // namespace pyxa
