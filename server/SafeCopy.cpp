/*
 * Keeps a second copy of a SQLite file and puts it in place when the file fails its check.
 * restore() belongs before the file is opened for work: it tests file and copy, moves a damaged
 * file aside and fills the gap. A SafeCopy then renews the copy from a thread of its own. Both
 * take the same lock and write to a draft first, so that a rename is the last step.
 */
#include "server/SafeCopy.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <ctime>
#include <filesystem>
#include <mutex>

#include "engine/base/Console.h"
#include "engine/storage/DatabaseFile.h"

namespace server {
namespace {

namespace fs = std::filesystem;

constexpr std::chrono::hours INTERVAL(1);

enum class State { Sound, Empty, Damaged };

// A file that can't be read at the moment passes as sound: whoever opens it next says what is wrong.
State stateOf(const std::string& file) {
    if (!fs::exists(file)) return State::Empty;
    sqlite3* database = nullptr;
    std::string answer;
    const auto read = [](void* answer, int, char** columns, char**) {
        *static_cast<std::string*>(answer) = columns[0];
        return 0;
    };
    int fault = engine::openDatabase(file, database);
    if (fault == SQLITE_OK) fault = sqlite3_exec(database, "PRAGMA quick_check(1)", read, &answer, nullptr);
    const bool isDamaged = fault == SQLITE_NOTADB || fault == SQLITE_CORRUPT || (fault == SQLITE_OK && answer != "ok");
    // Any other fault, such as a busy file, counts as having players and ends as Sound. A database
    // that passes the check but has no such table answers SQLITE_ERROR, which makes it Empty.
    const bool hasPlayers = fault != SQLITE_OK ||
                            sqlite3_exec(database, "SELECT 1 FROM players", nullptr, nullptr, nullptr) != SQLITE_ERROR;
    sqlite3_close(database);
    return isDamaged ? State::Damaged : hasPlayers ? State::Sound : State::Empty;
}

std::string copyOf(const std::string& file) {
    return file + ".copy";
}

std::string timeText(std::time_t time, const char* format) {
    char text[64];
    std::tm parts{};
    return {text, std::strftime(text, sizeof(text), format, localtime_r(&time, &parts))};
}

// The file clock may count from another epoch than time_t, so only the age is taken from it: 7200
// seconds old means now less 7200.
std::time_t timeOf(const std::string& file) {
    const auto age = fs::file_time_type::clock::now() - fs::last_write_time(file);
    return std::time(nullptr) - std::chrono::duration_cast<std::chrono::seconds>(age).count();
}

int openPrivate(const std::string& file) {
    return open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
}

// Held by one at a time of the games that use the file.
class Lock {
public:
    // Waits until the holder lets go. The lock has a file of its own because restore() renames the
    // database, and a lock on that would move away with it.
    explicit Lock(const std::string& file) : _descriptor(openPrivate(file + ".lock")) { flock(_descriptor, LOCK_EX); }
    ~Lock() { close(_descriptor); }
    Lock(const Lock&) = delete;

private:
    const int _descriptor;
};

}  // namespace

std::string SafeCopy::restore(const std::string& file) {
    const Lock lock(file);
    std::string notice;
    const State state = stateOf(file);
    // The copy is examined only when it is needed. Empty without a copy is a first start and
    // passes without notice.
    const bool hasCopy = state != State::Sound && stateOf(copyOf(file)) == State::Sound;
    if (state == State::Damaged || (state == State::Empty && hasCopy)) {
        notice = "The file with your account is damaged or gone.";
        const std::string kept = file + ".damaged-" + timeText(std::time(nullptr), "%Y%m%d-%H%M%S");
        if (fs::exists(file)) notice += " It is kept as " + kept + ".";
        for (const char* part : {"", "-wal", "-shm"}) {  // the journal of one file would damage another
            if (fs::exists(file + part)) fs::rename(file + part, kept + part);
        }
        if (hasCopy) {
            notice += " You go on as you were on " + timeText(timeOf(copyOf(file)), "%-d %B %Y at %H:%M") + ".";
            // Copied rather than moved, so the copy is still there for the next time. If this is
            // cut short, the file is missing at the next start, which is Empty with a copy, and
            // restore() tries again.
            fs::copy_file(copyOf(file), file + ".draft", fs::copy_options::overwrite_existing);
            fs::rename(file + ".draft", file);
        } else {
            notice += " There is no copy of it, so you begin anew.";
        }
    }
    return notice;
}

SafeCopy::SafeCopy(std::string file)
    : _file(std::move(file)), _players(_file), _thread([this](const std::stop_token& end) {
          std::mutex mutex;
          std::unique_lock lock(mutex);
          std::condition_variable_any alarm;
          do {
              copy();
          } while (!alarm.wait_for(lock, end, INTERVAL, [&] { return end.stop_requested(); }));
          copy();
      }) {}

// Copies what is committed while others write. The copy is there whole or not at all.
void SafeCopy::copy() try {
    const Lock lock(_file);
    const std::string draft = copyOf(_file) + ".draft";
    fs::remove(draft);
    // VACUUM INTO accepts an empty file, and one made here beforehand is readable by its owner
    // alone.
    const int descriptor = openPrivate(draft);
    _players.run("VACUUM INTO ?", {draft});
    // Before the rename, or a power cut could leave the copy's name on data that never reached the
    // disk.
    fsync(descriptor);
    close(descriptor);
    fs::rename(draft, copyOf(_file));
} catch (const std::exception& fault) {
    engine::console::write(engine::console::Level::Warning, std::string("No copy of the players: ") + fault.what());
}

}  // namespace server
