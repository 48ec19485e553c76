/*
 * Times one dispatch of a signal to ten listeners and to a command that adds the bet to an
 * injected meter. The setup stays outside the timed loop.
 */
#include <benchmark/benchmark.h>

#include "core/commands/CommandsExecutor.h"
#include "core/logging/LogMan.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

struct BetSignal : Signal<std::int64_t> {};
struct Meter : Living {
    std::int64_t bets = 0;
    void roll(std::int64_t bet) { bets += bet; }
};
struct CountsBets : Command {
    Inject<Meter> total{this};
    Argument<std::int64_t> bet{this};
    void startExecution() override { total->roll(*bet); }
};

void dispatchToTenListenersAndACommand(benchmark::State& state) {
    // Keeps the executor's debug lines for each run out of the timing.
    LogMan::initialize({.RootLogLevel = LogLevel::Warning});
    World world;
    InjectionContext context;
    context.bindNewToSelf<Meter>();
    auto& executor = world.addRoot("AppRoot").add<CommandsExecutor>(context);
    // Immediate, because the loop steps no frames and queued commands would only pile up.
    executor.bindCommand<BetSignal, CountsBets>(true);
    auto& signal = *context.resolve<BetSignal>();
    std::array<Meter, 10> meters;
    for (Meter& meter : meters) signal.addListener<&Meter::roll>(meter);
    for (auto _ : state) signal.dispatch(5);
}
BENCHMARK(dispatchToTenListenersAndACommand)->Repetitions(9)->ReportAggregatesOnly();

}  // namespace
}  // namespace pyxa
