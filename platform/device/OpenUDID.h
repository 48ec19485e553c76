#pragma once
#include "platform/store/LocalDataService.h"

namespace pyxa {

// The name under which the server knows this installation. A guest logs in with nothing else, so it is a secret: it
// belongs neither into logs nor into analytics.
struct OpenUDID {
    static constexpr const char* KEY = "openUDID";  // of the device's data

    static std::string get(LocalDataService& localData);  // drawn when first asked for
};

}  // namespace pyxa
