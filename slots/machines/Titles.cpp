/*
 * Gathers the machines' entries into one constant table by expanding the same list twice, first as
 * declarations, then as addresses.
 */
#include "slots/machines/Titles.h"

#include <algorithm>

#define MACHINE_FILE(Name) extern const pyxa::MachineEntry entryOf##Name;
#include "MachineFiles.h"  // made by the build
#undef MACHINE_FILE

namespace pyxa {

std::span<const MachineEntry* const> titles() {
    static constexpr const MachineEntry* titles[] = {
#define MACHINE_FILE(Name) &entryOf##Name,
#include "MachineFiles.h"
#undef MACHINE_FILE
    };
    return titles;
}

const MachineEntry* findTitle(std::string_view name) {
    const auto found = std::ranges::find(titles(), name, &MachineEntry::Name);
    // An unknown name gives null.
    return found == titles().end() ? nullptr : *found;
}

}  // namespace pyxa
