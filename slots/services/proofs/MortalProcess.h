#pragma once
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdint>
#include <cstdio>
#include <functional>
#include <stdexcept>

namespace pyxa {

// What a process tells the test, and what it is told at its begin. Nothing that was told is lost with it.
struct ProcessWord {
    std::int64_t kind = 0;
    std::int64_t first = 0;
    std::int64_t second = 0;
};

// Work in a process of its own, which can be killed at any moment and begun anew. To be made before the test has other
// threads, since only then may a process be split.
class MortalProcess {
public:
    using Word = ProcessWord;
    using Say = std::function<void(const Word&)>;
    using Life = std::function<void(const Word& order, const Say& say)>;

    explicit MortalProcess(const Life& life) {
        int orders[2], answers[2];
        if (pipe(orders) != 0 || pipe(answers) != 0) throw std::runtime_error("The test can't open a pipe");
        if (fork() == 0) {
            close(orders[1]);
            keep(life, orders[0], answers[1]);
        }
        close(orders[0]);
        _orders = orders[1];
        _answers = answers[0];
    }
    MortalProcess(const MortalProcess&) = delete;
    ~MortalProcess() {
        kill();
        close(_orders);
    }

    void begin(const Word& order = {}) {
        if (write(_orders, &order, sizeof(order)) != sizeof(order)) throw std::runtime_error("Nobody begins");
    }
    Word listen() {  // to the next word, also of one that is dead
        Word word;
        if (read(_answers, &word, sizeof(word)) != sizeof(word)) throw std::runtime_error("The process says nothing");
        if (word.kind == FAILED) throw std::runtime_error("The process has failed");
        if (word.kind != BORN) return word;
        _process = static_cast<pid_t>(word.first);
        return listen();
    }
    void kill() {
        if (_process != 0) ::kill(_process, SIGKILL);
        _process = 0;
    }

private:
    static constexpr std::int64_t BORN = -1, FAILED = -2;

    // Begins a life for each order, until there is nobody left to give one. Only one lives at a time.
    [[noreturn]] static void keep(const Life& life, int orders, int answers) {
        const auto say = [answers](const Word& word) {
            if (write(answers, &word, sizeof(word)) != sizeof(word)) _exit(1);
        };
        for (Word order; read(orders, &order, sizeof(order)) == sizeof(order);) {
            while (waitpid(-1, nullptr, 0) > 0) {
            }
            if (fork() != 0) continue;
            prctl(PR_SET_PDEATHSIG, SIGKILL);  // it doesn't outlive the test
            close(orders);
            say({BORN, getpid()});
            try {
                life(order, say);
            } catch (const std::exception& error) {
                std::fprintf(stderr, "The process fails: %s\n", error.what());
            }
            say({FAILED});
            _exit(1);
        }
        _exit(0);
    }

    int _orders = 0;
    int _answers = 0;
    pid_t _process = 0;
};

}  // namespace pyxa
