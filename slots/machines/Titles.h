#pragma once
#include <span>

#include "slots/engine/rules/Machine.h"

namespace pyxa {

// Every machine that there is, by its number: each file Machine….cpp of this folder.
std::span<const MachineEntry* const> titles();
const MachineEntry* findTitle(std::string_view name);  // "Machine001"

}  // namespace pyxa
