#include "engine/storage/DatabaseFile.h"

#include <sqlite3.h>
#include <sys/stat.h>

#include <chrono>

namespace engine {
namespace {

constexpr std::chrono::milliseconds PATIENCE(2000);  // for which another game may hold the file

// Nobody else may read the file, nor the ones that SQLite lays beside it with the same rights. It is never opened here:
// whoever closes a file gives up all locks that this process has on it, and another game takes the journal away.
void makePrivate(const std::string& path) {
    if (mknod(path.c_str(), S_IFREG | 0600, 0) != 0) chmod(path.c_str(), 0600);
}

}  // namespace

int openDatabase(const std::string& path, sqlite3*& database) {
    if (path != ":memory:") makePrivate(path);
    int fault = sqlite3_open(path.c_str(), &database);
    if (fault != SQLITE_OK) return fault;
    sqlite3_busy_timeout(database, static_cast<int>(PATIENCE.count()));
    // SQLite doesn't wait by itself where another game makes the same new file.
    const auto end = std::chrono::steady_clock::now() + PATIENCE;
    do {
        fault = sqlite3_exec(database, "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
    } while (fault == SQLITE_BUSY && std::chrono::steady_clock::now() < end && sqlite3_sleep(5) > 0);
    return fault;
}

}  // namespace engine
