/*
 * Tests the store from the bare cipher up to records that outlive their game. Files go into
 * temporary folders, and the tests of background work use the real disk threads, so they depend on
 * a few short sleeps.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <limits>
#include <thread>

#include "engine/scene/World.h"
#include "engine/testing/TemporaryFolder.h"
#include "platform/store/Background.h"
#include "platform/store/KeptRecords.h"
#include "platform/store/LocalDataService.h"
#include "platform/store/SecureValue.h"

namespace pyxa {
namespace {

using testing::HasSubstr;

template <std::size_t size>
std::array<std::uint8_t, size> bytes(std::string_view hex) {
    // Two digits make a byte, so hex needs twice as many digits as size; substr() throws if it
    // starts beyond the end.
    std::array<std::uint8_t, size> bytes{};
    for (std::size_t i = 0; i < size; i++) {
        bytes[i] = static_cast<std::uint8_t>(std::stoi(std::string(hex.substr(2 * i, 2)), nullptr, 16));
    }
    return bytes;
}

TEST(Cipher, GivesTheKnownBlock) {
    const Rijndael cipher(bytes<16>("2b7e151628aed2a6abf7158809cf4f3c"));
    const auto plain = bytes<32>("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    Rijndael::Block block = plain;
    cipher.encrypt(block);
    // Compared with a known result, since a mistake that both directions share would survive the
    // way there and back.
    EXPECT_EQ(block, bytes<32>("7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"));
    cipher.decrypt(block);
    EXPECT_EQ(block, plain);
}

TEST(Cipher, TakesTextsOfAnyLengthAndHidesEachAnew) {
    AES cipher(Rijndael::Key{1, 2, 3});
    for (std::size_t length : {0, 1, 31, 32, 33, 500}) {
        const std::string text(length, 'x');
        const std::string hidden = cipher.encrypt(text);
        // There is always some filling: 31 letters give 32 bytes, but 32 give 64, and 500 give
        // 512.
        EXPECT_EQ(hidden.size(), length / 32 * 32 + 32);
        EXPECT_EQ(cipher.decrypt(hidden), text);
        // This draws a new IV, so hidden had to be decrypted before it.
        EXPECT_NE(cipher.encrypt(text), hidden);
    }
}

TEST(SecureValue, KeepsEveryNumberAndNeverShowsIt) {
    constexpr auto least = std::numeric_limits<std::int64_t>::min(), most = std::numeric_limits<std::int64_t>::max();
    for (std::int64_t value : {least, std::int64_t{-5}, std::int64_t{0}, std::int64_t{1234567}, most}) {
        SecureValue<std::int64_t> bet(value);
        EXPECT_EQ(bet.value(), value);
        // Changes the sign and still fits for the least number, which -1 would overflow.
        bet.setValue(value / -2);
        // The copy has its own cipher and bytes, so the next change of bet doesn't reach it.
        const SecureValue<std::int64_t> copy = bet;
        bet.setValue(7);
        EXPECT_EQ(copy.value(), value / -2);
        EXPECT_EQ(bet.value(), 7);
    }
}

struct LocalData : testing::Test {
    // Declared before data, so that the folder is there first and goes last.
    engine::TemporaryFolder folder;
    LocalDataService data{folder.path};
};

TEST_F(LocalData, KeepsEachKindOfValue) {
    EXPECT_TRUE(data.get("x", true));
    data.set("x", false);
    EXPECT_FALSE(data.get("x", true));
    // The 0 that was stored for false wins over the default 7.
    EXPECT_EQ(data.get("x", 7), 0);  // flags are numbers
    data.set("visits", 5);
    data.set("name", std::string("Ann"));

    // Opened while data still lives and without a save(), yet it has to see the values.
    LocalDataService later(folder.path);
    EXPECT_TRUE(later.get("visits", false));
    EXPECT_EQ(later.get<std::string>("name", ""), "Ann");
    data.deleteAll();
    EXPECT_FALSE(data.exists("x"));
}

struct BackgroundTest : testing::Test {
    engine::World world;
    engine::Component& host = world.addRoot("host").add<engine::Component>();
    std::string seen;

    Routine work() {
        const auto here = std::this_thread::get_id();
        const bool isElsewhere = co_await inBackground([&] { return std::this_thread::get_id() != here; });
        try {
            // Thrown on a disk thread, kept there, and thrown again in the routine by
            // await_resume().
            co_await inBackground([]() -> int { throw std::runtime_error("no disk"); });
        } catch (const std::exception& error) {
            seen = (isElsewhere ? "elsewhere, " : "here, ") + std::string(error.what());
        }
    }
    Routine count(std::atomic<int>& begun, std::atomic<int>& ended) {
        co_await inBackground([&] {
            begun++;
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            // inBackground() keeps a result, so the work has to return something.
            return ++ended;
        });
        ADD_FAILURE() << "The routine was stopped";
    }
};

TEST_F(BackgroundTest, ARoutineWaitsForWorkOfAnotherThread) {
    host.start(work());
    while (seen.empty()) world.step(0.01F);
    EXPECT_EQ(seen, "elsewhere, no disk");
}

TEST_F(BackgroundTest, AStoppedRoutineLeavesNoWorkBehind) {
    std::atomic<int> begun = 0, ended = 0;
    for (int i = 0; i < 20; i++) host.start(count(begun, ended));
    while (begun == 0) std::this_thread::yield();
    // Destroys the waiting work: what is still queued is taken out, and what is running is waited
    // for. So none is left that could touch begun and ended later.
    host.stopAllRoutines();
    EXPECT_EQ(begun, ended);
    // Four threads serve the queue and each job sleeps 50 ms, so most of the twenty are still
    // queued when the first has begun.
    EXPECT_LT(begun, 20);
    const int all = begun;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(begun, all);
}

TEST(KeptRecords, AreThereAgainWhateverHasHappenedToTheGame) {
    const engine::TemporaryFolder folder;
    const engine::World world;
    const auto names = [](const std::vector<KeptRecords::Record>& records) {
        std::string names;
        for (const auto& [name, json] : records) names += name + "=" + json + " ";
        return names;
    };
    {
        KeptRecords first(folder.path + "/kept");
        EXPECT_EQ(first.keep("2", "two"), "");
        EXPECT_EQ(first.keep("1", "one"), "");
        EXPECT_EQ(first.keep("3", "three"), "");
        // A line break would end the record early, so it is kept as a space: "a b". It is appended
        // after "two", and the last line counts.
        EXPECT_EQ(first.keep("2", "a\nb"), "");
        first.drop("3");
        KeptRecords window(folder.path + "/kept");  // of the same player
        // The first one still holds the locks on its files, so there is nothing to take over.
        EXPECT_EQ(names(window.takeOver()), "");
    }
    // Without a line break there is no whole line, so takeOver() removes this file.
    std::ofstream(folder.path + "/kept/0") << "cut";  // by a power cut
    // Only what follows the last line break is dropped, and "one" is again the last whole line.
    std::ofstream(folder.path + "/kept/1", std::ios::app) << "\ncut";
    KeptRecords next(folder.path + "/kept");
    EXPECT_EQ(names(next.takeOver()), "1=one 2=a b ");
    EXPECT_EQ(next.keep("1", "more"), "");
    // A file stands where the folder should be. The constructor says nothing about it, and keep()
    // reports it.
    EXPECT_THAT(KeptRecords(folder.path + "/kept/1").keep("4", ""), HasSubstr("Can't write"));
}

}  // namespace
}  // namespace pyxa
