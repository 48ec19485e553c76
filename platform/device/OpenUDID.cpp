/*
 * Stores a random id once and reads it back, since another running game may have stored its own
 * first.
 */
#include "platform/device/OpenUDID.h"

#include "platform/device/Global.h"

namespace pyxa {

std::string OpenUDID::get(LocalDataService& localData) {
    const std::string drawn = newGuid();
    if (!localData.exists(KEY)) {
        localData.setOnce(KEY, drawn);
        localData.save();
    }
    return localData.get(KEY, drawn);
}

}  // namespace pyxa
