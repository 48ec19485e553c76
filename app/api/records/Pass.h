#pragma once
#include <string>

namespace pyxa {

struct SharedSecrets;

// By their pass the user's own games and the casino know each other, from the first call on: it is the key of their
// connections. It tells nothing of the secrets that it is made from.
std::string passOf(const SharedSecrets& secrets);

}  // namespace pyxa
