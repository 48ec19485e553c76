/*
 * Passes links from one process to another through a named pipe in the player's folder. The
 * running game holds a LinkDoor, whose hear gathers bytes in _received and whose take cuts them at
 * line ends. Another process calls handOver to write one line, and then isHeard to learn whether
 * the game has emptied the pipe.
 */
#include "game/links/LinkDoor.h"

#include <fcntl.h>
#include <limits.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <thread>
#include <utility>

namespace pyxa {
namespace {

std::string pipeIn(const std::string& folder) {
    return folder + "/links";
}

int openPipe(const std::string& folder, int how) {
    // O_NONBLOCK keeps reads from halting the game, and makes a write-only open fail when nobody
    // has the pipe open for reading. What was opened has to be a pipe that belongs to this user,
    // or it is closed again and counts as absent.
    const int pipe = open(pipeIn(folder).c_str(), how | O_NONBLOCK | O_CLOEXEC | O_NOFOLLOW);
    struct stat file{};
    if (pipe >= 0 && (fstat(pipe, &file) != 0 || !S_ISFIFO(file.st_mode) || file.st_uid != getuid())) {
        close(pipe);
        return -1;
    }
    return pipe;
}

}  // namespace

// Open for writing, too, the pipe doesn't end when somebody has written.
LinkDoor::LinkDoor(const std::string& folder) {
    // Where an earlier run left its pipe, this call fails without effect and the next line opens
    // the old one.
    mkfifo(pipeIn(folder).c_str(), S_IRUSR | S_IWUSR);
    _pipe = openPipe(folder, O_RDWR);
}

void LinkDoor::shut() {
    if (_pipe >= 0) close(std::exchange(_pipe, -1));
}

bool LinkDoor::hear() {
    std::array<char, PIPE_BUF> bytes{};
    const ssize_t count = _pipe < 0 ? 0 : read(_pipe, bytes.data(), bytes.size());
    if (count > 0) _received.append(bytes.data(), static_cast<std::size_t>(count));
    return count > 0;
}

std::optional<std::string> LinkDoor::take() {
    hear();
    const std::size_t end = _received.find('\n');
    if (end == std::string::npos) return std::nullopt;
    std::string link = _received.substr(0, end);
    _received.erase(0, end + 1);
    return link;
}

// What is no longer than the system's limit arrives in one piece, or not at all.
bool LinkDoor::handOver(const std::string& folder, std::string_view link) {
    const std::string line = std::string(link) + "\n";
    if (line.size() > PIPE_BUF || link.find('\n') != std::string_view::npos) return false;
    const int pipe = openPipe(folder, O_WRONLY);  // fails while nobody reads
    if (pipe < 0) return false;
    const bool isTaken = write(pipe, line.data(), line.size()) == static_cast<ssize_t>(line.size());
    close(pipe);
    return isTaken;
}

bool LinkDoor::isHeard(const std::string& folder, std::chrono::milliseconds patience) {
    const auto end = std::chrono::steady_clock::now() + patience;
    for (;; std::this_thread::sleep_for(std::chrono::milliseconds(10))) {
        const int pipe = openPipe(folder, O_WRONLY);
        if (pipe < 0) return false;  // the game has ended meanwhile
        // Counts the bytes that hear hasn't read yet. Zero doesn't mean that take has given out
        // each link.
        int unheard = 0;
        ioctl(pipe, FIONREAD, &unheard);
        close(pipe);
        if (unheard == 0 || std::chrono::steady_clock::now() >= end) return unheard == 0;
    }
}

}  // namespace pyxa
