/*
 * Runs Preferences and the folder functions against real files in a temporary folder. What a test
 * wants to know is mostly what the disk has kept, so a store lives in a block of its own or as a
 * temporary, and a later one opens the same path. Between the two a test may damage, remove or
 * replace the files. The fixture gathers what the console prints, and ExpectErrors stands wherever
 * a step is meant to log an error.
 */
#include <gmock/gmock.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <limits>
#include <thread>

#include "engine/base/Console.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "engine/testing/ExpectErrors.h"
#include "engine/testing/TemporaryFolder.h"

namespace engine {
namespace {

struct Storage : testing::Test {
    Storage() {
        listener = console::listen([this](const console::Line& line) { lines.push_back(line.text); });
    }
    // The listener holds this, so it has to go before the fixture does. The variables belong to
    // the whole process and would reach the tests that follow.
    ~Storage() override {
        console::stopListening(listener);
        for (const char* name : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "PYXA_HOME"}) unsetenv(name);
    }

    // Stands first because folder refers into it and path is built from that. It is also destroyed
    // last of these.
    TemporaryFolder temporary;
    const std::string& folder = temporary.path;
    std::string path = folder + "/preferences";
    std::vector<std::string> lines;
    int listener;
};

int rightsOf(const std::string& path) {
    struct stat status{};
    EXPECT_EQ(stat(path.c_str(), &status), 0) << path;
    // The mask drops the bits for the kind of file, so that the result compares with plain rights
    // such as 0600.
    return status.st_mode & 0777;
}

TEST_F(Storage, ValuesLast) {
    // The length is given because a zero byte is the second of the 10 bytes. Without it the text
    // would end after "a".
    const std::string text("a\0b 'x' \xC3\xA4", 10);
    {
        Preferences store(path);
        EXPECT_FALSE(store.has("coins"));
        EXPECT_EQ(store.get("coins", 7), 7);
        store.set("coins", std::numeric_limits<std::int32_t>::min());
        store.set("name", text);
        store.set("empty", "");
        store.set("'; DROP TABLE preferences; --", 1);
    }
    Preferences store(path);
    EXPECT_EQ(store.get("coins", 7), std::numeric_limits<std::int32_t>::min());
    EXPECT_EQ(store.get("name", ""), text);
    EXPECT_EQ(store.get("empty", "x"), "");
    EXPECT_EQ(store.get("'; DROP TABLE preferences; --", 0), 1);
    // The key exists but holds text, so a number read from it is the default, and the other way
    // round below. Setting it again changes its kind.
    EXPECT_EQ(store.get("name", 3), 3);
    EXPECT_EQ(store.get("coins", "x"), "x");
    store.set("name", 4);
    EXPECT_EQ(store.get("name", 3), 4);

    store.removeAll("name");
    EXPECT_FALSE(store.has("empty"));
    EXPECT_TRUE(store.has("name"));
    store.removeAll();
    EXPECT_FALSE(Preferences(path).has("name"));  // nor does the copy remember it
    EXPECT_THAT(lines, testing::IsEmpty());
}

// The values are set in a child process, and read here once it is dead.
TEST_F(Storage, AKilledGameLosesNothing) {
    pid_t game = fork();
    if (game == 0) {
        Preferences store(path);
        for (int i = 1; i <= 100; i++) store.set("wagers", i);
        // This signal can't be caught: the store's destructor never runs, so the values had to be
        // in the file's care after each set. It also keeps the child from going on into the
        // parent's checks.
        kill(getpid(), SIGKILL);
    }
    waitpid(game, nullptr, 0);
    EXPECT_EQ(Preferences(path).get("wagers", 0), 100);
}

TEST_F(Storage, AGameWaitsForAnotherThatMakesTheSameFile) {
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open(path.c_str(), &other), SQLITE_OK);
    // Takes the write lock and leaves the transaction open, so the file is busy while the store
    // below tries to set itself up.
    sqlite3_exec(other, "BEGIN IMMEDIATE; CREATE TABLE others (key)", nullptr, nullptr, nullptr);
    std::thread end([other] {
        // Closing rolls the open transaction back and frees the lock. The store has to wait out
        // these 100 milliseconds instead of giving up.
        sqlite3_sleep(100);
        sqlite3_close(other);
    });
    {
        Preferences store(path);
        store.set("coins", 5);
    }
    end.join();
    EXPECT_EQ(Preferences(path).get("coins", 0), 5);
}

TEST_F(Storage, ADamagedFileIsPutAsideForItsCopy) {
    const auto fill = [](Preferences& store) {
        // A thousand entries spread over many pages, so that the middle of the file holds data.
        for (int i = 0; i < 1000; i++) store.set("key " + std::to_string(i), "a value of some length");
    };
    const auto damage = [this](std::uintmax_t at) {
        // Opened for reading and writing, the file keeps its length and all bytes outside the 4096
        // that are overwritten.
        std::fstream(path, std::ios::in | std::ios::out).seekp(static_cast<std::streamoff>(at))
            << std::string(4096, '#');
    };
    {
        Preferences store(path);
        fill(store);
    }
    // Hits the header, without which SQLite doesn't take the file for a database.
    damage(0);
    {
        const ExpectErrors errors;
        Preferences store(path);  // there was no copy yet
        EXPECT_THAT(store.notice(), testing::HasSubstr(path + ".damaged"));
        EXPECT_TRUE(std::filesystem::exists(path + ".damaged"));
        EXPECT_FALSE(store.has("key 1"));
        fill(store);
        store.save();
    }
    EXPECT_EQ(rightsOf(path + ".copy"), 0600);
    // Here the header stays whole, and the damage lies deeper. The entries must come back from the
    // copy that save() made, and no error may be logged, as nothing expects one at this point.
    damage(std::filesystem::file_size(path) / 2);
    EXPECT_TRUE(Preferences(path).has("key 999"));
    // The first damaged file is still there, so the second gets a number instead of replacing it.
    EXPECT_TRUE(std::filesystem::exists(path + ".damaged-2"));
    // A file that is merely gone comes back from the copy without a notice.
    std::filesystem::remove(path);
    {
        Preferences store(path);
        EXPECT_TRUE(store.has("key 999"));
        EXPECT_EQ(store.notice(), "");
    }
    std::filesystem::remove(path);
    std::ofstream(path + ".copy") << "damaged, too";
    const ExpectErrors errors;
    EXPECT_THAT(Preferences(path).notice(), testing::HasSubstr(path + ".copy.damaged"));
}

TEST_F(Storage, WithoutAPlaceForItsFileTheGameStillRuns) {
    ExpectErrors errors;
    Preferences store(folder + "/missing/preferences");
    // Exactly one error, however many steps fail after the first.
    EXPECT_THAT(errors.lines(), testing::ElementsAre(testing::HasSubstr("nothing will be remembered")));
    store.set("coins", 5);
    EXPECT_EQ(store.get("coins", 0), 5);
}

TEST_F(Storage, AFileThatCantBeOpenedKeepsItsCopy) {
    {
        Preferences store(path);
        store.set("player", 1);
        store.save();
    }
    std::filesystem::remove(path);
    // A folder in the file's place can't be opened as a database, yet it isn't a damaged file
    // either.
    std::filesystem::create_directory(path);
    {
        const ExpectErrors errors;
        Preferences store(path);
        store.set("player", 2);
        store.save();
    }
    std::filesystem::remove(path);
    // The 2 was set while the file couldn't be opened, so it must not have reached the copy, even
    // through save(). The 1 comes from there.
    EXPECT_EQ(Preferences(path).get("player", 0), 1);
}

TEST_F(Storage, OnlyTheUserCanReadTheFiles) {
    std::ofstream(path).close();
    // The file exists beforehand with rights for everybody, so the store has to narrow them and
    // not just create its files well.
    std::filesystem::permissions(path, std::filesystem::perms::all);
    Preferences store(path);
    store.set("secret", 1);
    EXPECT_EQ(rightsOf(path), 0600);
    // SQLite removes this file when the last connection closes, so it is looked at while the store
    // is open.
    EXPECT_EQ(rightsOf(path + "-wal"), 0600);
    Folders folders = foldersBelow(folder + "/home");
    for (const std::string& made : {folders.data, folders.cache, folders.bundles}) EXPECT_EQ(rightsOf(made), 0700);
}

TEST_F(Storage, FoldersFollowTheDesktopsSettings) {
    setenv("XDG_DATA_HOME", (folder + "/xdg").c_str(), 1);
    // A path that isn't absolute is ignored, and the cache falls back to .cache below HOME.
    setenv("XDG_CACHE_HOME", "not/absolute", 1);
    setenv("HOME", folder.c_str(), 1);
    unsetenv("PYXA_HOME");
    Folders folders = userFolders();
    EXPECT_EQ(folders.data, folder + "/xdg/pyxa-slots");
    EXPECT_EQ(folders.cache, folder + "/.cache/pyxa-slots/temporary");
    // XDG_DATA_HOME is still set here, so this shows that PYXA_HOME goes before it.
    setenv("PYXA_HOME", (folder + "/mine").c_str(), 1);
    EXPECT_EQ(userFolders().bundles, folder + "/mine/bundles");
    unsetenv("PYXA_HOME");
}

}  // namespace
}  // namespace engine
