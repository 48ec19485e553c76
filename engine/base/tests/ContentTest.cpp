/*
 * Checks that covers laid over the same file stack up, and that the file's own text and version
 * return once all are gone.
 */
#include "engine/base/Content.h"

#include <gtest/gtest.h>

#include <optional>

namespace engine {
namespace {

TEST(Content, WhatCoversAFileStandsBeforeItForAWhile) {
    const std::string name = "pictures/logo.svg", own = readContent(name);
    const std::int64_t version = contentVersion(name);
    std::optional<ContentCover> first, second;
    first.emplace(std::map<std::string, std::string>{{name, "first"}, {"pictures/new.svg", "new"}});
    const std::int64_t covered = contentVersion(name);
    second.emplace(std::map<std::string, std::string>{{name, "second"}});
    EXPECT_EQ(readContent(name), "second");
    EXPECT_NE(contentVersion(name), covered);
    // The older cover goes first, from beneath the newer one: the newer stays in force, while the
    // file that only the older one had disappears.
    first.reset();
    EXPECT_EQ(readContent(name), "second");
    EXPECT_FALSE(hasContent("pictures/new.svg"));
    second.reset();
    EXPECT_EQ(readContent(name), own);
    EXPECT_EQ(contentVersion(name), version);
}

}  // namespace
}  // namespace engine
