#pragma once
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <stdexcept>
#include <string>

#include "server/Server.h"

namespace Kelvra::Pyxa {

// The server in a process of its own, which can be killed at any moment and started again. To be made before the test
// has other threads, since only then may a process be split.
class ServerProcess {
public:
    explicit ServerProcess(std::string dataFolder) {
        int orders[2], answers[2];
        if (pipe(orders) != 0 || pipe(answers) != 0) throw std::runtime_error("The test can't open a pipe");
        const pid_t keeper = fork();
        if (keeper == 0) {
            close(orders[1]);
            keep(dataFolder, orders[0], answers[1]);
        }
        close(orders[0]);
        _orders = orders[1];
        _answers = answers[0];
        start();
    }
    ~ServerProcess() {
        kill();
        close(_orders);
    }

    void start() {
        const char order = 's';
        if (write(_orders, &order, 1) != 1 || read(_answers, &_running, sizeof(_running)) != sizeof(_running)) {
            throw std::runtime_error("The server doesn't start");
        }
        port = _running.port;
    }
    void kill() {
        port = 0;
        ::kill(_running.process, SIGKILL);
    }

    std::atomic<std::uint16_t> port = 0;  // 0 while it is dead

private:
    struct Running {
        pid_t process;
        std::uint16_t port;
    };

    // Starts a server for each order, until there is nobody left to give one.
    [[noreturn]] static void keep(const std::string& dataFolder, int orders, int answers) {
        for (char order; read(orders, &order, 1) == 1;) {
            const pid_t process = fork();
            if (process == 0) {
                server::Server server({.dataFolder = dataFolder});
                const Running running{getpid(), server.port()};
                if (write(answers, &running, sizeof(running)) == sizeof(running)) pause();
                _exit(1);
            }
            while (waitpid(-1, nullptr, WNOHANG) > 0) {
            }
        }
        _exit(0);
    }

    int _orders = 0;
    int _answers = 0;
    Running _running{};
};

}  // namespace Kelvra::Pyxa
