#pragma once
#include "app/api/AbstractAPI.h"

namespace pyxa {

enum class POSTStatOperation : int;
struct InboxItem;
struct LinkLoginResponseData;
struct LinkRewardResponseData;
struct LoginRequestData;
struct LoginResponseData;
struct PlayerResponseData;
struct Resource;
struct Stat;

// The server's first calls: who the player is, and what the server keeps for them.
class IServerAPIv1 : public AbstractAPI {
public:
    Reply<LoginResponseData> login(const LoginRequestData& request);
    Reply<LinkLoginResponseData> linkLogin(const LoginRequestData& request);  // one more way to log in as this player
    Reply<PlayerResponseData> getPlayer();

    Reply<ListOf<InboxItem>> getInboxMessages();
    PlainReply postClaimInboxMessage(const std::string& id);
    Reply<LinkRewardResponseData> postLinksRewardClaimResult(const std::string& token);

    Reply<std::vector<Resource>> postResource(const std::string& key, POSTStatOperation action, std::int64_t value);
    Reply<ListOf<Stat>> getStats(const std::vector<std::string>& keys = {});  // none: all
    Reply<Stat> postStat(const std::string& key, POSTStatOperation action, std::int64_t value);

    PlainReply postEmail(const std::string& email);
    PlainReply postIconIndex(std::int32_t index);
};

}  // namespace pyxa
