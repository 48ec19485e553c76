#include "app/api/records/Wager.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace Kelvra::Pyxa;

bool fits(const Call& call, const WagerRequestData& wager, std::int32_t counter) {
    return wager.Checksum == wager.checksumFor(std::to_string(counter) + call.Token, call.secrets.WagerSalt);
}

// Whether the game itself sends this, and sends it now. A device that logged in again without starting
// anew may go on counting where its last session stopped.
bool isGenuine(Call& call, const WagerRequestData& wager) {
    for (std::int32_t counter : {call.player.wagerCounter, call.player.formerWagerCounter}) {
        if (!fits(call, wager, counter)) continue;
        call.player.wagerCounter = call.player.formerWagerCounter = counter + 1;
        call.player.lastWager = wager.InputHash();
        call.player.lastWagerChecksum = wager.Checksum;
        return true;
    }
    return false;
}

// Whether such a device sends a game that was booked before its new login, since it never got the reply.
bool isLastAgain(const Call& call, const WagerRequestData& wager) {
    return wager.InputHash() == call.player.lastWager && fits(call, wager, call.player.formerWagerCounter - 1);
}

// Adds to the experience, and gives what every new level brings.
std::optional<LevelUpData> addXP(Player& player, const LevelContent& levels, std::int64_t xp) {
    player.XPTotal += xp;
    player.XPLeft -= xp;
    LevelUpData levelUp;
    while (player.XPLeft <= 0) {
        const auto credits =
            static_cast<std::int64_t>(levels.CreditsShare * static_cast<double>(levels.XPDelta(player.Level)));
        player.Level++;
        levelUp.XPDelta = levels.XPDelta(player.Level);
        player.XPLeft += levelUp.XPDelta;
        std::vector<Resource> reward{{ResourcesKeys::CREDITS, credits}, {ResourcesKeys::VIP_POINTS, levels.VIPPoints}};
        player.give(reward);
        levelUp.Levels.push_back({player.Level, std::move(reward)});
    }
    return levelUp.Levels.empty() ? std::nullopt : std::optional(std::move(levelUp));
}

WagerResponse postWager(Call& call, const WagerRequestData& wager) {
    if (!isGenuine(call, wager)) {
        if (!isLastAgain(call, wager)) return Refusal{ResponseCodes::ErrorCheat, "The checksum doesn't fit"};
        WagerResponse known;
        engine::fromJson(call.replyTo(call.player.lastWagerChecksum).value_or("{}"), known);
        return known;
    }
    if (wager.Bet < 0 || wager.Prize < 0 || wager.Bet > call.player.credits()) {
        WagerResponse refusal = Refusal{ResponseCodes::ErrorAbuse, "The balance doesn't allow this bet"};
        refusal.Value = call.player.credits();
        return refusal;
    }
    call.player.give(ResourcesKeys::CREDITS, wager.Prize - wager.Bet);
    WagerResponseData data;
    data.LevelUp = addXP(call.player, call.content.levels, wager.Bet);
    data.Resources = {{ResourcesKeys::XP_LEFT, call.player.XPLeft}, {ResourcesKeys::XP_TOTAL, call.player.XPTotal}};
    WagerResponse reply = Accepted{};
    reply.Data = std::move(data);
    return reply;
}

ResourcesResponse getResources(Call& call) {
    ResourcesResponseData data;
    for (const auto& [key, value] : call.player.resources) data.Items.push_back({key, value});
    return accept(std::move(data));
}

}  // namespace

Rules wagerRules() {
    return {{"getResources", getResources}, {"postWager", postWager}};
}

}  // namespace server
