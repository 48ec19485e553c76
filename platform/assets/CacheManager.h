#pragma once
#include <optional>
#include <string>

#include "platform/assets/AssetsManifest.h"

namespace pyxa {

// What has been downloaded stays on the device, in folders that differ in how long. Whatever a server calls its files,
// they become names made of digits. Any thread may use it.
class CacheManager {
public:
    static constexpr const char* CUSTOM_CACHE_EXTERNAL_ASSET = "custom_cache_external_asset";

    explicit CacheManager(std::string folder) : _folder(std::move(folder)) {}

    std::optional<std::string> read(std::string_view cacheName, std::string_view name) const;
    // Returns an error text, or nothing.
    std::string write(std::string_view cacheName, std::string_view name, std::string_view bytes) const;

    // Drops bundles that the manifest doesn't list, and whatever has not been read for the time that its cache allows.
    // Returns the number of dropped files.
    int clearObsolete(AssetsManifest manifest, double usualExpiry) const;

private:
    std::string folderOf(std::string_view cacheName) const;

    const std::string _folder;
};

}  // namespace pyxa
