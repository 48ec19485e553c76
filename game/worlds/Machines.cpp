/*
 * Answers what the lobby asks about a machine by looking up its title.
 */
#include "game/worlds/Machines.h"

#include "slots/machines/Titles.h"

namespace pyxa {

bool isBuilt(std::string_view slotId) {
    return findTitle(slotId) != nullptr;
}

std::string titleOf(std::string_view slotId) {
    // Needs a slotId for which isBuilt() is true, as nothing is found otherwise.
    return std::string(findTitle(slotId)->Title);
}

}  // namespace pyxa
