#pragma once
#include "app/api/records/ServerCall.h"

namespace pyxa {

// Who wants to play: a device, or somebody whom another service vouches for. The same record links
// such an identity to the player who is logged in.
struct LoginRequestData {
    struct ProvidersNames {
        static constexpr const char* FacebookId = "facebook";
        static constexpr const char* DeviceId = "device_id";
        static constexpr const char* Email = "email";
    };

    std::string AuthProvider;
    std::string ProviderUID;
    std::string ProviderCredentials;  // Facebook's access token, or Apple's authorization code
    std::string IDToken;              // Apple's identity token
    std::string LegacyPID;
    std::vector<std::string> LegacyPIDs;
    std::string PlatformUserID;
    std::string ClientVersion;
    std::string PlatformKey;
    bool HasWorlds = true;
    bool GoesOn = false;  // the game, whose former session has ended

    void members(engine::Members& m) {
        m("AuthProvider", AuthProvider)("ProviderUID", ProviderUID)("ProviderCredentials", ProviderCredentials);
        m("IDToken", IDToken)("LegacyPID", LegacyPID)("LegacyPIDs", LegacyPIDs)("PlatformUserID", PlatformUserID);
        m("ClientVersion", ClientVersion)("PlatformKey", PlatformKey)("HasWorlds", HasWorlds);
        m("GoesOn", GoesOn);
    }
};

struct BlackDiamondEliteStats {
    bool BlackdiamondEliteActive = false;
    std::string JoinBlackdiamondElite;
    std::string EndBlackdiamondElite;

    void members(engine::Members& m) {
        m("BlackdiamondEliteActive", BlackdiamondEliteActive)("JoinBlackdiamondElite", JoinBlackdiamondElite);
        m("EndBlackdiamondElite", EndBlackdiamondElite);
    }
};

struct LoginResponseData {
    std::string DocType;
    std::int64_t CreatedAt = 0;
    std::string PID;
    std::string SessionToken;
    bool CanMerge = false;  // the player has another account, AltPID, that can be merged into this one
    std::string AltPID;
    std::vector<std::string> Segments;
    std::string MonetizationSegment;
    BlackDiamondEliteStats BDEStats;

    void members(engine::Members& m) {
        m("DocType", DocType)("CreatedAt", CreatedAt)("PID", PID)("SessionToken", SessionToken)("CanMerge", CanMerge);
        m("AltPID", AltPID)("Segments", Segments)("MonetizationSegment", MonetizationSegment)("BDEStats", BDEStats);
    }
};
using LoginResponse = Response<LoginResponseData>;

struct LinkLoginResponseData {
    bool CanMerge = false;
    std::string AltPID;
    std::string PID;
    std::string SessionToken;

    void members(engine::Members& m) {
        m("CanMerge", CanMerge)("AltPID", AltPID)("PID", PID)("SessionToken", SessionToken);
    }
};
using POSTLinkLoginResponse = Response<LinkLoginResponseData>;

namespace calls {
inline constexpr ServerCall<LoginResponse, LoginRequestData> login{
    {.Name = "login", .Method = "POST", .BeforeLogin = true}};
inline constexpr ServerCall<POSTLinkLoginResponse, LoginRequestData> postLinkLogin{"postLinkLogin", "POST"};
}  // namespace calls

}  // namespace pyxa
