/*
 * Wraps the calls for login, player, inbox, stats and the like as methods with typed answers.
 * Arguments go into the body, the address variables or the URL parameters, and makeRequest returns
 * an operation that is still to be awaited. Bodies become JSON text before the method returns, so
 * a caller's request object needn't live until the answer comes. A refusal doesn't make the
 * operation an error here, so check failureOf before using the data.
 */
#include "app/api/IServerAPIv1.h"

#include "app/api/records/Inbox.h"
#include "app/api/records/Login.h"
#include "app/api/records/Player.h"
#include "engine/base/Json.h"

namespace pyxa {

Reply<LoginResponseData> IServerAPIv1::login(const LoginRequestData& request) {
    return makeRequest<LoginResponse>({.Name = "login", .Body = toJson(request)});
}

// Sends the same record as login, but under another call and with an answer type of its own.
Reply<LinkLoginResponseData> IServerAPIv1::linkLogin(const LoginRequestData& request) {
    return makeRequest<POSTLinkLoginResponse>({.Name = "postLinkLogin", .Body = toJson(request)});
}

Reply<PlayerResponseData> IServerAPIv1::getPlayer() {
    return makeRequest<PlayerResponse>({.Name = "getPlayerData"});
}

Reply<ListOf<InboxItem>> IServerAPIv1::getInboxMessages() {
    return makeRequest<InboxResponse>({.Name = "getInboxMessages"});
}

PlainReply IServerAPIv1::postClaimInboxMessage(const std::string& id) {
    return makeRequest<ClaimInboxResponse>({.Name = "postClaimInbox", .Variables = {{"itemid", id}}});
}

// The token travels twice, in the body and as an address variable; keep both in step.
Reply<LinkRewardResponseData> IServerAPIv1::postLinksRewardClaimResult(const std::string& token) {
    return makeRequest<LinkRewardResponse>(
        {.Name = "rewardToken", .Body = toJson(LinkRewardRequestData{token}), .Variables = {{"token", token}}});
}

Reply<std::vector<Resource>> IServerAPIv1::postResource(const std::string& key, POSTResourceOperation action,
                                                        std::int64_t value) {
    return makeRequest<ResourceSetValueResponse>({.Name = "postResource",
                                                  .Body = toJson(ResourceSetValueRequestData{enumName(action), value}),
                                                  .Variables = {{"PARAMS", key}}});
}

Reply<ListOf<Stat>> IServerAPIv1::getStats(const std::vector<std::string>& keys) {
    ServerRequest request{.Name = "getStats"};
    // Keys "a" and "b" give stat_keys the value "a,b"; without keys the parameter is left out
    // rather than sent empty.
    if (!keys.empty()) request.URLParams["stat_keys"] = join(keys);
    return makeRequest<StatsResponse>(std::move(request));
}

// The address tells which stat, the body what to do with it. The action goes as text from
// enumName, so renaming an enumerator can change what the server gets.
Reply<Stat> IServerAPIv1::postStat(const std::string& key, POSTStatOperation action, std::int64_t value) {
    return makeRequest<StatsSetValueResponse>({.Name = "postStat",
                                               .Body = toJson(StatsValueChangeRequestData{enumName(action), value}),
                                               .Variables = {{"stat_key", key}}});
}

PlainReply IServerAPIv1::postEmail(const std::string& email) {
    return makeRequest<POSTEmailResponse>({.Name = "postEmail", .Body = toJson(POSTEmailRequestData{email})});
}

PlainReply IServerAPIv1::postIconIndex(std::int32_t index) {
    return makeRequest<POSTIconIndexResponse>(
        {.Name = "postIconIndex", .Body = toJson(POSTIconIndexRequestData{index})});
}

}  // namespace pyxa
