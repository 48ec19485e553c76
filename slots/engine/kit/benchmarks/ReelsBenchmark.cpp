#include <benchmark/benchmark.h>

#include "engine/draw/Surface.h"
#include "engine/run/Run.h"
#include "slots/engine/kit/ReelsKit.h"

namespace Kelvra::Pyxa::Slots {
namespace {

struct Machine : StandardMathConfig {
    Machine(int reels, const std::vector<int>& offsets)
        : StandardMathConfig("WILD A K Q J T PIC1 PIC2 PIC3 SCATTER") {
        std::string table;
        for (int i = 0; i < reels; i++) {
            table += "reel 0 |";
            for (int stop = 0; stop < 60; stop++) table += " " + std::string(names[(stop * 7 + i * 3) % 10]);
            table += '\n';
        }
        addContext({0, addReels(table, offsets), {}, Evaluator::NoSymbolFactor});
        ActivateContext(0);
    }
    static constexpr std::string_view names[] = {"A", "K", "Q", "WILD", "J", "PIC1", "PIC2", "PIC3", "T", "SCATTER"};
};

void enter(benchmark::State& state) {
    const Machine machine(5, {-1, 0, 1, 2});
    engine::Run run;
    for (auto _ : state) {
        SceneObject& object = run.world.addRoot("Machine");
        addReels(object, *machine.context().Reels).initialize(*machine.context().Reels);
        run.frames(1);
        object.destroy();
        run.frames(1);
    }
}
BENCHMARK(enter)->Unit(benchmark::kMillisecond)->UseRealTime();

// One frame while all reels run at full speed.
void spinning(benchmark::State& state, int count, std::vector<int> offsets, ReelsLook look, bool isDrawn) {
    const Machine machine(count, offsets);
    engine::Run run;
    auto& reels = addReels(run.world.addRoot("Machine"), *machine.context().Reels, look);
    reels.initialize(*machine.context().Reels);
    SlotEvaluationData::Reels stops;
    for (const SlotReel& reel : machine.context().Reels->Reels) {
        stops.push_back(std::make_shared<ReelEvaluationData>(reel));
    }
    for (ReelsSpinData& timing : reels.SpinProfiles) timing.SpinningDuration = 1e9F;
    reels.spin(stops);
    run.frames(300);  // until every symbol has been in sight
    Surface surface(1280, 720);
    for (auto _ : state) {
        run.frames(1);
        if (isDrawn) surface.draw(run.stage.frame());
    }
}
BENCHMARK_CAPTURE(spinning, five_by_four, 5, {-1, 0, 1, 2}, {}, true)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK_CAPTURE(spinning, five_by_four_undrawn, 5, {-1, 0, 1, 2}, {}, false)
    ->Unit(benchmark::kMicrosecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(spinning, fifteen_cells, 15, {0}, {.columns = 5}, true)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace
}  // namespace Kelvra::Pyxa::Slots
