#include "platform/device/OpenUDID.h"

#include "platform/device/Global.h"

namespace pyxa {

std::string OpenUDID::Get(LocalDataService& localData) {
    constexpr const char* K_CURRENT_OPEN_UDID = "openUDID";
    const std::string drawn = newGuid();
    if (!localData.exists(K_CURRENT_OPEN_UDID)) {
        localData.SetOnce(K_CURRENT_OPEN_UDID, drawn);
        localData.save();
    }
    return localData.Get(K_CURRENT_OPEN_UDID, drawn);
}

}  // namespace pyxa
