#include <benchmark/benchmark.h>

#include <future>
#include <thread>

#include "app/session/LoadingMonitor.h"
#include "engine/base/Clock.h"
#include "engine/base/Workers.h"
#include "engine/draw/DrawCall.h"
#include "engine/testing/TemporaryFolder.h"
#include "game/boot/Game.h"
#include "game/machine/MachineScreen.h"
#include "game/navigation/Navigation.h"
#include "game/progress/FirstSteps.h"

namespace pyxa {
namespace {

// A player at 1920 × 1080, for whom a frame may take 16 ms.
struct Watcher {
    const engine::TemporaryFolder folder;
    Game game{folder.path};
    Run run{std::make_unique<SilentAudio>(), Stage::drawn, Run::Pace::Real};
    Surface surface = (run.setZoom(1.5F), run.surface());

    explicit Watcher(const char* machine) {
        run.isWatched = true;
        game.begin(run);
        game.get<FirstSteps>().hush();
        arriveAt(NavigationState::Map);
        if (!*machine) return;
        game.get<Navigation>().goTo(NavigationState::Slot, machine);
        arriveAt(NavigationState::Slot);
    }
    void arriveAt(NavigationState place) {
        const auto& navigation = game.get<Navigation>();
        while (!navigation.current() || navigation.place().Destination != place ||
               game.get<LoadingMonitor>().getCurrentLoadingStep() != GameCodes::Complete) {
            run.frames(1);
        }
        run.frames(300);
        frame();  // waits until all pictures are there
    }
    void frame() {
        run.frame(1 / 60.0F);
        surface.draw(run.stage.frame());
    }
};

void map(benchmark::State& state) {
    Watcher watcher("");
    for (auto _ : state) watcher.frame();
}
BENCHMARK(map)->Unit(benchmark::kMillisecond)->UseRealTime();

// A street of the lobby or a machine that nobody touches: what it takes of all cores together, 60 times a second, heats
// a laptop. At 4 ms it is a quarter of a core.
void resting(benchmark::State& state, NavigationState place, const char* name) {
    Watcher watcher("");
    watcher.game.get<Navigation>().goTo(place, name);
    watcher.arriveAt(place);
    std::promise<void> isQuiet;  // sounds are made as well, which doesn't count
    soon([&] { isQuiet.set_value(); });
    isQuiet.get_future().wait();
    for (int i = 0; i < 100; i++) watcher.frame();
    double drawn = 0;
    for (auto _ : state) {
        watcher.frame();
        for (const Box& box : watcher.surface.changed()) drawn += (box.right - box.left) * (box.top - box.bottom);
    }
    state.counters["drawn_percent"] = benchmark::Counter(100 * drawn / watcher.surface.width / watcher.surface.height,
                                                         benchmark::Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(resting, street, NavigationState::World, "welcome_vegas")
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(resting, machine, NavigationState::Slot, "Machine001")
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();

// With all that stands beside the reels, or alone.
void playing(benchmark::State& state, const char* machineId, bool hasSides) {
    Watcher watcher(machineId);
    auto& machine = dynamic_cast<MachineScreen&>(*watcher.game.get<Navigation>().current()).machine();
    for (const char* side : {"LeftSide", "RightSide"}) {
        if (SceneObject* object = watcher.run.world.find(side)) object->setActive(hasSides);
    }
    for (auto _ : state) {
        if (machine.isIdle()) machine.play();
        watcher.frame();
    }
    if (const char* folder = std::getenv("PYXA_PICTURES"))
        watcher.surface.picture()->writePng(std::string(folder) + "/" + machineId + (hasSides ? "-sides" : "") +
                                            ".png");
}
BENCHMARK_CAPTURE(playing, fifteen_symbols, "Machine001", true)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(playing, fifteen_symbols_alone, "Machine001", false)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(playing, drums, "Machine083", true)->Unit(benchmark::kMillisecond)->UseRealTime();

// From the press on a machine's sign until it can be played, by somebody who has never been there: 300 ms at most.
void opening(benchmark::State& state, const char* machineId) {
    Watcher watcher("");
    std::this_thread::sleep_for(std::chrono::seconds(2));  // in which the player looks round, and sounds are made
    double longest = 0;
    auto next = std::chrono::steady_clock::now();
    const auto frame = [&] {
        const double begin = Clock::seconds();
        watcher.frame();
        longest = std::max(longest, Clock::seconds() - begin);
        std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
    };
    for (auto _ : state) {
        const auto way = watcher.game.get<Navigation>().goTo(NavigationState::Slot, machineId);
        while (!way->isDone()) frame();
    }
    for (int i = 0; i < 60; i++) frame();  // in which the machine greets them
    state.counters["longest_frame_ms"] = longest * 1000;
}
BENCHMARK_CAPTURE(opening, reels, "Machine003")->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(opening, wheel, "Machine130")->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(opening, drums, "Machine154")->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace pyxa
