#pragma once
#include "core/runtime/Service.h"
#include "core/signals/FrameworkSignals.h"
#include "platform/assets/AssetFormats.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/CacheManager.h"
#include "platform/assets/SharedLoads.h"
#include "platform/network/HttpNetworkService.h"
#include "platform/store/Background.h"

namespace pyxa {

struct AssetContextConfigInjection {
    double AssetBundleExpiry = 1296000;              // seconds that an unused download stays on the device
    double UnloadAfterZeroCounterDelayInterval = 2;  // seconds that an unused asset stays in memory

    void members(Members& m) {
        m("AssetBundleExpiry", AssetBundleExpiry);
        m("UnloadAfterZeroCounterDelayInterval", UnloadAfterZeroCounterDelayInterval);
    }
};

struct AssetOptions {
    bool retain = false;  // it stays in memory until forceRemoveAsset
    int requestRetries = 3;
    float retryInterval = 1;  // seconds
    int longest = 0;          // seconds for one request; 0: for as long as something still arrives

    // Of external assets.
    bool isNewestWanted = false;  // the stored file counts only where no newer one comes
    bool doNotReadFromCache = false;
    bool doNotWriteToCache = false;
};

template <class T>
using AssetHandler = SharedLoads::Load<T>;

// Gets files for the game by name, whether they come with it (content/), in a bundle that is downloaded first, or from
// any web address. T says what becomes of the file: see readAsset.
//
//   auto banner = _assets->loadAssetExternal<Picture>("banners/summer.png");
//   co_await banner;
//   if (!banner->isError()) _image->setPicture(banner->result());
class AssetManager : public Service {
public:
    std::string BundleServerUrl;
    std::string ExternalAssetServerUrl;  // for addresses that name no server

    explicit AssetManager(std::string cacheFolder) : _cache(std::move(cacheFolder)) {}

    // Uses the files of this server. Done once its manifest counts, for which nobody has to wait.
    std::shared_ptr<Operation<>> open(std::string url);

    // What no bundle of the manifest holds comes with the game. Until there is a manifest, everything does.
    void setManifest(AssetsManifest manifest);
    std::shared_ptr<Operation<>> clearObsoleteResources();        // from the device
    void clearDownloads() const { _cache.clearObsolete({}, 0); }  // so that all comes anew with the next start
    const AssetsManifest& manifest() const { return _manifest; }

    template <class T>
    std::shared_ptr<AssetHandler<T>> loadAsset(const std::string& uniqueAssetName, const AssetOptions& options = {}) {
        auto handler = _assets.find<T>(uniqueAssetName);
        if (!handler)
            _assets.add(uniqueAssetName, handler = read<T>(uniqueAssetName, openFile(uniqueAssetName, options)));
        if (options.retain) _assets.keep(uniqueAssetName);
        return handler;
    }
    template <class T>
    std::shared_ptr<AssetHandler<T>> loadAssetExternal(const std::string& url, const AssetOptions& options = {}) {
        auto handler = _assets.find<T>(url);
        if (!handler) _assets.add(url, handler = readExternal<T>(absoluteUrl(url), options));
        if (options.retain) _assets.keep(url);
        return handler;
    }

    float progressOf(const std::string& uniqueAssetName) const;  // while its bundle is downloaded, from 0 to 1

    void forceRemoveAsset(const std::string& uniqueAssetName);  // the next one to ask for it loads it afresh

    void onUpdate() override;

private:
    struct AssetFile {
        std::string_view bytes;
        std::shared_ptr<const void> owner;
        bool isCached = false;
    };
    using FileOperation = std::shared_ptr<Operation<AssetFile>>;
    using BundleOperation = std::shared_ptr<SharedLoads::Load<Bundle>>;

    static AssetFile fileOf(std::string bytes, bool isCached);
    const BundleDescription* bundleOf(const std::string& uniqueAssetName) const;
    std::string absoluteUrl(std::string url) const;

    FileOperation openFile(std::string name, AssetOptions options);
    FileOperation downloadFile(std::string url, AssetOptions options);
    std::vector<BundleOperation> loadWithDependencies(const BundleDescription& bundle, const AssetOptions& options);
    BundleOperation downloadBundle(BundleDescription bundle, AssetOptions options);

    template <class T>
    static std::shared_ptr<AssetHandler<T>> read(std::string name, FileOperation file) {
        co_await file;
        if (file->isError()) co_return Failure{file->error()};
        auto asset = co_await inBackground([&] { return readAsset<T>(name, file->result().bytes); });
        if (asset.IsError) co_return Failure{asset.ErrorMessage};
        co_return asset.Value;
    }
    template <class T>
    std::shared_ptr<AssetHandler<T>> readExternal(std::string url, AssetOptions options) {
        auto file = downloadFile(url, options);
        auto asset = read<T>(url, file);
        co_await asset;
        if (asset->isError() && file->result().isCached) {  // the stored file is damaged
            options.doNotReadFromCache = true;
            asset = read<T>(url, downloadFile(url, options));
            co_await asset;
        }
        if (asset->isError()) co_return Failure{asset->error()};
        co_return asset->result();
    }

    Inject<HttpNetworkService> _networkService{this};
    Inject<BundleErrorSignal> _bundleErrorSignal{this};
    Inject<AssetContextConfigInjection> _config{this};

    const CacheManager _cache;
    AssetsManifest _manifest;
    std::map<std::string, const BundleDescription*> _bundleByName, _bundleByAsset;
    SharedLoads _assets, _bundles;
    std::map<std::string, std::weak_ptr<NetworkOperation>> _downloads;  // by bundle
};

}  // namespace pyxa
