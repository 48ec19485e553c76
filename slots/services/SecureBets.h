#pragma once
#include <vector>

#include "platform/store/SecureValue.h"

namespace pyxa {

// The bets that may be made, hidden from those who look for them in the game's memory.
class SecureBets {
public:
    SecureBets() = default;
    explicit SecureBets(const std::vector<std::int64_t>& bets) : _bets(bets.begin(), bets.end()) {}

    std::vector<std::int64_t> values() const {
        std::vector<std::int64_t> values;
        for (const auto& bet : _bets) values.push_back(bet.value());
        return values;
    }

private:
    std::vector<SecureValue<std::int64_t>> _bets;
};

}  // namespace pyxa
