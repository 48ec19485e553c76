#pragma once
#include "app/api/records/Resources.h"

namespace pyxa {

PYXA_ENUM(InboxItemType, int, None = -1, Generic, Credits, Progressive, MiniChallenge, FacebookConnect, AppleConnect,
          CSGift, ReferalBonus, Bulk, Tournament);

struct InboxItemData {
    std::int64_t credits = 0;
    std::int32_t index = 0;
    std::int32_t batchSize = 0;
    std::string type;
    std::string background;
    std::vector<std::string> batchGifts;
    std::int32_t place = 0;
    std::string key;

    void members(engine::Members& m) {
        m("credits", credits)("index", index)("batchSize", batchSize)("type", type)("background", background);
        m("batchGifts", batchGifts)("place", place)("key", key);
    }
};

// A message with a gift in it, or just a message.
struct InboxItem {
    std::string Type;
    std::string Title;
    std::string Body;
    InboxItemData Data;
    std::string ID;  // claims it
    std::int64_t SentAt = 0;
    std::vector<Resource> Resources;
    bool IsRead = false;

    InboxItemType typeEnum() const;
    std::int64_t getRewardedResourceValue(std::string_view resourceKey) const;
    std::string_view detectMainResourceType() const;  // the key of the gift that the message shows, or none

    void members(engine::Members& m) {
        m("Type", Type)("Title", Title)("Body", Body)("Data", Data)("ID", ID)("SentAt", SentAt)("Resources", Resources);
        m("IsRead", IsRead);
    }
};
using InboxResponseData = ListOf<InboxItem>;
using InboxResponse = Response<InboxResponseData>;
using ClaimInboxResponse = BaseResponseData;

// A link from a letter or a web page that brings its reader a reward.
struct LinkRewardRequestData {
    std::string Token;

    void members(engine::Members& m) { m("Token", Token); }
};

PYXA_ENUM(ClaimStatus, int, Success, Error, Expired = 1106, AlreadyClaimed = 1107);

struct LinkRewardResponseData {
    std::vector<Resource> RewardResources;
    std::vector<Resource> Resources;
    std::optional<ClaimStatus> Status;  // a reply without one is a failure

    void members(engine::Members& m) {
        m("RewardResources", RewardResources)("Resources", Resources)("Status", Status);
    }
};
using LinkRewardResponse = Response<LinkRewardResponseData>;

namespace calls {
inline constexpr ServerCall<InboxResponse> getInboxMessages{"getInboxMessages"};
inline constexpr ServerCall<ClaimInboxResponse> postClaimInbox{"postClaimInbox", "POST", {"itemid"}};
inline constexpr ServerCall<LinkRewardResponse, LinkRewardRequestData> rewardToken{"rewardToken", "POST", {"token"}};
}  // namespace calls

}  // namespace pyxa
