#pragma once
#include "app/api/records/ServerCall.h"

namespace pyxa {

// An amount of something that the player owns or is given.
struct Resource {
    std::string Key;  // one of ResourcesKeys
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Key", Key)("Value", Value); }
};

struct ResourcesKeys {
    static constexpr const char* CREDITS = "credits";
    static constexpr const char* VIP_POINTS = "vip_points";
    static constexpr const char* BINGO_BALLS = "bingo_ball";
    static constexpr const char* WHEEL = "wheel";
    static constexpr const char* PLAY_MONEY = "play_money";  // in cents; the casino gives it and takes it back
    static constexpr const char* MINOR_GIFT = "minor_gift";
    static constexpr const char* MAJOR_GIFT = "major_gift";
    static constexpr const char* GRAND_GIFT = "grand_gift";
    static constexpr const char* HUGE_GIFT = "huge_gift";
    static constexpr const char* XP_LEFT = "xp_left";
    static constexpr const char* XP_TOTAL = "xp_total";

    static constexpr std::array GIFTS = {MINOR_GIFT, MAJOR_GIFT, GRAND_GIFT, HUGE_GIFT};
    static constexpr std::array ALL = {CREDITS, VIP_POINTS, BINGO_BALLS, MINOR_GIFT, MAJOR_GIFT, GRAND_GIFT, HUGE_GIFT};
    static constexpr std::array PAYABLE = {CREDITS, BINGO_BALLS};
};

// A bag whose content shows when it is opened.
inline bool isGift(const Resource& resource) {
    return std::ranges::count(ResourcesKeys::GIFTS, resource.Key) > 0;
}

// What the amounts of one key add up to.
inline std::int64_t sum(const std::vector<Resource>& resources, std::string_view key) {
    std::int64_t sum = 0;
    for (const Resource& resource : resources) sum += resource.Key == key ? resource.Value : 0;
    return sum;
}

// The amounts by key. Of several with the same key the last one counts.
inline engine::OrderedMap<std::string, std::int64_t> toResourcesMap(const std::vector<Resource>& resources) {
    engine::OrderedMap<std::string, std::int64_t> map;
    for (const Resource& resource : resources) map[resource.Key] = resource.Value;
    return map;
}

using ResourcesResponseData = ListOf<Resource>;
using ResourcesResponse = Response<ResourcesResponseData>;

namespace calls {
inline constexpr ServerCall<ResourcesResponse> getResources{"getResources", "GET", {"keys"}};
}  // namespace calls

}  // namespace pyxa
