#include "platform/device/OpenUDID.h"

#include "platform/device/Global.h"

namespace Kelvra::Zimbre {

std::string OpenUDID::Get(LocalDataService& localData) {
    constexpr const char* K_CURRENT_OPEN_UDID = "openUDID";
    std::string id = localData.Get<std::string>(K_CURRENT_OPEN_UDID, "");
    if (!id.empty()) return id;
    id = newGuid();
    localData.Set(K_CURRENT_OPEN_UDID, id);
    localData.save();
    return id;
}

}  // namespace Kelvra::Zimbre
