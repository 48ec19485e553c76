/*
 * Measures the speed of spins, for Machine001 in a hand-written loop and for each title through
 * the ordinary rules. Both report their return, so the two figures for Machine001 show whether the
 * plain loop still plays the same game. The plain machine copies strips, pays and lines from the
 * real tables once and then plays from its own arrays. The replaced operator new counts
 * allocations, which playTitle sets to zero after warming up.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <new>

#include "slots/engine/rules/Simulation.h"
#include "slots/machines/Titles.h"

namespace {

std::int64_t allocations = 0;

}  // namespace

// Replaces the operator for the whole program, so allocations inside libraries count too. The
// memory comes from malloc, which is why both deletes below must use free.
void* operator new(std::size_t size) {
    allocations++;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

namespace pyxa {
namespace {

// Machine001 as one would write it for nothing but speed: the same draws and pays, no results to look at.
class PlainMachine001 {
public:
    PlainMachine001() {
        for (std::size_t mode : {0U, 1U}) {
            for (const SlotReel& reel : _tables.context(mode).Reels->Reels) {
                std::vector<int>& strip = _strips[mode][reel.Index];
                for (Symbol symbol : reel.strip()) strip.push_back(symbol->Kind);
            }
        }
        // Filed by the rule's last symbol and its count. Counts without a rule stay 0, so lineWin
        // can add any length unchecked.
        for (const SlotRule& rule : _tables.context().Rules[0]->Rules)
            _pays[rule.Symbols.back()->Kind][rule.Count] = rule.Factor;
        for (std::size_t line = 0; line < _lines.size(); line++) {
            for (int reel = 0; reel < 5; reel++) _lines[line][reel] = _machine.lines()[line]->Cells[reel].Row;
        }
    }

    // Returns the number of spins.
    int playGame(double& win) {
        int spins = 0;
        // The current spin is part of left. Three scatter reels in the first spin raise it from 1
        // to 11, and the step to the next leaves 10 free ones.
        for (int left = 1; left > 0; left--, spins++) {
            const bool isFree = spins > 0;
            draw(_strips[isFree]);
            const auto [reels, ways] = countScatters();
            // Scatters on three reels in 2 ways pay 3 * 2 = 6, and 12 in a free spin.
            win += (lineWin() + (reels >= 2 ? SCATTER_PAYS[reels] * ways : 0)) * (isFree ? 2 : 1);
            if (reels >= 3) left += 10;
        }
        return spins;
    }

private:
    static constexpr double SCATTER_PAYS[] = {0, 0, 2, 3, 10, 50};

    void draw(const std::array<std::vector<int>, 5>& strips) {
        for (int reel = 0; reel < 5; reel++) {
            const std::vector<int>& strip = strips[reel];
            const int length = static_cast<int>(strip.size());
            const int stop = static_cast<int>(_random.below(length));
            // The strip is a ring: stop 0 of 30 shows 29, 0 and 1.
            _window[reel] = {strip[stop == 0 ? length - 1 : stop - 1], strip[stop],
                             strip[stop + 1 == length ? 0 : stop + 1]};
            // A wild fills its reel before anything is counted, so a scatter beside it is lost.
            if (std::ranges::find(_window[reel], _wild) != _window[reel].end()) _window[reel].fill(_wild);
        }
    }

    std::pair<int, int> countScatters() const {
        int ways = 1;
        for (int reel = 0; reel < 5; reel++) {
            const auto count = static_cast<int>(std::ranges::count(_window[reel], _scatter));
            // Scatters must run on from the first reel: counts of 1, 2, 1, 0, 1 give 3 reels and 2
            // ways.
            if (count == 0) return {reel, ways};
            ways *= count;
        }
        return {5, ways};
    }

    double lineWin() const {
        double win = 0;
        for (const std::array<int, 5>& line : _lines) {
            const int symbol = _window[0][line[0]];
            int length = 1;
            while (length < 5 && (_window[length][line[length]] == symbol || _window[length][line[length]] == _wild))
                length++;
            win += _pays[symbol][length];
        }
        return win;
    }

    // Must stay the first member, as the tables refer into it and the two kinds below are read
    // from them during construction.
    const Rules _machine{*findTitle("Machine001")};
    const StandardMathConfig& _tables = _machine.Tables;
    const int _wild = _tables.symbol("Z")->Kind;
    const int _scatter = _tables.symbol("S")->Kind;
    std::array<std::array<std::vector<int>, 5>, 2> _strips;
    std::array<std::array<double, 6>, 12> _pays{};
    std::array<std::array<int, 5>, 25> _lines{};
    std::array<std::array<int, 3>, 5> _window{};
    engine::Random _random{1};
};

void playPlainMachine001(benchmark::State& state) {
    PlainMachine001 machine;
    std::int64_t spins = 0;
    std::int64_t games = 0;
    double win = 0;
    for (auto _ : state) {
        spins += machine.playGame(win);
        games++;
    }
    state.SetItemsProcessed(spins);
    state.counters["return"] = win / static_cast<double>(games);
}
BENCHMARK(playPlainMachine001);

void playTitle(benchmark::State& state, const MachineEntry& title) {
    engine::Random::seedRun(1);
    Rules machine(title);
    machine.IsSimulation = true;
    SimulationStatistic statistic;
    for (int i = 0; i < 100'000; i++) statistic.play(machine);  // so that all memory is there
    // Warm-up spins must not enter the return. The count is cleared last, so that this reset
    // cannot add to it.
    statistic = {};
    allocations = 0;
    for (auto _ : state) statistic.play(machine);
    state.SetItemsProcessed(statistic.Spins);
    state.counters["return"] = statistic.Return();
    state.counters["allocations"] = static_cast<double>(allocations);
}

// Runs during static initialization, so the titles are registered before main starts the
// benchmarks.
const bool isRegistered = [] {
    for (const MachineEntry* title : titles())
        benchmark::RegisterBenchmark(title->Name.data(), playTitle, std::cref(*title));
    return true;
}();

}  // namespace
}  // namespace pyxa
