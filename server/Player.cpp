#include "server/Player.h"

namespace server {
namespace {

// Far above any balance, far below where sums of balances would overflow.
constexpr std::int64_t LARGEST_AMOUNT = 1'000'000'000'000'000'000;

}  // namespace

std::int64_t Player::credits() const {
    const std::int64_t* credits = resources.find(Kelvra::Pyxa::ResourcesKeys::CREDITS);
    return credits ? *credits : 0;
}

std::int64_t Player::give(const std::string& key, std::int64_t amount) {
    const std::int64_t limit = key == Kelvra::Pyxa::ResourcesKeys::BINGO_BALLS ? MaxBingoBall : LARGEST_AMOUNT;
    std::int64_t& owned = resources[key];
    owned = std::clamp(owned + std::clamp(amount, -LARGEST_AMOUNT, LARGEST_AMOUNT), std::int64_t{0}, limit);
    return owned;
}

void Player::give(const std::vector<Kelvra::Pyxa::Resource>& given) {
    for (const auto& resource : given) give(resource.Key, resource.Value);
}

}  // namespace server
