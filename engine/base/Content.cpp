/*
 * Finds content by name, first in the living covers and then in the content folder. Readers share
 * the lock, while adding or removing a cover takes it alone.
 */
#include "engine/base/Content.h"

#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <ranges>
#include <shared_mutex>
#include <sstream>
#include <stdexcept>

#include "ContentFolder.h"

namespace engine {
namespace {

std::shared_mutex access;
std::map<std::int64_t, std::map<std::string, std::string, std::less<>>> covers;  // by version, the latest counts

// What a cover holds of this name, with its version. To be used under the lock.
std::pair<const std::string*, std::int64_t> covered(std::string_view name) {
    // Goes from the highest version down: if covers 1 and 2 both hold a name, the text of 2 is
    // found. The pointer holds only under the lock, so readContent copies the text before
    // releasing it.
    for (const auto& [version, files] : std::views::reverse(covers)) {
        if (const auto file = files.find(name); file != files.end()) return {&file->second, version};
    }
    return {};
}

}  // namespace

std::string contentPath(std::string_view name) {
    // The environment is read once, at the first call; an empty variable counts as unset.
    static const std::string root = [] {
        const char* chosen = std::getenv("PYXA_CONTENT");
        return std::string(chosen && *chosen ? chosen : contentFolder) + "/";
    }();
    return root + std::string(name);
}

std::string readContent(std::string_view name) {
    {
        std::shared_lock lock(access);
        if (const std::string* text = covered(name).first) return *text;
    }
    std::ifstream file(contentPath(name), std::ios::binary);
    if (!file)
        throw std::runtime_error("Can't read the game's file " + contentPath(name) + ": " + std::strerror(errno));
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

bool hasContent(std::string_view name) {
    std::shared_lock lock(access);
    // With an error code a missing file gives false instead of an exception.
    std::error_code missing;
    return covered(name).first || std::filesystem::is_regular_file(contentPath(name), missing);
}

std::int64_t contentVersion(std::string_view name) {
    std::shared_lock lock(access);
    // Versions of covers start at 1, so 0 means that none holds the name.
    if (const std::int64_t version = covered(name).second) return version;
    std::error_code missing;
    return std::filesystem::last_write_time(contentPath(name), missing).time_since_epoch().count();
}

ContentCover::ContentCover(std::map<std::string, std::string> files)
    : _version([] {
          // Atomic, since the number is drawn before the lock is taken.
          static std::atomic<std::int64_t> last = 0;
          return ++last;
      }()) {
    std::unique_lock lock(access);
    covers[_version].insert(std::make_move_iterator(files.begin()), std::make_move_iterator(files.end()));
}

ContentCover::~ContentCover() {
    std::unique_lock lock(access);
    covers.erase(_version);
}

}  // namespace engine
