#pragma once
#include <cstdint>
#include <string>

namespace pyxa {

// An amount of play money, which is counted in cents: "4.99".
std::string priceText(std::int64_t cents);

}  // namespace pyxa
