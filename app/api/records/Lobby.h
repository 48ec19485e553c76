#pragma once
#include "app/api/records/ServerCall.h"

namespace pyxa {

// A machine on the map.
struct SlotData {
    std::string ID;
    std::string Icon;
    bool IsActive = false;
    bool IsFeatured = false;
    bool IsNew = false;
    std::int32_t MathKey = 0;  // which of the machine's mathematics is played
    std::string Name;
    std::vector<std::string> Tags;

    void members(engine::Members& m) {
        m("ID", ID)("Icon", Icon)("IsActive", IsActive)("IsFeatured", IsFeatured)("IsNew", IsNew)("MathKey", MathKey);
        m("Name", Name)("Tags", Tags);
    }
};

struct BannerData {
    std::string AssetPath;
    float Duration = 0;  // seconds

    void members(engine::Members& m) { m("AssetPath", AssetPath)("Duration", Duration); }
};

// An advertising panel between the machines.
struct PanelDynamicConfigData {
    std::string ID;
    std::string Prefab;  // the template to build it from
    bool IsActive = false;
    bool SkipDefaultBanner = false;
    BannerData FTUEBanner;  // shown during the tutorial
    std::vector<BannerData> Banners;

    void members(engine::Members& m) {
        m("ID", ID)("Prefab", Prefab)("IsActive", IsActive)("SkipDefaultBanner", SkipDefaultBanner);
        m("FTUEBanner", FTUEBanner)("Banners", Banners);
    }
};

// All worlds that the game can show. Each has a look and a street of its own.
inline constexpr std::string_view WORLDS[] = {"welcome_vegas", "downtown",       "airport",
                                              "the_strip",     "wedding_chapel", "red_rock",
                                              "vegas_shows",   "china_town",     "fountain"};

struct WorldData {
    std::string ID;
    std::int32_t Version = 0;
    bool Locked = false;
    std::int64_t MinBet = 0;
    bool Featured = false;
    std::vector<std::string> Items;  // its machines and panels from left to right: "s::Machine001"
    std::vector<SlotData> Games;
    std::vector<PanelDynamicConfigData> Panels;
    std::vector<std::string> VisualBenefits;
    bool IsPreviewWorld = false;
    std::string SpecialSlot;
    std::string Background;

    bool isOpen() const { return !Locked || Featured; }  // a casino may let everybody in for a while

    void members(engine::Members& m) {
        m("ID", ID)("Version", Version)("Locked", Locked)("MinBet", MinBet)("Featured", Featured)("Items", Items);
        m("Games", Games)("Panels", Panels)("VisualBenefits", VisualBenefits)("IsPreviewWorld", IsPreviewWorld);
        m("SpecialSlot", SpecialSlot)("Background", Background);
    }
};

struct WorldComponentData {
    bool Enabled = false;

    void members(engine::Members& m) { m("Enabled", Enabled); }
};

// A jackpot that some machines share.
struct LocalProgressive {
    std::string ID;
    std::vector<std::string> Games;

    void members(engine::Members& m) { m("ID", ID)("Games", Games); }
};

struct WorldComponentProgressives : WorldComponentData {
    std::vector<std::string> Global;  // jackpots of all machines
    std::vector<LocalProgressive> Local;

    void members(engine::Members& m) {
        WorldComponentData::members(m);
        m("Global", Global)("Local", Local);
    }
};

PYXA_ENUM(FavoriteSlotAddingType, int, Manual, Default, Osprel);

struct FavoriteServerData {
    std::string ID;
    FavoriteSlotAddingType Type = FavoriteSlotAddingType::Manual;

    void members(engine::Members& m) { m("ID", ID)("Type", Type); }
};
using FavoriteSlotsResponse = Response<std::vector<FavoriteServerData>>;

struct WorldMapResponseData {
    WorldComponentData ComingSoon;  // a marker behind the last world
    std::vector<WorldData> Worlds;
    WorldComponentProgressives Progressives;
    std::vector<std::int64_t> BetLevels;
    std::string CurrentWorldID;
    std::vector<FavoriteServerData> FavoriteSlots;

    void members(engine::Members& m) {
        m("ComingSoon", ComingSoon)("Worlds", Worlds)("Progressives", Progressives)("BetLevels", BetLevels);
        m("CurrentWorldID", CurrentWorldID)("FavoriteSlots", FavoriteSlots);
    }
};
using WorldMapResponse = Response<WorldMapResponseData>;

inline constexpr std::string_view PROMOTIONS[] = {"new_slot", "featured", "vip_preview"};

// A promotion of some machines: a big icon on the map that leads to a world of its own.
struct GameIconResponseData {
    std::int64_t CurrentTime = 0;
    std::int64_t EndAt = 0;
    std::vector<SlotData> Games;
    std::string GameIconBackground;
    std::int64_t StartAt = 0;
    std::string Type;  // one of PROMOTIONS
    std::string WorldBackground;
    std::string WorldID;

    void members(engine::Members& m) {
        m("CurrentTime", CurrentTime)("EndAt", EndAt)("Games", Games)("GameIconBackground", GameIconBackground);
        m("StartAt", StartAt)("Type", Type)("WorldBackground", WorldBackground)("WorldID", WorldID);
    }
};
using GameIconResponse = Response<GameIconResponseData>;

namespace calls {
inline constexpr ServerCall<WorldMapResponse> getMapConfig{"getMapConfig"};
inline constexpr ServerCall<GameIconResponse> getGameIconConfig{"getGameIconConfig"};
inline constexpr ServerCall<FavoriteSlotsResponse> addFavoriteSlot{"addFavoriteSlot", "POST", {"SlotID"}};
inline constexpr ServerCall<FavoriteSlotsResponse> removeFavoriteSlots{"removeFavoriteSlots", "DELETE", {"ids"}};
}  // namespace calls

}  // namespace pyxa
