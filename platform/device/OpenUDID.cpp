#include "platform/device/OpenUDID.h"

#include "platform/device/Global.h"

namespace pyxa {

std::string OpenUDID::get(LocalDataService& localData) {
    constexpr const char* K_CURRENT_OPEN_UDID = "openUDID";
    const std::string drawn = newGuid();
    if (!localData.exists(K_CURRENT_OPEN_UDID)) {
        localData.setOnce(K_CURRENT_OPEN_UDID, drawn);
        localData.save();
    }
    return localData.get(K_CURRENT_OPEN_UDID, drawn);
}

}  // namespace pyxa
