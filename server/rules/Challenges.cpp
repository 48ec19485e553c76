#include <algorithm>

#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

std::int64_t levelUpTo(const Call& call, double bet) {
    const auto& bets = call.content.map.BetLevels;
    auto above = std::ranges::upper_bound(bets, static_cast<std::int64_t>(bet));
    return above == bets.begin() ? bets.front() : *std::prev(above);
}

bool countsCredits(std::string_view type, std::size_t target) {
    return target == 1 || type == "bet_amount" || type == "win_amount";
}

// Some machines win big ten times as rarely as others, but all take the same bets and pay back nearly as much.
bool takesAsLongAtAnyMachine(const MiniChallengeResponseData& task) {
    constexpr std::string_view types[] = {"spin_count", "spin_above_count", "bet_amount", "win_amount"};
    return std::ranges::count(types, task.Type) > 0;
}

bool isComplete(const MiniChallengeResponseData& challenge) {
    return !challenge.Target.empty() && challenge.Progress >= challenge.Target[0];
}

template <class... Names>
bool hasAny(const WagerRequestData& game, Names... collectables) {
    return ((std::ranges::count(game.Collectables, collectables) > 0) || ...);
}

// How far a game brings a task of each kind. Its second target, if it has one, is the least bet or win that counts.
struct Count {
    std::string_view type;
    std::int64_t (*of)(const WagerRequestData& game, std::int64_t least);  // none: it comes by something else
};
constexpr Count COUNTS[] = {
    {"spin_above_count", [](const auto& game, auto least) -> std::int64_t { return game.Bet >= least; }},
    {"bet_amount", [](const auto& game, auto) { return game.Bet; }},
    {"win_amount", [](const auto& game, auto) { return game.Prize; }},
    {"win_count", [](const auto& game, auto) -> std::int64_t { return game.Prize > 0; }},
    {"consecutive_win", [](const auto& game, auto) -> std::int64_t { return game.Prize > 0; }},
    {"single_win", [](const auto& game, auto least) -> std::int64_t { return game.Prize > 0 && game.Prize >= least; }},
    {"big_win_count",
     [](const auto& game, auto) -> std::int64_t { return hasAny(game, "big_win", "super_win", "mega_win"); }},
    {"level_up_count", nullptr},
    {"tournament_wins_count", nullptr},
    {"super_win_count", [](const auto& game, auto) -> std::int64_t { return hasAny(game, "super_win", "mega_win"); }},
    {"mega_win_count", [](const auto& game, auto) -> std::int64_t { return hasAny(game, "mega_win"); }},
    {"spin_count", [](const auto&, auto) -> std::int64_t { return 1; }},
    {"hourly_bonus_count", nullptr},
};
static_assert(std::ranges::equal(COUNTS, CHALLENGE_TYPES, {}, &Count::type));

template <class T>
const T& draw(const Call& call, const std::vector<T>& all) {
    return all[call.random.below(static_cast<std::uint32_t>(all.size()))];
}

// For which a task is written: whoever has lost most of their coins can't make the bets of former days any more. But
// the next bonus pays for proper ones again.
std::int64_t taskBet(const Call& call) {
    constexpr double someGames = 50;
    const std::int64_t possible = levelUpTo(call, static_cast<double>(call.player.credits()) / someGames);
    return std::min(usualBet(call), std::max(possible, properBet(call)));
}

// A new level may be weeks away: it is a task only for those who reach it with as many games as other tasks take.
// Hourly bonuses are one only for those who come day after day.
bool isInReach(const Call& call, const MiniChallengeResponseData& task) {
    constexpr std::int64_t mostGames = 250;
    if (task.Type == "level_up_count") return call.player.level.XPLeft <= mostGames * taskBet(call);
    return task.Type != "hourly_bonus_count" || call.player.bonuses.streakDay > 0;
}

// The same kind never comes twice running, if there are others.
std::vector<MiniChallengeResponseData> tasksInReach(const Call& call) {
    std::vector<MiniChallengeResponseData> tasks = call.content.challenges.Tasks;
    std::erase_if(tasks,
                  [&](const auto& task) { return task.Type == call.player.challenge.Type || !isInReach(call, task); });
    return tasks.empty() ? call.content.challenges.Tasks : tasks;
}

// The second task of each batch leads to a machine of the newest world. If it was in vain, another one counts anywhere:
// all that follows waits behind it, worlds included.
MiniChallengeResponseData drawTask(const Call& call, std::int32_t index) {
    std::vector<MiniChallengeResponseData> tasks = tasksInReach(call);
    const MiniChallengeResponseData& last = call.player.challenge;
    const bool wasInVain = last.Index == index && last.Status == "started";
    const bool leads = index == 1 && !wasInVain && std::ranges::any_of(tasks, takesAsLongAtAnyMachine);
    if (leads) std::erase_if(tasks, std::not_fn(takesAsLongAtAnyMachine));
    MiniChallengeResponseData task = draw(call, tasks);
    if (leads) task.ActiveForSlots = {draw(call, call.content.map.Worlds[openWorlds(call) - 1].Machines)};
    return task;
}

// A batch that is done makes way for a new one, also when the host has made batches longer meanwhile.
MiniChallengeResponseData nextChallenge(const Call& call) {
    const MiniChallengeResponseData& last = call.player.challenge;
    const auto& gifts = call.content.challenges.BatchGifts;
    const auto size = static_cast<std::int32_t>(gifts.size());
    const std::int32_t reached = last.Index + (isComplete(last) ? 1 : 0);
    const std::int32_t index = reached < std::min(last.BatchSize, size) ? reached : 0;
    MiniChallengeResponseData next = drawTask(call, index);
    const std::int64_t bet = taskBet(call);  // the content's are written for a bet of 1
    for (std::size_t i = 0; i < next.Target.size(); i++) next.Target[i] *= countsCredits(next.Type, i) ? bet : 1;
    next.ID = drawSecret();
    next.Reward *= std::min(bet, properBet(call));
    next.EndTime = call.now + call.content.challenges.Hours * HOUR;
    next.BatchSize = size;
    next.Index = index;
    next.BatchGifts = gifts;
    next.Status = "issued";
    next.Variables = {bet, static_cast<std::int32_t>(call.player.habits.dailySpins), call.player.habits.bets};
    return next;
}

void reward(Call& call) {
    const MiniChallengeResponseData& challenge = call.player.challenge;
    const std::string& gift = challenge.BatchGifts[static_cast<std::size_t>(challenge.Index)];
    InboxItem message{.Type = CHALLENGE_REWARD};
    message.Data = {.index = challenge.Index, .batchSize = challenge.BatchSize, .type = challenge.Type};
    message.Data.batchGifts = challenge.BatchGifts;
    message.Resources = {{ResourcesKeys::CREDITS, challenge.Reward},
                         {ResourcesKeys::BINGO_BALLS, challenge.RewardBingoBall}};
    if (!gift.empty()) message.Resources.push_back({gift, 1});
    sendMessage(call, std::move(message));
}

// One that is done stays until its reward is collected, on a later day, too: it is shown with it. One that the player
// hasn't begun makes way for another: the game asks at its start, which may be days before a world brings challenges.
MiniChallengeResponse getMiniChallenge(Call& call) {
    MiniChallengeResponseData& challenge = call.player.challenge;
    const bool isPaying =
        isComplete(challenge) && std::ranges::count(call.player.inbox, CHALLENGE_REWARD, &InboxItem::Type) > 0;
    if (isPaying) {
        challenge.EndTime = std::max(challenge.EndTime, call.now + HOUR);
    } else if (challenge.Status != "started" || isComplete(challenge) || challenge.EndTime <= call.now) {
        challenge = nextChallenge(call);
    }
    challenge.CurrentTime = call.now;
    return accept(challenge);
}

StartMiniChallengeResponse postStartMiniChallenge(Call& call) {
    if (call.variable("mini_challenge_key") != call.player.challenge.ID)
        return Refusal{0, "There is no such challenge"};
    call.player.challenge.Status = "started";
    return Accepted{};
}

}  // namespace

std::int64_t properBet(const Call& call) {
    return levelUpTo(call, static_cast<double>(benefitsOf(call).HourlyBonusAmount) / 12);
}

// The first games of a day tell little. Until there are enough, it goes on as the days before: one large bet doesn't
// raise prizes that small ones have won, nor does a small one lower those of large ones.
std::int64_t usualBet(const Call& call) {
    constexpr std::int64_t enough = 100;  // games
    constexpr double nearly = 0.9;        // of a level is that level: a few smaller bets don't halve the prizes
    const HabitState& habits = call.player.habits;
    const double former = habits.dailySpins > 0 ? habits.dailyBets / habits.dailySpins : 0;
    const std::int64_t missing = former > 0 ? std::max<std::int64_t>(0, enough - habits.spins) : 0;
    const std::int64_t games = habits.spins + missing;
    if (games == 0) return properBet(call);
    const double bets = static_cast<double>(habits.bets) + former * static_cast<double>(missing);
    return levelUpTo(call, bets / static_cast<double>(games) / nearly);
}

// A game that has begun in time counts, too: the player's device asks for the next challenge once it is booked.
void advanceChallenge(Call& call, std::string_view type, std::int64_t by) {
    MiniChallengeResponseData& challenge = call.player.challenge;
    if (challenge.Type != type || challenge.Status != "started" || isComplete(challenge)) return;
    challenge.Progress = std::min(challenge.Progress + by, challenge.Target[0]);
    if (isComplete(challenge)) reward(call);
}

void countForChallenge(Call& call, const WagerRequestData& wager) {
    MiniChallengeResponseData& challenge = call.player.challenge;
    const auto* kind = std::ranges::find(COUNTS, challenge.Type, &Count::type);
    if (wager.ActiveMCType != challenge.Type || kind == std::end(COUNTS) || !kind->of) return;
    if (challenge.Type == "consecutive_win" && wager.Prize == 0 && !isComplete(challenge)) challenge.Progress = 0;
    advanceChallenge(call, challenge.Type, kind->of(wager, challenge.Target.size() > 1 ? challenge.Target[1] : 0));
}

Rules challengeRules() {
    return {{calls::getMiniChallenge, getMiniChallenge}, {calls::postStartMiniChallenge, postStartMiniChallenge}};
}

}  // namespace server
