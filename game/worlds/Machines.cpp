#include "game/worlds/Machines.h"

#include "slots/machines/Titles.h"

namespace Kelvra::Pyxa {

bool isBuilt(std::string_view slotId) {
    return Slots::findTitle(slotId) != nullptr;
}

std::string titleOf(std::string_view slotId) {
    return std::string(Slots::findTitle(slotId)->Title);
}

}  // namespace Kelvra::Pyxa
