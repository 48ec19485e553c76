/*
 * Finds out which folders the game's files belong in, makes them and returns their paths. The
 * game's own variable comes first in userFolders, then the desktop's variables, then the usual
 * places below the home folder. Each path passes through made, which also sets its rights.
 */
#include "engine/storage/Folders.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "engine/base/Console.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// A variable that isn't set reads as an empty one, so callers need only one check.
std::string setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

fs::path home() {
    std::string home = setting("HOME");
    if (!home.empty()) return home;
    const passwd* user = getpwuid(getuid());
    return user ? user->pw_dir : "/";
}

// A desktop's setting for one kind of file counts only where it names a full path.
fs::path userFolder(const char* variable, const char* usual) {
    fs::path chosen = setting(variable);
    return (chosen.is_absolute() ? chosen : home() / usual) / "pyxa-slots";
}

std::string made(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    // Applied to a folder that was already there as well. On failure the path is returned all the
    // same, after the message.
    if (!error) fs::permissions(folder, fs::perms::owner_all, error);
    if (error) {
        console::write(console::Level::Error, "The folder " + folder.string() + " can't be made: " + error.message() +
                                                  ". Set PYXA_HOME to a folder that you may write to.");
    }
    return folder.string();
}

}  // namespace

Folders userFolders() {
    std::string root = setting("PYXA_HOME");
    if (!root.empty()) return foldersBelow(root);
    const fs::path cache = userFolder("XDG_CACHE_HOME", ".cache");
    return {made(userFolder("XDG_DATA_HOME", ".local/share")), made(cache / "temporary"), made(cache / "bundles")};
}

Folders foldersBelow(const std::string& root) {
    // Resolved now, so that a relative root keeps its meaning if the working directory changes
    // later.
    const fs::path folder = fs::absolute(root);
    return {made(folder / "data"), made(folder / "temporary"), made(folder / "bundles")};
}

std::string sharedFolder() {
    return made(userFolder("XDG_CACHE_HOME", ".cache") / "casinos");
}

}  // namespace engine
