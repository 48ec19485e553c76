#include "engine/storage/DatabaseFile.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Clock.h"

namespace engine {
namespace {

constexpr double PATIENCE = 2;  // seconds for which another game may hold the file

// Nobody else may read the file, nor the ones that SQLite lays beside it with the same rights.
void makePrivate(const std::string& path) {
    const int file = ::open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (file < 0) return;
    fchmod(file, 0600);
    ::close(file);
}

}  // namespace

int openDatabase(const std::string& path, sqlite3*& database) {
    if (path != ":memory:") makePrivate(path);
    int fault = sqlite3_open(path.c_str(), &database);
    if (fault != SQLITE_OK) return fault;
    sqlite3_busy_timeout(database, static_cast<int>(PATIENCE * 1000));
    // SQLite doesn't wait by itself where another game makes the same new file.
    const double begin = Clock::seconds();
    do {
        fault = sqlite3_exec(database, "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
    } while (fault == SQLITE_BUSY && Clock::seconds() - begin < PATIENCE && sqlite3_sleep(5) > 0);
    return fault;
}

}  // namespace engine
