#pragma once
#include <string>
#include <string_view>

namespace pyxa {

// The machines that are built already, as the lobby knows them.
bool isBuilt(std::string_view slotId);
std::string titleOf(std::string_view slotId);  // as players call it

}  // namespace pyxa
