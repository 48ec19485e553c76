/*
 * Works out what an inbox message is and what it brings. The kind comes from its Type text, the
 * gifts from Resources, and what isn't found gives Generic, 0 or an empty key.
 */
#include "app/api/records/Inbox.h"

namespace pyxa {

InboxItemType InboxItem::typeEnum() const {
    static const engine::OrderedMap<std::string_view, InboxItemType> types = {
        {"credits", InboxItemType::Credits},
        {"progressive_bonus", InboxItemType::Progressive},
        {"mini_challenge", InboxItemType::MiniChallenge},
        {"mini_challenge_reward", InboxItemType::MiniChallenge},
        {"facebook_connect", InboxItemType::FacebookConnect},
        {"apple_connect", InboxItemType::AppleConnect},
        {"cs_gift", InboxItemType::CSGift},
        {"referal_bonus", InboxItemType::ReferalBonus},
        {"bulk", InboxItemType::Bulk},
        {"new_tournament_reward", InboxItemType::Tournament},
    };
    const InboxItemType* type = types.find(Type);
    return type ? *type : InboxItemType::Generic;
}

std::int64_t InboxItem::getRewardedResourceValue(std::string_view resourceKey) const {
    // Takes the first entry with this key and adds up nothing: 5 and then 7 give 5.
    auto resource = std::ranges::find(Resources, resourceKey, &Resource::Key);
    return resource == Resources.end() ? 0 : resource->Value;
}

std::string_view InboxItem::detectMainResourceType() const {
    // The order of ALL decides, not that of Resources, when a message holds several gifts.
    for (std::string_view key : ResourcesKeys::ALL) {
        if (std::ranges::count(Resources, key, &Resource::Key)) return key;
    }
    return {};
}

}  // namespace pyxa
