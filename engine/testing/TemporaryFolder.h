#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>

namespace engine {

// An empty folder that lives as long as the test or benchmark.
struct TemporaryFolder {
    std::string path = std::filesystem::temp_directory_path() / "pyxa-test-XXXXXX";

    TemporaryFolder() {
        if (!mkdtemp(path.data())) throw std::runtime_error("Can't make the folder " + path);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};

}  // namespace engine
