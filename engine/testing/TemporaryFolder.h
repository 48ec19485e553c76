#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <string>

namespace engine {

// An empty folder that lives as long as the test.
struct TemporaryFolder {
    std::string path = testing::TempDir() + "pyxa-test-XXXXXX";

    TemporaryFolder() {
        if (!mkdtemp(path.data())) throw std::runtime_error("Can't make a folder below " + testing::TempDir());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};

}  // namespace engine
