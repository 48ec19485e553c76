#pragma once
#include <vector>

namespace Kelvra::Pyxa::Slots {

// Plays one spin at a bet of 100 on the given stops.
template <class Machine>
auto spin(Machine& machine, std::vector<int> stops) {
    machine.setGaffingStops({std::move(stops)});
    return machine.doEvaluation(100);
}

}  // namespace Kelvra::Pyxa::Slots
