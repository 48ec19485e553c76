#pragma once
#include <span>

#include "app/api/records/Wager.h"
#include "server/Rule.h"

// The rules with the calls that they answer, grouped as the records are, and the steps that
// rules of several groups take.
namespace server {

Rules accountRules();
Rules bingoRules();
Rules bonusRules();
Rules challengeRules();
Rules gameRules();
Rules inboxRules();
Rules jackpotRules();
Rules miniGameRules();
Rules offerRules();
Rules statisticsRules();
Rules storeRules();
Rules tournamentRules();
Rules wagerRules();
Rules worldRules();

Rules allRules();

inline constexpr std::int64_t MINUTE = 60'000;
inline constexpr std::int64_t HOUR = 60 * MINUTE;
inline constexpr std::int64_t DAY = 24 * HOUR;

// A clock that was wrong for a while has left times far ahead: no wait is longer than its own period.
void limitWaits(Call& call);
std::int64_t cooldownOf(const pyxa::DynamicPopupData& popup);
std::int64_t currentTournament(const Call& call);
void settleTournament(Call& call);  // pays for the last one that the player took part in, once it is over

// What a finished game counts toward besides the balance and the level.
void countForStatistics(Call& call, const pyxa::WagerRequestData& wager);
void countForWorld(Player& player, const pyxa::WagerRequestData& wager);
void countForChallenge(Call& call, const pyxa::WagerRequestData& wager);
void countForMiniGame(Call& call, const pyxa::WagerRequestData& wager);
void countForScriptedWins(Call& call, const pyxa::WagerRequestData& wager);
void countForTournament(Call& call, const pyxa::WagerRequestData& wager);
void feedJackpots(Call& call, const pyxa::WagerRequestData& wager);
void renameJackpots(Database& players);

// Goals of the next world, and the task of the mini challenge that runs.
void advanceGoal(Player& player, std::string_view goal, std::int64_t by);
void advanceChallenge(Call& call, std::string_view type, std::int64_t by);

void beginVisit(Call& call);
std::int32_t openWorlds(const Call& call);  // of those that there are: a host may have closed one for a while
pyxa::GlobalBenefitsData benefitsOf(const Call& call);

// Prizes are written for the first world. They grow with the hourly bonus, as the bets do: with each daily bonus on the
// way to the next world a little. What has come of them counts from the next visit on, so that the game pays what it
// has shown.
std::int64_t inWorld(const Call& call, std::int64_t credits);
std::vector<Resource> inWorld(const Call& call, std::vector<Resource> prize);

// Whoever plays for a prize gets it for the bet that they usually make, or else the lowest bet would bring the most.
// But more than the proper one, for which the hourly bonus pays a dozen games, isn't paid: it would give back what such
// bets lose.
std::int64_t usualBet(const Call& call);
std::int64_t properBet(const Call& call);

bool isMachine(const Call& call, const std::string& id);
pyxa::BaseResponseData keepProgress(const Call& call, const std::string& machine, std::string_view news);
inline constexpr const char* CHALLENGE_REWARD = "mini_challenge_reward";  // the type of its message
void sendMessage(Call& call, pyxa::InboxItem message);
std::int64_t payWheelJackpot(Call& call);
std::int64_t fillPurse(Call& call);                          // once a day; with how much
void countForDeals(Call& call, const std::string& package);  // that was bought

template <class T>
void shuffle(std::span<T> items, engine::Random& random) {
    for (std::size_t i = items.size(); i > 1; i--)
        std::swap(items[i - 1], items[random.below(static_cast<std::uint32_t>(i))]);
}

// A wheel stops at a slice as often as its weight says.
template <class Slice>
std::size_t spin(const std::vector<Slice>& slices, engine::Random& random) {
    std::int64_t weights = 0;
    for (const Slice& slice : slices) weights += slice.Weight;
    std::int64_t stop = random.below(static_cast<std::uint32_t>(weights));
    std::size_t index = 0;
    while ((stop -= slices[index].Weight) >= 0) index++;
    return index;
}

}  // namespace server
