/*
 * Keeps the player's messages and pays out what they carry, and pays reward links, too. Other
 * rules hand their messages to sendMessage, which stamps them and puts them at the end of the
 * inbox. postClaimInbox pays a message, removes it and then moves the goals and challenges that
 * depend on its type. Links don't pass through the inbox: rewardToken pays at once and notes the
 * token in the player's offers.
 */
#include <algorithm>

#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr std::size_t MOST_MESSAGES = 100;

InboxResponse getInboxMessages(Call& call) {
    settleTournament(call);
    return accept(InboxResponseData{call.player.inbox});
}

ClaimInboxResponse postClaimInbox(Call& call) {
    auto& inbox = call.player.inbox;
    auto message = std::ranges::find(inbox, call.variable("itemid"), &InboxItem::ID);
    if (message == inbox.end()) return Refusal{0, "There is no such message"};
    // Copied, since the iterator is of no use after the erase, but the type is still needed below.
    const std::string type = message->Type;
    call.player.give(message->Resources);
    inbox.erase(message);
    if (type == "new_tournament_reward") {
        advanceGoal(call.player, "tournament_wins", 1);
        advanceChallenge(call, "tournament_wins_count", 1);
    }
    if (type == CHALLENGE_REWARD) advanceGoal(call.player, "challenges", 1);
    return Accepted{};
}

LinkRewardResponse rewardToken(Call& call, const LinkRewardRequestData& request) {
    const auto& links = call.content.offers.RewardLinks;
    auto link = std::ranges::find(links, request.Token, &RewardLinkContent::Token);
    if (link == links.end()) return Refusal{0, "There is no such reward"};
    // This comes before the look at the end date, so that whoever has claimed a link hears so even
    // after it has expired.
    if (std::ranges::count(call.player.offers.rewardLinks, link->Token) > 0) {
        return Refusal{ResponseCodes::ErrorRewardClaimed, "The reward was claimed before"};
    }
    if (link->EndAt < call.now) return Refusal{ResponseCodes::ErrorRewardExpired, "The reward has expired"};
    call.player.offers.rewardLinks.push_back(link->Token);
    // Worked out once, so that the reply names the same amounts that were given.
    const std::vector<Resource> reward = inWorld(call, link->Resources);
    call.player.give(reward);
    return accept(LinkRewardResponseData{reward, call.player.totals(), ClaimStatus::Success});
}

}  // namespace

// What nobody reads for long is given without a message, so that the inbox stays small.
void sendMessage(Call& call, InboxItem message) {
    message.ID = drawSecret();
    message.SentAt = call.now;
    call.player.inbox.push_back(std::move(message));
    // One message comes in, so one going out is enough: the 101st pushes out the first, which is
    // the oldest because new ones join at the end.
    if (call.player.inbox.size() > MOST_MESSAGES) {
        call.player.give(call.player.inbox.front().Resources);
        call.player.inbox.erase(call.player.inbox.begin());
    }
}

Rules inboxRules() {
    return {{calls::getInboxMessages, getInboxMessages},
            {calls::postClaimInbox, postClaimInbox},
            {calls::rewardToken, rewardToken}};
}

}  // namespace server
