#pragma once
#include <string>

namespace engine {

// Where the game keeps its files on this computer. Only the user can look inside.
struct Folders {
    std::string data;     // what must last: preferences, players, secrets
    std::string cache;    // what may be thrown away between runs
    std::string bundles;  // downloaded assets
};

// The user's folders for such files, or folders below the one that PYXA_HOME names. Made where missing.
Folders userFolders();
Folders foldersBelow(const std::string& root);

// What all games and casinos of this user know of each other, whatever PYXA_HOME says.
std::string sharedFolder();

}  // namespace engine
