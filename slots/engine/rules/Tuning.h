#pragma once
#include "slots/engine/rules/Simulation.h"

namespace Kelvra::Pyxa::Slots {

struct Tuned {
    double Times = 1;  // that the marked weights have to count
    double ToPlayer = 0;
};

// Whether the machine's file marks weights for these rules that may be tuned, as in "BLANK:90?".
bool canBeTuned(const MachineEntry& machine, std::int64_t bet, int variant);

// Finds the size of the marked weights at which the machine returns so much. None, if it never does.
std::optional<Tuned> tune(SimulationOrder order, double toPlayer);

}  // namespace Kelvra::Pyxa::Slots
