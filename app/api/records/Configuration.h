#pragma once
#include "app/api/records/Response.h"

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

// A setting that the operator tunes without a new version of the game.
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

}  // namespace pyxa
