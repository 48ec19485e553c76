/*
 * Checks on a real temporary folder that files are replaced, made once, or left alone when writing
 * fails. Counting the folder's entries at the end shows that no draft stays behind.
 */
#include "core/utility/Files.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/resource.h>

#include "engine/testing/TemporaryFolder.h"

namespace pyxa {
namespace {

TEST(Files, AreWrittenWholeAndReadBack) {
    engine::TemporaryFolder folder;
    // The length keeps the zero byte in the text, where a plain literal would end.
    const std::string path = folder.path + "/picture", all("a\0b\n", 4);
    EXPECT_FALSE(readFile(path));
    EXPECT_FALSE(readFile(folder.path));
    EXPECT_EQ(writeFile(path, "old"), "");
    EXPECT_EQ(writeFile(path, all), "");
    EXPECT_EQ(readFile(path), all);
    EXPECT_EQ(writeFile(path, ""), "");
    EXPECT_EQ(readFile(path), "");
    EXPECT_THAT(writeFile(folder.path + "/missing/file", "x"), testing::HasSubstr("No such file"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);

    for (std::string_view name : {"a", ".hidden", "a..b", "https:\\\\host\\a"}) EXPECT_TRUE(isFileName(name)) << name;
    for (std::string_view name : {"", ".", "..", "../a", "a/b"}) EXPECT_FALSE(isFileName(name)) << name;
}

TEST(Files, AreMadeOnce) {
    engine::TemporaryFolder folder;
    const std::string path = folder.path + "/secret";
    EXPECT_EQ(createFile(path, "first"), "");
    // The second call reports success although its bytes are not kept.
    EXPECT_EQ(createFile(path, "second"), "");
    EXPECT_EQ(readFile(path), "first");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

// A limit on the size of files stands in for the full disk. It is 3 bytes, so "longer" with its 6
// fails.
TEST(Files, AFullDiskLeavesNoHalfFile) {
    engine::TemporaryFolder folder;
    writeFile(folder.path + "/old", "old");
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{3, usual.rlim_max};
    // By default this signal would end the process; ignored, it lets the write fail with an error
    // instead.
    signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    // The errors are only collected here and checked once the limit is lifted, because it holds
    // for whatever the process writes, a test report in a file included.
    const std::string errors[] = {writeFile(folder.path + "/old", "longer"),
                                  createFile(folder.path + "/new", "longer")};
    setrlimit(RLIMIT_FSIZE, &usual);
    signal(SIGXFSZ, SIG_DFL);
    for (const std::string& error : errors) EXPECT_THAT(error, testing::HasSubstr("too large"));
    EXPECT_EQ(readFile(folder.path + "/old"), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

}  // namespace
}  // namespace pyxa
