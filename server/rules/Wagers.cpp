#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

// A game that no machine plays: for nothing, for more than the highest bet or the balance, or with a win beyond all
// jackpots.
bool isAbuse(const Call& call, const WagerRequestData& wager) {
    constexpr std::int64_t LARGEST_WIN = 1'000'000;  // times the bet
    return wager.Bet < 1 || wager.Bet > std::min(call.content.map.BetLevels.back(), call.player.credits()) ||
           wager.Prize < 0 || wager.Prize / LARGEST_WIN > wager.Bet;
}

// Adds to the experience, and gives what every new level brings.
std::optional<LevelUpData> addXP(Call& call, std::int64_t xp) {
    const LevelContent& content = call.content.players.Levels;
    LevelConfigResponseData& level = call.player.level;
    level.XPTotal += xp;
    level.XPLeft -= xp;
    LevelUpData levelUp;
    while (level.XPLeft <= 0) {
        const auto credits = static_cast<std::int64_t>(content.CreditsShare * static_cast<double>(level.XPDelta));
        level.XPDelta = levelUp.XPDelta = content.XPDelta(++level.Level);
        level.XPLeft += level.XPDelta;
        std::vector<Resource> reward{{ResourcesKeys::CREDITS, credits}, {ResourcesKeys::VIP_POINTS, content.VIPPoints}};
        call.player.give(reward);
        levelUp.Levels.push_back({level.Level, std::move(reward)});
    }
    if (levelUp.Levels.empty()) return std::nullopt;
    advanceChallenge(call, "level_up_count", std::ssize(levelUp.Levels));
    return levelUp;
}

std::vector<Resource> resourcesAfter(Call& call, const WagerRequestData& wager) {
    std::vector<Resource> resources{{ResourcesKeys::XP_LEFT, call.player.level.XPLeft},
                                    {ResourcesKeys::XP_TOTAL, call.player.level.XPTotal}};
    const auto& gifts = call.content.bonuses.WinGifts;
    if (std::ranges::count(wager.Collectables, "gift_win") > 0) {
        const std::string& gift = gifts[call.random.below(static_cast<std::uint32_t>(gifts.size()))];
        resources.push_back({gift, call.player.give(gift, 1)});
    }
    return resources;
}

WagerResponse postWager(Call& call, const WagerRequestData& wager) {
    const SharedSecrets& secrets = call.secrets;
    if (!isGenuine(call, wager, "postWager", secrets.WagerSalt, secrets.WAGER_ENCRYPTION_COUNTER))
        return Refusal{ResponseCodes::ErrorCheat, "The checksum doesn't fit"};
    if (isAbuse(call, wager)) {
        WagerResponse refusal = Refusal{ResponseCodes::ErrorAbuse, "The balance doesn't allow this game"};
        refusal.Value = call.player.credits();
        return refusal;
    }
    call.player.give(ResourcesKeys::CREDITS, wager.Prize - wager.Bet);
    countForStatistics(call, wager);
    countForWorld(call.player, wager);
    countForChallenge(call, wager);
    countForMiniGame(call, wager);
    countForTournament(call, wager);
    feedJackpots(call, wager);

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

bool isGenuine(const Call& call, const EncryptedRequestData& request, std::string_view name, std::string_view salt,
               std::int32_t start) {
    const auto fits = [&](std::int32_t counter) {
        return request.Checksum == request.checksumFor(std::to_string(counter) + call.token, salt);
    };
    const std::string session = digest(call.token);
    const auto own = call.database.run("SELECT next FROM counters WHERE session = ? AND call = ?", {session, name});
    std::int32_t counter = own.empty() ? start : std::stoi(own[0][0]);
    if (!fits(counter)) {
        if (!own.empty()) return false;
        // A device that had to log in again without starting anew goes on counting where it was, and is there no more.
        const auto others = call.database.run(
            "SELECT next, session FROM counters JOIN sessions ON token = session WHERE player = ? AND call = ?"
            " ORDER BY ends",
            {call.player.number(), name});
        const auto former = std::ranges::find_if(others, [&](const auto& row) { return fits(std::stoi(row[0])); });
        if (former == others.end()) return false;
        counter = std::stoi((*former)[0]);
        call.database.run("DELETE FROM counters WHERE session = ? AND call = ?", {(*former)[1], name});
        call.database.run("UPDATE sessions SET ends = min(ends, ?) WHERE token = ?", {call.now, (*former)[1]});
    }
    call.database.run("INSERT OR REPLACE INTO counters (session, call, next) VALUES (?, ?, ?)",
                      {session, name, std::int64_t{counter} + 1});
    return true;
}

Rules wagerRules() {
    return {{"postWager", postWager}};
}

}  // namespace server
