/*
 * Reads a player from its stored document and does the sums on what the player owns. members gives
 * each part its name in the document, read refuses a document that doesn't parse, and give changes
 * amounts within their limits.
 */
#include "server/Player.h"

#include <stdexcept>

#include "engine/base/Json.h"

namespace server {
namespace {

// Far above any balance, far below where sums of balances would overflow.
constexpr std::int64_t LARGEST_AMOUNT = 1'000'000'000'000'000'000;

}  // namespace

// The names are those in stored documents: under a new name, a part saved earlier would not be
// found.
void Player::members(engine::Members& m) {
    m("Profile", profile)("Resources", resources)("Games", games)("Level", level)("Replies", replies);
    m("Session", session);
    m("Worlds", worlds)("Goals", goals)("DaysOnTheWay", daysOnTheWay)("Favorites", favorites)("Inbox", inbox);
    m("Bonuses", bonuses)("Bingo", bingo);
    m("Challenge", challenge)("Tournament", tournament)("TournamentNumber", tournamentNumber);
    m("TournamentAt", tournamentAt)("TournamentBet", tournamentBet)("MiniGame", miniGame);
    m("ScriptedWins", scriptedWins);
    m("Offers", offers)("Habits", habits);
}

Player Player::read(const std::string& document) {
    Player player;
    const std::string fault = engine::fromJson(document, player, engine::JsonMissing::Keep);
    if (!fault.empty()) throw std::runtime_error("A player's document is damaged: " + fault);
    return player;
}

std::int64_t Player::owned(const std::string& key) const {
    const std::int64_t* amount = resources.find(key);
    return amount ? *amount : 0;
}

std::int64_t Player::give(const std::string& key, std::int64_t amount) {
    // MaxBingoBall mustn't be negative, as clamp needs a lower bound that isn't above the upper
    // one.
    const std::int64_t limit = key == ResourcesKeys::BINGO_BALLS ? profile.MaxBingoBall : LARGEST_AMOUNT;
    std::int64_t& owned = resources[key];
    // The amount is cut before it is added, so with an old amount within its limit the sum stays
    // within 2e18, well inside 64 bits. With 50 owned, giving -80 leaves 0.
    owned = std::clamp(owned + std::clamp(amount, -LARGEST_AMOUNT, LARGEST_AMOUNT), std::int64_t{0}, limit);
    return owned;
}

void Player::give(const std::vector<Resource>& given) {
    for (const Resource& resource : given) give(resource.Key, resource.Value);
}

std::vector<Resource> Player::totals() const {
    std::vector<Resource> totals;
    for (const auto& [key, amount] : resources) totals.push_back({key, amount});
    return totals;
}

}  // namespace server
