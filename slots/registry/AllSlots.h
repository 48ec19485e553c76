#pragma once

#include "core/operations/Namespaces.h"

namespace Kelvra::Zimbre {
class Injector;
}

namespace Kelvra::Pyxa {

class SlotRegistry;

// Registers the machines that there are, engine by engine.
void addAllSlots(SlotRegistry& registry, const Injector& injector);

}  // namespace Kelvra::Pyxa
