#pragma once
#include <functional>

#include "slots/engine/rules/Rules.h"

namespace pyxa {

// A little machine that a test describes right where it plays it:
//
//     const auto machine = toy([](ToyMachine& m) {
//         m.symbols("A B");
//         m.reels("0 | A B");
//     });
class ToyMachine : public Machine {
public:
    using Machine::add, Machine::anywhere, Machine::awaits, Machine::forOthers, Machine::fromBet, Machine::group,
        Machine::like, Machine::lines, Machine::look, Machine::oldTimer, Machine::presets, Machine::reels,
        Machine::returns, Machine::rows, Machine::symbols, Machine::symbolsAddUp, Machine::symbolsMultiply,
        Machine::tell;

    using File = std::function<void(ToyMachine&)>;
    inline static File file;  // of the machine that is made next

    void describe() override { file(*this); }
};
inline constexpr MachineEntry toyEntry{"Toy", "Toy", []() -> Machine* { return new ToyMachine; }};

inline std::unique_ptr<Rules> toy(ToyMachine::File file, std::int64_t bet = 0, int variant = 0) {
    ToyMachine::file = std::move(file);
    return std::make_unique<Rules>(toyEntry, bet, variant);
}

inline std::vector<int> stopsOf(const Spin& spin) {
    std::vector<int> stops;
    for (const SpunReel& reel : spin.Reels) stops.push_back(reel.stop());
    return stops;
}

}  // namespace pyxa
