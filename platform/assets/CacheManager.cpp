/*
 * Keeps downloaded files on the device, in one folder for each cache. A file is stored under the
 * SHA-256 of its name, so that even a url makes a valid file name. The modification time stands
 * for the last use: read renews it, and clearObsolete judges a file's age by it.
 */
#include "platform/assets/CacheManager.h"

#include <filesystem>
#include <set>

#include "core/utility/Crypto.h"
#include "core/utility/Files.h"

namespace pyxa {

namespace fs = std::filesystem;

std::optional<std::string> CacheManager::read(std::string_view cacheName, std::string_view name) const {
    const std::string path = folderOf(cacheName) + "/" + sha256(name);
    std::error_code error;
    // Fails if there is no such file, which then counts as not stored.
    fs::last_write_time(path, fs::file_time_type::clock::now(), error);  // it is in use
    return error ? std::nullopt : readFile(path);
}

std::string CacheManager::write(std::string_view cacheName, std::string_view name, std::string_view bytes) const {
    std::error_code ignored;  // writing fails, too
    fs::create_directories(folderOf(cacheName), ignored);
    return writeFile(folderOf(cacheName) + "/" + sha256(name), bytes);
}

// A bundle's file must be both listed and fresh to stay, an external one only fresh. With an
// expiry of 0 no file is fresh, as its age isn't below 0.
int CacheManager::clearObsolete(AssetsManifest manifest, double usualExpiry) const {
    std::set<std::string> listed;
    for (const BundleDescription& bundle : manifest.Bundles) listed.insert(sha256(bundle.Name));
    int count = 0;
    std::error_code error;
    for (const auto& cache : fs::directory_iterator(_folder, error)) {
        const std::string cacheName = cache.path().filename();
        const CacheSettings* settings = manifest.AllCacheSettingData.map.find(cacheName);
        const std::chrono::duration<double> expiry(settings ? settings->ExpirationTime : usualExpiry);
        for (const auto& file : fs::directory_iterator(cache.path(), error)) {
            // A file that is being written has a longer name.
            const bool isListed = cacheName == CUSTOM_CACHE_EXTERNAL_ASSET || listed.contains(file.path().stem());
            const bool isFresh = fs::file_time_type::clock::now() - file.last_write_time(error) < expiry;
            if (!isListed || !isFresh) count += fs::remove(file.path(), error);
        }
    }
    return count;
}

// Cache names that can't be file names share the folder "default", and clearObsolete then looks up
// their expiry under that name, too.
std::string CacheManager::folderOf(std::string_view cacheName) const {
    return _folder + "/" + (isFileName(cacheName) ? std::string(cacheName) : "default");
}

}  // namespace pyxa
