/*
 * Ages the shared loads: dropUnused has to be called regularly, because it notes when a load was
 * last seen in use.
 */
#include "platform/assets/SharedLoads.h"

namespace pyxa {

void SharedLoads::keep(const std::string& name) {
    for (Entry& entry : _entries) entry.isKept |= entry.name == name;
}

bool SharedLoads::remove(const std::string& name) {
    return std::erase_if(_entries, [&](const Entry& entry) { return entry.name == name; }) > 0;
}

void SharedLoads::dropUnused(double now, double delay) {
    std::erase_if(_entries, [&](Entry& entry) {
        const bool isKept = entry.isKept && !entry.load->isError();
        const bool isHeld = entry.load.use_count() > 1 || entry.isHeld(*entry.load);
        // Zero means not seen before, so a new entry's delay begins now.
        if (isKept || isHeld || entry.lastHeld == 0) entry.lastHeld = now;
        return now - entry.lastHeld > delay;
    });
}

}  // namespace pyxa
