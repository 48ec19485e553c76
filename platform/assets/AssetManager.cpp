/*
 * Finds the bytes behind a name and hands them to readAsset. openFile takes them from a bundle if
 * the manifest lists the asset there, else from the content folder, while downloadFile gets
 * external files. Bundles and external files both go through the cache on the device, and a bundle
 * that can't be had is also signalled. Reading, hashing and writing files is done in the
 * background, so the manifest may change while a load waits.
 */
#include "platform/assets/AssetManager.h"

#include <algorithm>

#include "core/commands/CmdErrorCodes.h"
#include "core/logging/LogMan.h"
#include "core/utility/Files.h"
#include "engine/base/Content.h"
#include "engine/scene/World.h"
#include "platform/assets/ResourceEnvironmentVariableUtility.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<AssetManager>();
    return log;
}

// Some names come from the server, and none of them may lead out of the content folder.
bool isContentName(const std::string& name) {
    // The added slashes let one search catch ".." at either end, too: "../a" becomes "/../a/" and
    // is refused, while "a..b" passes.
    return ("/" + name + "/").find("/../") == name.npos;
}

}  // namespace

std::shared_ptr<Operation<>> AssetManager::open(std::string url) {
    // Set before the load, as absoluteUrl puts ExternalAssetServerUrl in front of "manifest.json".
    BundleServerUrl = ExternalAssetServerUrl = url;
    const auto manifest =
        loadAssetExternal<AssetsManifest>("manifest.json", {.requestRetries = 0, .isNewestWanted = true});
    co_await manifest;
    if (manifest->isError()) {
        log().w("Everything looks as it came with the game: {0}", {manifest->error()});
        co_return Failure{manifest->error()};
    }
    setManifest(*manifest->result());
    // Comes after setManifest, since it deletes the stored bundles that the current manifest
    // doesn't list.
    co_await clearObsoleteResources();
    co_return Success();
}

// Both maps point into _manifest.Bundles, so they have to be rebuilt whenever it is replaced, and
// nothing else may alter that vector.
void AssetManager::setManifest(AssetsManifest manifest) {
    _manifest = std::move(manifest);
    _bundleByName.clear();
    _bundleByAsset.clear();
    for (const BundleDescription& bundle : _manifest.Bundles) {
        _bundleByName.emplace(bundle.Name, &bundle);
        // Its assets stay out of _bundleByAsset, so that openFile reads them from the content
        // folder instead of downloading.
        if (bundle.Name == AssetsManifest::RESOURCES_VIRTUAL_BUNDLE_NAME) continue;
        for (const AssetDescription& asset : bundle.Assets) {
            // emplace keeps the first entry, so an asset that is listed twice is loaded from the
            // earlier bundle.
            const auto [first, isNew] = _bundleByAsset.emplace(asset.Name, &bundle);
            if (!isNew) log().e("{0} is in two bundles: {1} and {2}", {asset.Name, first->second->Name, bundle.Name});
        }
    }
}

std::shared_ptr<Operation<>> AssetManager::clearObsoleteResources() {
    // A copy, because setManifest may replace _manifest while the background work runs.
    AssetsManifest manifest = _manifest;
    const int count =
        co_await inBackground([&] { return _cache.clearObsolete(std::move(manifest), _config->AssetBundleExpiry); });
    log().d("{0} downloaded files were obsolete", {count});
    co_return Success();
}

// Follows the asset to its bundle and on to the request that downloadBundle noted. Bundles that
// this one depends on aren't counted, and 0 is also the answer once the request is gone.
float AssetManager::progressOf(const std::string& uniqueAssetName) const {
    const BundleDescription* bundle = bundleOf(uniqueAssetName);
    const auto download = bundle ? _downloads.find(bundle->Name) : _downloads.end();
    const auto request = download == _downloads.end() ? nullptr : download->second.lock();
    return request ? request->progress() : 0;
}

// An external asset goes by the url as it was passed to loadAssetExternal, not by the absolute
// one.
void AssetManager::forceRemoveAsset(const std::string& uniqueAssetName) {
    if (!_assets.remove(uniqueAssetName)) log().w("can not remove uniqueAssetName = {0}", {uniqueAssetName});
}

void AssetManager::onUpdate() {
    const double now = world().time().unscaledNow;
    _assets.dropUnused(now, _config->UnloadAfterZeroCounterDelayInterval);
    _bundles.dropUnused(now, _config->UnloadAfterZeroCounterDelayInterval);
}

// The string moves to the heap before the view is taken, because moving a short string afterwards
// could leave the view dangling.
AssetManager::AssetFile AssetManager::fileOf(std::string bytes, bool isCached) {
    auto owner = std::make_shared<const std::string>(std::move(bytes));
    return {*owner, owner, isCached};
}

const BundleDescription* AssetManager::bundleOf(const std::string& uniqueAssetName) const {
    const auto bundle = _bundleByAsset.find(uniqueAssetName);
    return bundle == _bundleByAsset.end() ? nullptr : bundle->second;
}

// An address without "://" is taken as a path on ExternalAssetServerUrl. The test comes after the
// substitution and so sees its result.
std::string AssetManager::absoluteUrl(std::string url) const {
    url = ResourceEnvironmentVariableUtility::applyDefaultResourceEnvironmentVariable(url);
    return url.find("://") == url.npos ? ExternalAssetServerUrl + "/" + url : url;
}

AssetManager::FileOperation AssetManager::openFile(std::string name, AssetOptions options) {
    const BundleDescription* bundle = bundleOf(name);
    if (!bundle) {
        std::optional<std::string> file;
        if (isContentName(name)) file = co_await inBackground([&] { return readFile(contentPath(name)); });
        if (!file) co_return Failure{"Can't load from resources asset = " + name};
        co_return fileOf(std::move(*file), false);
    }
    const auto loads = loadWithDependencies(*bundle, options);
    // A dependency that fails makes the asset fail, even if its own bundle has loaded.
    for (const auto& load : loads) {
        co_await load;
        if (load->isError()) co_return Failure{load->error()};
    }
    const auto& main = loads.front()->result();
    const auto file = main->find(name);
    if (!file) co_return Failure{"The bundle that should hold it lacks " + name};
    // The bytes are a view into the bundle's archive, and main as their owner keeps that alive.
    co_return AssetFile{*file, main};
}

AssetManager::FileOperation AssetManager::downloadFile(std::string url, AssetOptions options) {
    constexpr auto* external = CacheManager::CUSTOM_CACHE_EXTERNAL_ASSET;
    std::optional<std::string> stored;
    // Skipping this read also leaves nothing to fall back on when the request fails.
    if (!options.doNotReadFromCache) stored = co_await inBackground([&] { return _cache.read(external, url); });
    // Marked as cached, so that readExternal downloads the file once more if no asset can be made
    // of it.
    if (stored && !options.isNewestWanted) co_return fileOf(std::move(*stored), true);
    auto request = _networkService->sendRequest({.URL = url,
                                                 .TimeoutSec = options.longest,
                                                 .RetriesCount = options.requestRetries,
                                                 .RetriesIntervalS = options.retryInterval},
                                                NetworkOperationType::ExternalAssetLoading);
    co_await request;
    if (request->isError() && stored) co_return fileOf(std::move(*stored), true);
    if (request->isError()) co_return Failure{request->error()};
    // The bytes are a view into the response, so the request is their owner.
    const AssetFile file{request->response().Text, request};
    if (!options.doNotWriteToCache) {
        const auto error = co_await inBackground([&] { return _cache.write(external, url, file.bytes); });
        if (!error.empty()) log().w("{0}", {error});
    }
    co_return file;
}

// The bundle itself first. Bundles may need each other.
std::vector<AssetManager::BundleOperation> AssetManager::loadWithDependencies(const BundleDescription& bundle,
                                                                              const AssetOptions& options) {
    // Grows while the loop runs, hence the index. A bundle enters only once, which ends cycles: if
    // lobby needs icons and icons needs lobby, the list stays at lobby, icons.
    std::vector<const BundleDescription*> needed{&bundle};
    std::vector<BundleOperation> loads;
    for (std::size_t i = 0; i < needed.size(); i++) {
        const std::string& name = needed[i]->Name;
        for (const std::string& dependency : needed[i]->Deps) {
            const auto found = _bundleByName.find(dependency);
            if (found == _bundleByName.end()) {
                // A dependency that the manifest lacks is left out without failing the load.
                log().e("{0} needs a bundle that is not in the manifest: {1}", {name, dependency});
            } else if (std::ranges::find(needed, found->second) == needed.end()) {
                needed.push_back(found->second);
            }
        }
        BundleOperation load = _bundles.find<Bundle>(name);
        if (!load) _bundles.add(name, load = downloadBundle(*needed[i], options));
        if (needed[i]->AdditionalSettings.Memory != BundleMemoryType::RemoveFromMemoryIfZeroReference) {
            _bundles.keep(name);
        }
        loads.push_back(std::move(load));
    }
    return loads;
}

// Takes its arguments by value, since the manifest that holds the description may be replaced
// while this waits.
AssetManager::BundleOperation AssetManager::downloadBundle(BundleDescription bundle, AssetOptions options) {
    // A stored archive whose digest doesn't fit the name opens as null, and is then downloaded
    // again and overwritten.
    auto cached = co_await inBackground([&] {
        auto archive = _cache.read(bundle.AdditionalSettings.CacheName, bundle.Name);
        return archive ? Bundle::open(std::move(*archive), bundle.Name) : nullptr;
    });
    if (cached) co_return cached;

    const std::string folder = _manifest.AssetRoot.empty() ? "/" : "/" + _manifest.AssetRoot + "/";
    auto request = _networkService->sendRequest({.URL = BundleServerUrl + folder + bundle.Name,
                                                 .RetriesCount = options.requestRetries,
                                                 .RetriesIntervalS = options.retryInterval},
                                                NetworkOperationType::BundleDownload);
    _downloads[bundle.Name] = request;
    co_await request;
    std::string error = request->error();
    std::int64_t code =
        request->isHttpError() ? CmdErrorCodes::BUNDLE_LOADING_ERROR_HTTP : CmdErrorCodes::BUNDLE_LOADING_ERROR_NETWORK;
    if (!request->isError()) {
        const std::string& archive = request->response().Text;
        auto opened = co_await inBackground([&] { return Bundle::open(archive, bundle.Name); });
        if (opened) {
            error = co_await inBackground(
                [&] { return _cache.write(bundle.AdditionalSettings.CacheName, bundle.Name, archive); });
            // A bundle that can't be stored is used all the same.
            if (!error.empty()) log().w("{0}", {error});
            co_return opened;
        }
        error = bundle.Name + " is not a valid asset bundle.";
        code = CmdErrorCodes::BUNDLE_IS_NOT_VALID;
        log().e("{0}", {error});
    }
    // Reached only on failure, with the code telling an HTTP error, a network error and an invalid
    // archive apart.
    _bundleErrorSignal->dispatch({{.ErrorType = EventErrorType::BundleDownloadError,
                                   .ErrorCode = code,
                                   .ErrorTitle = "Bundle loading Error",
                                   .ErrorMessage = error}});
    co_return Failure{error};
}

}  // namespace pyxa
