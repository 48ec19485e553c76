#pragma once
#include <string>

namespace pyxa {

struct SharedSecrets;

// With their pass the user's own games show the server who they are, from the first call on. It tells nothing of the
// secrets that it is made from.
inline constexpr const char* PASS_HEADER = "Pyxa-Pass";
std::string passOf(const SharedSecrets& secrets);

}  // namespace pyxa
