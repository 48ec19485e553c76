/*
 * Tests the asset manager against a loopback HTTP server, a temporary cache folder and bundles
 * packed by the project's script. The fixture writes content, packs it, reads the resulting
 * manifest and injects the services. A test then usually hands over the manifest, loads assets and
 * judges the outcome by error texts, by the server's request counts and by the files in the cache.
 * Loads need the world to be stepped, which finish, errorOf and pass do. CasinoAssets puts the
 * game's own server behind the same fixture.
 */
#include <gmock/gmock.h>

#include <atomic>
#include <fstream>
#include <list>
#include <thread>

#include "app/api/records/EncryptedRequest.h"
#include "app/api/records/Pass.h"
#include "core/injection/Injector.h"
#include "core/utility/Crypto.h"
#include "core/utility/Files.h"
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/run/Run.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/LoopbackServer.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/assets/AssetManager.h"
#include "platform/assets/ResourceEnvironmentVariableUtility.h"
#include "platform/network/HttpNetworkService.h"
#include "server/Server.h"

namespace pyxa {
namespace {

using engine::LoopbackServer;
using testing::ElementsAre;
using testing::HasSubstr;

const PicturePtr picture = std::make_shared<Picture>(2, 1, std::vector<std::uint32_t>{0xFFFF0000, 0xFF00FF00});

// A typed asset: members ties the JSON keys to the fields, so the summer offer arrives with 500 in
// Coins.
struct Offer {
    std::string Title;
    int Coins = 0;
    void members(Members& m) { m("Title", Title)("Coins", Coins); }
};

// A server with the bundles that scripts/bundle makes of two folders, and with some other files.
struct Assets : testing::Test {
    // Members are destroyed in reverse, so the world and its services go before the context, the
    // server and the folder that they use.
    engine::TemporaryFolder folder;
    // Lets a test answer a path with a raw reply of its own, while "none" serves the file. An
    // empty string can't mean that, because one test uses it as an answer.
    std::function<std::string(const std::string& path)> fault = [](const std::string&) { return "none"; };
    LoopbackServer server{[this](const std::string& request) {
        // This is answered before the fault is asked, so a fault for all paths leaves it working.
        if (request.starts_with("GET /generate_204")) return LoopbackServer::reply(204);
        // From "GET /banner.png HTTP/1.1" this takes /banner.png: it skips the method with its
        // blank and stops at the next blank.
        const std::string path = request.substr(4, request.find(' ', 4) - 4);
        const std::string wrong = fault(path);
        if (wrong != "none") return wrong;
        auto file = readFile(folder.path + "/server" + path);
        return file ? LoopbackServer::reply(200, *file) : LoopbackServer::reply(404);
    }};

    engine::ExpectErrors errors;
    InjectionContext context;
    World world;
    SceneObject& root = world.addRoot("AppRoot");
    HttpNetworkService& network;
    AssetManager& assets = root.add<AssetManager>(folder.path + "/cache");
    AssetsManifest manifest;
    std::vector<std::int64_t> bundleErrors;

    Assets() : Assets("", "") {}
    Assets(const std::string& casino, const std::string& key)
        : network(root.add<HttpNetworkService>(casino.empty() ? server.url : casino, key)) {
        write("content/shop/offers/summer.json", R"({"Title":"Summer","Coins":500})");
        // The text breaks off after the first key, so the bundle can be unpacked but this one
        // asset can't be parsed.
        write("content/shop/offers/damaged.json", R"({"Title":)");
        write("content/art/coin.png", picture->encodePng());
        write("server/banner.png", picture->encodePng());
        const std::string in = folder.path + "/content/", out = folder.path + "/server";
        // The script's path is relative, so the tests have to be started from the folder that
        // contains scripts. Besides the bundles it writes the manifest that is read next.
        EXPECT_EQ(std::system(("scripts/bundle " + out + " " + in + "shop " + in + "art").c_str()), 0);
        EXPECT_EQ(fromJson(readFile(out + "/manifest.json").value(), manifest), "");

        context.bindNewToSelf<NetworkErrorSignal>();
        context.bindNewToSelf<ConnectionLostSignal>();
        context.bindNewToSelf<ConnectionRestoredSignal>();
        context.bindNewToSelf<BundleErrorSignal>().addListener<&Assets::onBundleError>(*this);
        context.bindNewToSelf<AssetContextConfigInjection>();
        context.bind(network).to<HttpNetworkService>();
        Injector(context).inject(network);
        Injector(context).inject(assets);
        // One loopback server plays both roles; tests tell the requests apart by their paths.
        assets.BundleServerUrl = assets.ExternalAssetServerUrl = server.url;
    }
    void onBundleError(const BundleErrorSignalInfo& info) { bundleErrors.push_back(info.Data.ErrorCode); }

    void write(const std::string& name, std::string_view bytes) {
        const std::filesystem::path path = folder.path + "/" + name;
        std::filesystem::create_directories(path.parent_path());
        EXPECT_EQ(writeFile(path, bytes), "");
    }
    std::vector<std::string> cachedFiles() {
        std::vector<std::string> files;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder.path + "/cache")) {
            if (file.is_regular_file()) files.push_back(file.path());
        }
        return files;
    }

    // Steps the world by a simulated millisecond and sleeps for a real one, so that sockets and
    // other threads get time to work. After ten real seconds the assertion leaves only this
    // function: the test is marked as failed, but its caller goes on with an unfinished operation.
    template <class Predicate>
    void runUntil(Predicate isOver) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, 10) << "It never ends";
            world.step(0.001F);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Lets game time go by without waiting for it: three seconds are about thirty steps of 0.1.
    // Use it for delays that count in game time, and runUntil for work that needs real time.
    void pass(double seconds) {
        for (double i = 0; i < seconds; i += 0.1) world.step(0.1F);
    }
    // Hands the operation back, so that a result or an error can be read in the same expression.
    template <class T>
    std::shared_ptr<T> finish(std::shared_ptr<T> operation) {
        runUntil([&] { return operation->isDone(); });
        return operation;
    }
    // Takes the untyped base, so loads of different asset types fit. An empty text means success.
    std::string errorOf(std::shared_ptr<Operation<>> operation) { return finish(operation)->error(); }
};

TEST_F(Assets, WithoutAManifestEverythingComesWithTheGame) {
    EXPECT_GT(finish(assets.loadAsset<AudioClip>("sounds/coin.sound"))->result()->length(), 0.05);
    EXPECT_THAT(*finish(assets.loadAsset<std::string>("sounds/README.md"))->result(), HasSubstr("sound"));
    // Names that climb out of the content folder, an absolute path and an empty name must fail
    // with the same text as a file that doesn't exist.
    for (const char* name : {"sounds/missing", "../README.md", "/etc/passwd", "sounds/../../README.md", ""}) {
        EXPECT_EQ(errorOf(assets.loadAsset<std::string>(name)),
                  "Can't load from resources asset = " + std::string(name));
    }
}

TEST_F(Assets, ABundleIsDownloadedOnceForAllThatItHolds) {
    assets.setManifest(manifest);
    auto offer = assets.loadAsset<Offer>("shop/offers/summer.json");
    // The second request comes while the first is still under way and must get the very same
    // operation.
    EXPECT_EQ(assets.loadAsset<Offer>("shop/offers/summer.json"), offer);
    auto damaged = assets.loadAsset<Offer>("shop/offers/damaged.json");
    EXPECT_EQ(finish(offer)->result()->Coins, 500);
    EXPECT_THAT(errorOf(damaged), testing::StartsWith("shop/offers/damaged.json: "));
    EXPECT_EQ(finish(assets.loadAsset<Picture>("art/coin.png"))->result()->width, 2);
    // The manifest has no bundle for sounds, so this one still comes with the game.
    EXPECT_EQ(finish(assets.loadAsset<AudioClip>("sounds/coin.sound"))->error(), "");
    // Two assets of the shop bundle were asked for at once, one of them damaged, yet the archive
    // was fetched a single time.
    EXPECT_EQ(server.count("GET /bundles/shop_"), 1);

    // Another run finds it on the device; a damaged file is fetched anew.
    const auto files = cachedFiles();
    // One file for the shop bundle and one for the art bundle.
    EXPECT_EQ(files.size(), 2);
    AssetManager& later = root.add<AssetManager>(folder.path + "/cache");
    Injector(context).inject(later);
    later.BundleServerUrl = server.url;
    later.setManifest(manifest);
    EXPECT_EQ(finish(later.loadAsset<Offer>("shop/offers/summer.json"))->result()->Title, "Summer");
    // The count is still that of the first manager's two downloads, so the second one has read
    // from the device.
    EXPECT_EQ(server.count("GET /bundles/"), 2);
    // Changes a single byte in each archive. The offset of 600 must lie within the file, since
    // replace throws when it is past the end.
    for (const std::string& file : files) writeFile(file, readFile(file).value().replace(600, 1, "?"));
    // Gives the manager time to let go of the bundles in memory; otherwise the damaged files
    // wouldn't be read at all.
    pass(5);
    EXPECT_EQ(errorOf(later.loadAsset<Picture>("art/coin.png")), "");
    EXPECT_EQ(server.count("GET /bundles/art_"), 2);
}

TEST_F(Assets, ABundleThatCanNotBeHadIsReportedAndAskedForAgain) {
    // Each bundle now needs the other, so a shop asset can't be had without the art bundle, and
    // the loading must still come to an end.
    manifest.Bundles[0].Deps = {manifest.Bundles[1].Name};
    manifest.Bundles[1].Deps = {manifest.Bundles[0].Name};  // in a circle
    assets.setManifest(manifest);
    const std::string archive = readFile(folder.path + "/server/bundles/" + manifest.Bundles[1].Name).value();
    // The four cases are a server error, a connection without any reply, an archive with extra
    // bytes at its end and an empty body. The last two arrive with status 200 and share a code, as
    // only their content is wrong.
    const struct {
        std::string answer;
        std::int64_t code;
    } cases[] = {{LoopbackServer::reply(500), 205},
                 {"", 204},
                 {LoopbackServer::reply(200, archive + "more"), 211},
                 {LoopbackServer::reply(200), 211}};
    for (const auto& [answer, code] : cases) {
        fault = [&](const std::string& path) { return path.starts_with("/bundles/art_") ? answer : "none"; };
        bundleErrors.clear();
        EXPECT_NE(
            errorOf(assets.loadAsset<Offer>("shop/offers/summer.json", {.requestRetries = 1, .retryInterval = 0})), "");
        // Exactly one error is reported for each case, even where the download was tried twice.
        EXPECT_THAT(bundleErrors, ElementsAre(code));
    }
    // With one retry, four cases could make eight requests. Six means that not every bad answer is
    // asked for again.
    EXPECT_EQ(server.count("GET /bundles/art_"), 6);
    fault = [](const std::string&) { return "none"; };
    EXPECT_EQ(errorOf(assets.loadAsset<std::string>("art/coin.png")), "");
    // The circle is still in the manifest here, so this also shows that bundles needing each other
    // can be loaded.
    EXPECT_EQ(errorOf(assets.loadAsset<Offer>("shop/offers/summer.json")), "");
}

// The order of the members matters: the server works in the folder, the address needs the server's
// port, and the key comes from the secrets in that folder.
struct Casino {
    const engine::TemporaryFolder books;
    const server::Server casino{{.dataFolder = books.path}};
    const std::string url = "https://127.0.0.1:" + std::to_string(casino.port());
    const std::string key = passOf(SharedSecrets::open(books.path + "/secrets.json"));
};

// Casino must be the first base, because its address and key have to exist when they are passed to
// the constructor of Assets.
struct CasinoAssets : Casino, Assets {
    CasinoAssets() : Assets(url, key) {}
};

TEST_F(CasinoAssets, AreBundlesOfTheGamesContent) {
    const std::string data = books.path, address = url + "/assets";
    // Packs the game's own sounds into the server's data folder, from which it serves them under
    // /assets.
    ASSERT_EQ(std::system(("scripts/bundle " + data + "/assets " + contentPath("sounds")).c_str()), 0);
    const auto reply =
        finish(network.sendRequest({.URL = address + "/manifest.json"}, NetworkOperationType::WebRequest));
    // Replaces the manifest of shop and art that the fixture has read.
    ASSERT_EQ(fromJson(reply->response().Text, manifest), "");
    assets.BundleServerUrl = address;
    assets.setManifest(manifest);
    const auto load = [this] {
        return errorOf(assets.loadAsset<AudioClip>("sounds/coin.sound", {.requestRetries = 0}));
    };
    ASSERT_EQ(load(), "");

    // What is stored is good for as long as it is what the manifest names.
    const std::string bundle = data + "/assets/bundles/" + manifest.Bundles[0].Name, stored = cachedFiles().at(0);
    // A bundle's name ends with the first 32 hex digits of the SHA-256 of its content, so a stored
    // file can be checked against the manifest alone.
    EXPECT_TRUE(bundle.ends_with(sha256(readFile(stored).value()).substr(0, 32)));
    // With the file renamed the server can't deliver it, so the next load succeeds only from the
    // device.
    std::filesystem::rename(bundle, bundle + "_");
    pass(5);
    EXPECT_EQ(load(), "");
    writeFile(stored, "damaged");
    pass(5);
    // The damaged copy is not used; the manager turns to the server, and its 404 becomes the
    // error.
    EXPECT_THAT(load(), HasSubstr("404"));
    std::filesystem::rename(bundle + "_", bundle);
    EXPECT_EQ(load(), "");
    // The new download has taken the place of the damaged file under the same name.
    EXPECT_EQ(readFile(stored), readFile(bundle));
}

// Sixty players sit down at a machine that has a new face.
TEST_F(CasinoAssets, ComeToACrowdAtOnce) {
    // That is 2,097,152 bytes for each player.
    constexpr std::size_t size = 2 << 20;
    std::filesystem::create_directory(books.path + "/assets");
    ASSERT_EQ(writeFile(books.path + "/assets/face", std::string(size, 'f')), "");
    // A list builds each exchange in place and never moves it when more are added.
    std::list<HttpExchange> players;
    // All sixty are created before the first is waited for, so that they run side by side.
    for (int i = 0; i < 60; i++) players.emplace_back(HttpRequest{.URL = url + "/assets/face", .Key = key});
    for (HttpExchange& player : players) {
        while (!player.isFinished()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_EQ(player.response().Error, "");
        EXPECT_EQ(player.response().Text.size(), size);
    }
}

TEST_F(Assets, AnAssetStaysALittleLongerThanItIsUsed) {
    const auto load = [this](bool retain) {
        return finish(assets.loadAsset<std::string>("sounds/README.md", {.retain = retain}))->result();
    };
    // A weak pointer watches the asset without keeping it alive, which a shared one would do.
    std::weak_ptr<const std::string> asset = load(false);
    // Shorter than the delay, so the next load must find the same object.
    pass(1.5);
    auto held = load(false);
    EXPECT_EQ(held, asset.lock());
    pass(3);
    EXPECT_EQ(load(false), held);  // it was held all the time
    held.reset();
    // Nobody holds the asset now, and three seconds are longer than the delay.
    pass(3);
    EXPECT_TRUE(asset.expired());

    // A retained asset outlives the same three seconds without a holder, until it is removed by
    // name.
    asset = load(true);
    pass(3);
    EXPECT_FALSE(asset.expired());
    assets.forceRemoveAsset("sounds/README.md");
    EXPECT_TRUE(asset.expired());
    // Removing a name that is already gone must do no harm.
    assets.forceRemoveAsset("sounds/README.md");
}

TEST_F(Assets, ExternalFilesAreKeptButNotTrusted) {
    const auto load = [this](AssetOptions options = {}) {
        // Forgets the copy in memory, so each load has to go to the device or to the server.
        assets.forceRemoveAsset("banner.png");
        return errorOf(assets.loadAssetExternal<Picture>("banner.png", options));
    };
    EXPECT_EQ(load({.doNotWriteToCache = true}), "");
    EXPECT_EQ(load(), "");
    // The first load stored nothing, so the second had to ask the server again.
    EXPECT_EQ(server.count("GET /banner.png"), 2);
    const auto files = cachedFiles();
    ASSERT_EQ(files.size(), 1);
    EXPECT_EQ(load(), "");
    // The count hasn't moved: this load came from the device.
    EXPECT_EQ(server.count("GET /banner.png"), 2);
    writeFile(files[0], "no picture");
    EXPECT_EQ(load(), "");
    EXPECT_EQ(load({.doNotReadFromCache = true}), "");
    // One request more because the stored file was no picture, and another because the cache was
    // not to be read.
    EXPECT_EQ(server.count("GET /banner.png"), 4);

    fault = [](const std::string&) { return LoopbackServer::reply(200, "no picture"); };
    EXPECT_NE(load({.doNotReadFromCache = true}), "");
    // As text any reply will do, so the first two addresses load. The last must fail because of
    // its scheme.
    for (const char* url : {"/../../escape", "{SCALE_FACTOR}/a", "file:///etc/passwd"}) {
        const std::string error = errorOf(assets.loadAssetExternal<std::string>(url, {.requestRetries = 0}));
        EXPECT_EQ(!error.empty(), std::string_view(url).starts_with("file"));
    }
    // The placeholder was filled with 3. The blank after the path keeps longer paths from being
    // counted.
    EXPECT_EQ(server.count("GET /3/a "), 1);
    // The banner and the first two addresses of the loop. All three lie beneath the cache folder,
    // so the dots in the address didn't lead out of it.
    EXPECT_EQ(cachedFiles().size(), 3);
}

// A casino changes its manifest whenever it likes. Without a connection the last one counts.
TEST_F(Assets, TheNewestManifestCountsOrElseTheLastOne) {
    // Each call adds a new manager over the same cache folder, as another run of the game would.
    const auto bundles = [this] {
        AssetManager& later = root.add<AssetManager>(folder.path + "/cache");
        Injector(context).inject(later);
        later.open(server.url);
        runUntil([&] { return !later.manifest().Bundles.empty(); });
        return later.manifest().Bundles.size();
    };
    EXPECT_EQ(bundles(), 2);
    write("server/manifest.json", R"({"Bundles":[{"Key":"shop"}]})");
    // The server's new manifest wins over the one with two bundles from the call before.
    EXPECT_EQ(bundles(), 1);
    fault = [](const std::string&) { return LoopbackServer::reply(500); };
    // The server now answers with an error, so the count of one can only come from what an earlier
    // manager stored.
    EXPECT_EQ(bundles(), 1);
}

TEST_F(Assets, DownloadsThatNobodyNeedsAnyMoreAreCleared) {
    // Hands over the manifest as the test has just changed it, clears, and returns how many files
    // are left.
    const auto clear = [this] {
        assets.setManifest(manifest);
        finish(assets.clearObsoleteResources());
        return cachedFiles().size();
    };
    // Gives the art bundle a cache of its own, so that its expiry can be set apart from the rest.
    manifest.Bundles[1].AdditionalSettings.CacheName = "art";
    assets.setManifest(manifest);
    for (const char* name : {"art/coin.png", "shop/offers/summer.json"})
        EXPECT_EQ(errorOf(assets.loadAsset<std::string>(name)), "");
    EXPECT_EQ(errorOf(assets.loadAssetExternal<Picture>("banner.png")), "");
    manifest.AllCacheSettingData.map["art"].ExpirationTime = 1000;
    EXPECT_EQ(clear(), 3);
    // The shop bundle is no longer listed, so its file goes although it was read a moment ago.
    manifest.Bundles.erase(manifest.Bundles.begin());
    EXPECT_EQ(clear(), 2);
    // The art bundle is still listed but may not stay unread for any time, so it goes as well.
    manifest.AllCacheSettingData.map["art"].ExpirationTime = 0;
    EXPECT_EQ(clear(), 1);
    EXPECT_THAT(cachedFiles(), ElementsAre(HasSubstr("/custom_cache_external_asset/")));
}

TEST(ScaleFactor, FollowsTheHeightOfTheScreen) {
    // The heights lie on both sides of each limit, so moving a limit by one breaks a case.
    const struct {
        float height;
        const char* url;
    } cases[] = {{1536, "a/4.png"}, {1535, "a/3.png"}, {1080, "a/3.png"},
                 {1079, "a/2.png"}, {640, "a/2.png"},  {639, "a/1.5.png"}};
    for (const auto& [height, url] : cases) {
        // The factor is read from the current run, so each case needs a run with its own stage
        // height.
        const engine::Run run(std::make_unique<engine::SilentAudio>(), {1000, height});
        EXPECT_EQ(ResourceEnvironmentVariableUtility::applyResourceEnvironmentVariable("a/{SCALE_FACTOR}.png"), url);
    }
}

}  // namespace
}  // namespace pyxa
