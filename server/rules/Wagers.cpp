#include <algorithm>

#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr std::int64_t LARGEST_WIN = 1'000'000;  // times the highest bet

// What a win collects, and the setting that says of how many bets it must be.
struct Collectable {
    std::string_view name;
    std::string_view level;
};
constexpr Collectable COLLECTABLES[] = {{"big_win", "slot.big_win_level"},
                                        {"super_win", "slot.super_win_level"},
                                        {"mega_win", "slot.mega_win_level"},
                                        {"gift_win", "gift_win_x_total_bet"}};

bool isUnearned(const Call& call, const WagerRequestData& wager, std::string_view name) {
    const auto* collectable = std::ranges::find(COLLECTABLES, name, &Collectable::name);
    return collectable != std::end(COLLECTABLES) &&
           wager.Prize / wager.cost() < call.content.game.parameter(collectable->level);
}

// The host may give a machine bets of its own, which no world limits.
const std::vector<std::int64_t>* ownBets(const Call& call, const std::string& machine) {
    for (const SlotBets& own : call.content.game.SlotsBets.SlotBets) {
        if (own.SlotID == "s::" + machine && !own.BetLevels.empty()) return &own.BetLevels;
    }
    return nullptr;
}

// A game that no machine plays: at a bet that the player can't choose or can't pay, or with a win beyond all jackpots.
// Some machines gather at high bets what they pay at a low one, so the highest bet measures the win.
bool isAbuse(const Call& call, const WagerRequestData& wager) {
    const std::vector<std::int64_t>* own = ownBets(call, wager.GameKey);
    const std::int64_t highest = own ? std::ranges::max(*own) : benefitsOf(call).MaxBet;
    const std::vector<std::int64_t>& bets = own ? *own : call.content.map.BetLevels;
    return std::ranges::count(bets, wager.Bet) == 0 || wager.Bet < 1 || wager.Bet > highest || wager.Surcharge < 0 ||
           wager.Surcharge > call.player.credits() - wager.Bet || wager.Prize < 0 ||
           wager.Prize / LARGEST_WIN > highest;
}

// Adds to the experience, and gives what every new level brings.
std::optional<LevelUpData> addXP(Call& call, std::int64_t xp) {
    const LevelContent& content = call.content.players.Levels;
    const std::int64_t credits = inWorld(call, content.Credits);
    LevelConfigResponseData& level = call.player.level;
    level.XPTotal += xp;
    level.XPLeft -= xp;
    LevelUpData levelUp;
    while (level.XPLeft <= 0) {
        level.XPDelta = levelUp.XPDelta = content.xpDelta(++level.Level);
        level.XPLeft += level.XPDelta;
        std::vector<Resource> reward{{ResourcesKeys::CREDITS, credits}, {ResourcesKeys::VIP_POINTS, content.VIPPoints}};
        call.player.give(reward);
        levelUp.Levels.push_back({level.Level, std::move(reward)});
    }
    if (levelUp.Levels.empty()) return std::nullopt;
    advanceChallenge(call, "level_up_count", std::ssize(levelUp.Levels));
    return levelUp;
}

// The gift is worth the same whatever was bet, so it comes as often as the bet is a part of the highest one. Otherwise
// the lowest bet would make the richest players.
bool bringsGift(Call& call, const WagerRequestData& wager) {
    const auto highest = static_cast<double>(benefitsOf(call).MaxBet), bet = static_cast<double>(wager.Bet);
    return std::ranges::count(wager.Collectables, "gift_win") > 0 && call.random.real() * highest < bet;
}

std::vector<Resource> resourcesAfter(Call& call, const WagerRequestData& wager) {
    std::vector<Resource> resources{{ResourcesKeys::XP_LEFT, call.player.level.XPLeft},
                                    {ResourcesKeys::XP_TOTAL, call.player.level.XPTotal}};
    const auto& gifts = call.content.bonuses.WinGifts;
    if (bringsGift(call, wager)) {
        const std::string& gift = gifts[call.random.below(static_cast<std::uint32_t>(gifts.size()))];
        resources.push_back({gift, call.player.give(gift, 1)});
    }
    return resources;
}

WagerResponse postWager(Call& call, const WagerRequestData& request) {
    if (isAbuse(call, request)) {
        WagerResponse refusal = Refusal{ResponseCodes::ErrorAbuse, "The player can't have had this game"};
        refusal.Value = call.player.credits();
        return refusal;
    }
    WagerRequestData wager = request;
    std::erase_if(wager.Collectables, [&](const std::string& name) { return isUnearned(call, wager, name); });
    call.player.give(ResourcesKeys::CREDITS, wager.Prize - wager.cost());
    countForStatistics(call, wager);
    countForWorld(call.player, wager);
    countForChallenge(call, wager);
    countForMiniGame(call, wager);
    countForScriptedWins(call, wager);
    countForTournament(call, wager);
    feedJackpots(call, wager);
    if (!wager.Progress.text.empty()) keepProgress(call, wager.progressKey(), wager.Progress.text);

    WagerResponseData data;
    data.LevelUp = addXP(call, wager.Bet);
    data.Resources = resourcesAfter(call, wager);
    data.MCProgress = call.player.challenge.Progress;
    data.MiniGameProgress = call.player.miniGame.game.Progress;
    WagerResponse reply = Accepted{};
    reply.Data = std::move(data);
    return reply;
}

}  // namespace

Rules wagerRules() {
    return {{calls::postWager, postWager, &SharedSecrets::WagerSalt, &SharedSecrets::WAGER_ENCRYPTION_COUNTER}};
}

}  // namespace server
