#pragma once
#include <gmock/gmock.h>

#include "slots/engine/math/TextTable.h"
#include "slots/engine/parts/Machine.h"
#include "slots/engine/rules/tests/ToyMachine.h"

namespace pyxa {

// Three reels that show one symbol each and stop at X unless they are told otherwise. The part to be tried is added.
template <class T>
std::unique_ptr<Rules> toyWith(const T& part, const ToyMachine::File& more = {}) {
    return toy([&](ToyMachine& m) {
        m.symbols("X A B S W C");
        m.rows(1);
        m.reels("0 | X A:0 B:0 S:0 W:0 C:0 \n 0 | = 1 \n 0 | = 1");
        m.lines(1, "AAA 3 all A W \n BBB 1 all B W");
        if (more) more(m);
        m.add(part);
    });
}

// Plays a game whose spins show these symbols in the middle row, "WSS AAA", and those after them whatever is drawn.
// Tells what each spin has won, in bets.
inline std::vector<double> play(Rules& machine, std::string_view symbols, std::int64_t bet = 100) {
    std::vector<std::vector<int>> stops;
    for (std::string_view spin : split(symbols)) {
        stops.emplace_back();
        for (const SlotReel& reel : machine.Tables.reels("")->Reels) {
            const char name = spin[stops.back().size()];
            const auto found = std::ranges::find(reel.strip(), machine.Tables.symbol({&name, 1}));
            stops.back().push_back(static_cast<int>(found - reel.strip().begin()));
        }
    }
    machine.force(stops);
    std::vector<double> wins;
    for (const auto& spin : machine.play(bet)) wins.push_back(spin->totalFactor());
    return wins;
}

inline std::string middleRow(const Spin& spin) {
    std::string names;
    for (const SpunReel& reel : spin.Reels) names += reel.symbols()[reel.symbols().size() / 2]->Name;
    return names;
}

}  // namespace pyxa
