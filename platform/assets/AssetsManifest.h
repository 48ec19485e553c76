#pragma once
#include <map>

#include "core/utility/SerializableDictionary.h"

namespace pyxa {

// Which assets can be downloaded, and in which bundles they are. The server names the manifest that counts.
struct AssetDescription {
    std::string Name;
    void members(engine::Members& m) { m("Name", Name); }
};

PYXA_ENUM(BundleMemoryType, std::int32_t, RemoveFromMemoryIfZeroReference, TryToKeepInMemoryEvenIfZeroReference,
          AlwaysKeepInMemory = 3);

struct BundleSettings {
    BundleMemoryType Memory = BundleMemoryType::RemoveFromMemoryIfZeroReference;
    std::string CacheName;
    void members(engine::Members& m) { m("Memory", Memory)("CacheName", CacheName); }
};

struct BundleDescription {
    std::string Key;                // "lobby_icons"
    std::string Name;               // the same, "_" and the first 32 digits of its file's SHA-256
    std::vector<std::string> Deps;  // names of the bundles that it needs
    std::vector<AssetDescription> Assets;
    BundleSettings AdditionalSettings;

    void members(engine::Members& m) {
        m("Key", Key)("Name", Name)("Deps", Deps)("Assets", Assets)("AdditionalSettings", AdditionalSettings);
    }
};

struct CacheSettings {
    float ExpirationTime = 0;  // seconds that an unused file stays
    void members(engine::Members& m) { m("ExpirationTime", ExpirationTime); }
};

struct AllCacheSettingData {
    SerializableDictionary<std::string, CacheSettings> map;
    void members(engine::Members& m) { m("map", map); }
};

struct AssetsManifest {
    // Under this name a manifest may list what comes with the game.
    static constexpr const char* RESOURCES_VIRTUAL_BUNDLE_NAME = "Resources_00000000000000000000000000000000";

    std::string AssetRoot;  // the folder of the bundles on their server
    std::vector<BundleDescription> Bundles;
    AllCacheSettingData AllCacheSettingData;

    void members(engine::Members& m) {
        m("AssetRoot", AssetRoot)("Bundles", Bundles)("AllCacheSettingData", AllCacheSettingData);
    }
};

}  // namespace pyxa
