#pragma once
#include "app/api/records/ServerCall.h"
#include "engine/base/Enum.h"

namespace pyxa {

// What the game asks for first: where everything else is, and whether this version may still play.
struct Config {
    bool RequireUpdate = false;
    bool OptionalUpdate = false;
    std::string AssetURL;
    std::string AssetBundleManifest;
    std::string Stage;  // which of the operator's servers this is
    std::string ServerURL;
    std::string BIURL;  // where analytics events go
    std::string FBAppID;
    bool DisableBatchAPI = false;

    void members(engine::Members& m) {
        m("RequireUpdate", RequireUpdate)("OptionalUpdate", OptionalUpdate)("AssetURL", AssetURL);
        m("AssetBundleManifest", AssetBundleManifest)("Stage", Stage)("ServerURL", ServerURL)("BIURL", BIURL);
        m("FBAppID", FBAppID)("DisableBatchAPI", DisableBatchAPI);
    }
};
using ConfigResponse = Response<Config>;

struct LoadingScreenResponseData {
    std::vector<std::string> Texts;

    void members(engine::Members& m) { m("Texts", Texts); }
};
using LoadingScreenResponse = Response<LoadingScreenResponseData>;

// The settings that the operator tunes without a new version of the game, and what holds where nothing is said.
PYXA_ENUM(SettingType, std::int32_t, Unknown, Flag, Int32, Int64, Float, Text, Machines, MachineShares);
struct Setting {
    std::string_view ID;
    SettingType Type;
    std::string_view Default;
};
inline constexpr Setting SETTINGS[] = {
    {"custom_rate_me.enabled", SettingType::Flag, "true"},
    {"custom_rate_me.basic_reward", SettingType::Int64, "200000"},
    {"custom_rate_me.premium_reward", SettingType::Int64, "200000"},
    {"custom_rate_me.delay_seconds", SettingType::Int32, "180"},
    {"custom_rate_me.min_session_required", SettingType::Int32, "3"},
    {"player.non_payer_threshold", SettingType::Int32, "5"},
    {"player.default_wager", SettingType::Int64, "0"},
    {"player.default_bet_pct", SettingType::Float, "1.0"},
    {"player.default_bet_pct_new_per_slot", SettingType::MachineShares, ""},  // {"Machine001": 0.5}
    {"starting_credits.credits", SettingType::Int64, "6000000"},
    {"account_reward", SettingType::Int64, "0"},  // for an account of the player's own
    {"player.last_visited_world", SettingType::Flag, "false"},
    {"slot.big_win_level", SettingType::Int32, "15"},
    {"slot.super_win_level", SettingType::Int32, "25"},
    {"slot.mega_win_level", SettingType::Int32, "50"},
    {"ads_enabled", SettingType::Flag, "true"},
    {"ads_video_enabled", SettingType::Flag, "true"},
    {"ads_video_barier_panel", SettingType::Int32, "100"},
    {"ads_payer_barier_panel", SettingType::Int32, "100"},
    {"ads_credits", SettingType::Int64, "2000000"},
    {"ads_per_session_panel", SettingType::Int32, "1"},
    {"ads_video_barrier_dp", SettingType::Int32, "1"},
    {"ads_payer_barrier_dp", SettingType::Int32, "2147483647"},
    {"ads_credits_dp", SettingType::Int64, "2000000"},
    {"ads_per_session_dp", SettingType::Int32, "2147483647"},
    {"tutorial_enabled", SettingType::Flag, "true"},
    {"pages.game", SettingType::Text, ""},         // where others find the game; without one no button leads there
    {"pages.support", SettingType::Text, ""},      // whom players write to
    {"pages.vip_support", SettingType::Text, ""},  // the same for those who have spent much
    {"ftue_first_slot_we_lead_user_to", SettingType::Text, "Machine071"},
    {"gift_win_x_total_bet", SettingType::Int32, "25"},
    {"slot_map_browse_button", SettingType::Flag, "false"},
    {"slot_high_rtp_v1", SettingType::Machines, ""},  // ["Machine001"]
    {"slot_rtp_v2", SettingType::Machines, ""},
    {"slot_rtp_v3", SettingType::Machines, ""},
};

// A value is sent as a text. Where that says none of its kind, the result is false.
bool readSetting(const std::string& text, engine::Field into);
bool fits(const std::string& text, SettingType type);

// One of them, as a casino sends it.
struct ResourceParameter {
    std::string ID;
    std::optional<std::string> Value;

    void members(engine::Members& m) { m("ID", ID)("Value", Value); }
};

struct ResourceParametersData {
    bool Success = false;
    std::vector<ResourceParameter> Items;

    void members(engine::Members& m) { m("Success", Success)("Items", Items); }
};
using ResourceParametersResponse = Response<ResourceParametersData>;

// Times here and in all other records are milliseconds since 1970, unless they say otherwise.
struct TimeInfo {
    std::string Key;
    std::int64_t Value = 0;

    void members(engine::Members& m) { m("Key", Key)("Value", Value); }
};

struct TimeResponseData {
    std::int64_t ServerTime = 0;
    std::vector<TimeInfo> FeaturesTime;

    void members(engine::Members& m) { m("ServerTime", ServerTime)("FeaturesTime", FeaturesTime); }
};
using TimeResponse = Response<TimeResponseData>;

namespace calls {
inline constexpr ServerCall<ConfigResponse> getConfig{
    {.Name = "getConfig", .Variables = {"Version"}, .BeforeLogin = true}};
inline constexpr ServerCall<LoadingScreenResponse> getLoadingScreen{{.Name = "getLoadingScreen", .BeforeLogin = true}};
inline constexpr ServerCall<TimeResponse> getTime{"getTime"};
inline constexpr ServerCall<ResourceParametersResponse> getResourceParameters{"getResourceParameters"};
}  // namespace calls

}  // namespace pyxa
