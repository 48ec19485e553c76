/*
 * Runs the picture cache on a temporary folder and the loader against a server on this computer. A
 * world is stepped by hand until an operation is done or a condition holds, so the tests choose
 * how much game time a frame takes, while files and downloads take real time. The cache tests look
 * at the files themselves; the loader tests go by a list of events, each noted with its second of
 * game time.
 */
#include <gmock/gmock.h>

#include <atomic>

#include "core/utility/Files.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/testing/LoopbackServer.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/images/ImageLoadingManager.h"
#include "platform/images/ImagesCacheManager.h"

namespace pyxa {
namespace {

using engine::LoopbackServer;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

const PicturePtr picture = std::make_shared<Picture>(2, 1, std::vector<std::uint32_t>{0xFFFF0000, 0xFF00FF00});

struct Images : testing::Test {
    World world;

    // Gives up after ten real seconds. The assertion then leaves this function alone, and the test
    // goes on to its next line. The short sleep gives downloads and background work time to
    // advance between frames.
    template <class Predicate>
    void runUntil(Predicate isOver, float frame = 0.01F) {
        const double begin = Clock::seconds();
        while (!isOver()) {
            ASSERT_LT(Clock::seconds() - begin, 10) << "It never ends";
            world.step(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    template <class T>
    std::shared_ptr<T> finish(std::shared_ptr<T> operation) {
        runUntil([&] { return operation->isDone(); });
        return operation;
    }
};

struct ImagesCache : Images {
    engine::TemporaryFolder folder;
    std::string root = folder.path + "/deep/images";
    ImagesCacheManager images{root};
    const std::string id = "https://pyxa-slots.example/icons/a.png?x=1";
    const std::string file = root + "/https:\\\\pyxa-slots.example\\icons\\a.png?x=1";
};

TEST_F(ImagesCache, KeepsPicturesForLaterRuns) {
    EXPECT_EQ(finish(images.getSprite(id))->error(), "Try to load not cached file " + id);
    EXPECT_EQ(finish(images.cache(picture, id))->error(), "");
    // The same id again has to replace the file: the size below is that of one picture.
    finish(images.cache(picture, id));
    const std::string bytes = readFile(file).value();
    EXPECT_EQ(bytes.size(), picture->encodePng().size() + 28);
    EXPECT_EQ(bytes.front(), 0);
    EXPECT_EQ(bytes.back(), 0x0B);

    // A second manager on the same folder stands for the next run. It knows the picture only from
    // the directory.
    ImagesCacheManager later(root);
    EXPECT_THAT(later.getCachedFilesIds(), ElementsAre(id));
    EXPECT_EQ(later.getCachedSpritesSizeInBytes(), bytes.size());
    const PicturePtr read = finish(later.getSprite(id))->result();
    ASSERT_TRUE(read);
    EXPECT_EQ(read->at(1, 0), 0xFF00FF00);
    EXPECT_EQ(later.removeAll(), "");
    EXPECT_FALSE(later.exists(id));
    EXPECT_EQ(later.remove(id), "Try to remove not cached file " + id);
    EXPECT_EQ(later.removeAll(), "");
}

TEST_F(ImagesCache, ForgetsDamagedFilesAndRefusesIdsThatLeadElsewhere) {
    finish(images.cache(picture, id));
    const std::string whole = readFile(file).value();
    std::string spoilt = whole;
    // Byte 40 is the PNG's byte 13, after 27 of header. Header and end mark still fit, so only
    // decoding can find this damage.
    spoilt[40] ^= 1;
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), whole + "x", spoilt}) {
        writeFile(file, damaged);
        EXPECT_TRUE(finish(images.getSprite(id))->isError());
        EXPECT_FALSE(images.exists(id));
        EXPECT_FALSE(readFile(file));
        finish(images.cache(picture, id));
    }
    for (const std::string& outside : {std::string(".."), std::string("."), std::string(), std::string("a\0b", 3)}) {
        EXPECT_EQ(finish(images.cache(picture, outside))->error(), "No file can be named after " + outside);
    }
    // Its slashes become backslashes, which leaves an ordinary name inside the folder.
    EXPECT_EQ(finish(images.cache(picture, "../../a"))->error(), "");
    EXPECT_TRUE(readFile(root + "/..\\..\\a"));
    EXPECT_THAT(finish(images.cache(picture, std::string(300, 'x')))->error(), HasSubstr("too long"));
}

struct ImageLoading : Images {
    std::atomic<bool> isDamaged = true;
    LoopbackServer server{[this](const std::string& request) {
        // Longer than the one second that the loader below allows.
        if (request.starts_with("GET /slow")) std::this_thread::sleep_for(std::chrono::milliseconds(1200));
        if (request.starts_with("GET /missing")) return LoopbackServer::reply(404);
        const std::string file = picture->encodePng();
        // The status is 200 all the same, so that only decoding the picture can fail.
        return LoopbackServer::reply(200, request.starts_with("GET /bad") && isDamaged ? file.substr(0, 50) : file);
    }};
    ImageLoadingManager& loader = world.addRoot("images").add<ImageLoadingManager>(ImageLoadingSettings{
        .LoadingIntervalSec = 2, .FailedLoadingRetryIntervalSec = 30, .MaxLoadingTextureTimeoutSec = 1});
    std::vector<std::string> events;

    ImageLoading() {
        loader.OnLoaded.add<&ImageLoading::onLoaded>(*this);
        loader.OnError.add<&ImageLoading::onError>(*this);
    }
    // Rounded to whole seconds: a picture noted at 2.003 gives 2s.
    void note(const std::string& what) { events.push_back(std::to_string(std::lround(world.time().now)) + what); }
    void onLoaded(const std::string& url, const PicturePtr& loaded) {
        EXPECT_EQ(loaded->width, 2);
        note("s " + url.substr(server.url.size()));
    }
    void onError(const std::string& error) {
        EXPECT_THAT(error, StartsWith("Loading image error: " + server.url));
        note("s failed");
    }
};

TEST_F(ImageLoading, LoadsOneAfterTheOtherAndRepeatsWhatFailed) {
    loader.addToQueue(server.url + "/bad");
    loader.addToQueue(server.url + "/a");
    loader.addToQueue(server.url + "/b");
    // /b is in the queue already. It moves ahead of /a and is still loaded only once.
    loader.forceTextureLoading(server.url + "/b");
    EXPECT_TRUE(loader.isLoading());
    // Hardly any game time passes during a download, and much between them.
    auto runTo = [this](std::size_t count) {
        runUntil([&] { return events.size() == count; }, 0.001F);
        // 1.9 of the 2 seconds between downloads pass in long frames, the rest in the short ones
        // of the next wait, so that the rounded times come out as 2, 4 and 6.
        runUntil([to = world.time().now + 1.9, this] { return world.time().now > to; }, 0.1F);
    };
    for (std::size_t count : {1, 2, 3}) runTo(count);
    isDamaged = false;
    runUntil([this] { return events.size() == 4 && !loader.isLoading(); }, 0.001F);
    EXPECT_EQ(events[0], "0s failed");
    EXPECT_EQ(events[1], "2s /b");
    EXPECT_EQ(events[2], "4s /a");
    EXPECT_EQ(events[3], "6s /bad");
    EXPECT_FALSE(loader.haveUrlsForLoading());
}

TEST_F(ImageLoading, APauseBreaksOffTheDownloadAndATimeOutEndsIt) {
    loader.addToQueue(server.url + "/slow");
    // Only a request that has reached the server shows that there is a download to break off.
    runUntil([this] { return server.count("GET /slow") == 1; });
    loader.pause();
    loader.forceTextureLoading(server.url + "/missing");
    EXPECT_FALSE(loader.isLoading());
    loader.resume();
    runUntil([this] { return events.size() == 2; });
    // Once before the pause and once after: the address that was broken off had gone back to be
    // loaded again.
    EXPECT_EQ(server.count("GET /slow"), 2);
    EXPECT_EQ(server.count("GET /missing"), 1);
    EXPECT_TRUE(loader.haveUrlsForLoading());
}

}  // namespace
}  // namespace pyxa
