#pragma once
#include <cstdint>
#include <string>

namespace Kelvra::Pyxa {

// An amount of play money, which is counted in cents: "4.99".
std::string priceText(std::int64_t cents);

}  // namespace Kelvra::Pyxa
