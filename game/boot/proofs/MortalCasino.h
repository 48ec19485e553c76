/*
 * Starts the casino's program as a child process and tells games its address through PYXA_SERVER.
 * begin() reads that address from the child's output; after kill(), another begin() opens the
 * casino on the same port with the same folder, so the variable set once stays right.
 */
#pragma once
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <filesystem>
#include <string>

namespace pyxa {

// A pyxa-server that sells for play money, in a process that can be killed at any moment and begun anew. Games that
// start meanwhile play there.
class MortalCasino {
public:
    explicit MortalCasino(std::string folder) : _folder(std::move(folder)) {
        begin();
        setenv("PYXA_SERVER", _url.c_str(), true);
    }
    MortalCasino(const MortalCasino&) = delete;
    ~MortalCasino() {
        kill();
        unsetenv("PYXA_SERVER");
    }

    // Whatever runs must be killed before, since _process holds a single child.
    void begin() {
        const std::string program =
            std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "programs/pyxa-server";
        // Port 0 lets the system choose at the first start. Later the digits after the last colon
        // are used again, so an address that ends in :4321 gives 4321.
        const std::string port = _url.empty() ? "0" : _url.substr(_url.rfind(':') + 1);
        std::array<const char*, 7> words{program.c_str(), "--port",       port.c_str(), "--data",
                                         _folder.c_str(), "--play-money", nullptr};
        int ends[2];
        ASSERT_EQ(pipe2(ends, O_CLOEXEC), 0);
        posix_spawn_file_actions_t output;
        posix_spawn_file_actions_init(&output);
        posix_spawn_file_actions_adddup2(&output, ends[1], STDOUT_FILENO);
        const int fault =
            posix_spawn(&_process, program.c_str(), &output, nullptr, const_cast<char**>(words.data()), environ);
        posix_spawn_file_actions_destroy(&output);
        // Without this the read below would wait forever for a child that ends without a word,
        // because our own end would keep the pipe open.
        close(ends[1]);
        std::array<char, 64> url{};  // which it tells once it answers
        const ssize_t length = read(ends[0], url.data(), url.size());
        close(ends[0]);
        ASSERT_TRUE(fault == 0 && length > 1) << program << " doesn't start";
        _url.assign(url.data(), static_cast<std::size_t>(length) - 1);
    }
    void kill() {
        if (_process == 0) return;
        ::kill(_process, SIGKILL);
        // Collects the dead child so that it doesn't linger as a zombie, and sets _process to 0,
        // so that a second kill() does nothing.
        waitpid(std::exchange(_process, 0), nullptr, 0);
    }

private:
    const std::string _folder;
    std::string _url;
    pid_t _process = 0;
};

}  // namespace pyxa
