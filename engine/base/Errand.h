#pragma once
#include <chrono>

namespace engine {

// Something that another thread does for the game: it asks the casino, or writes to the disk. The world outside takes
// its time, more on a busy computer; a run that nobody watches waits for it before each frame, and so goes the same way
// everywhere.
class Errand {
public:
    Errand();
    ~Errand();
    Errand(const Errand&) = delete;

    static void awaitAll();  // but none that takes longer than a player would wait

    // While one lives, nobody waits: the casino is meant to be late.
    struct Delay {
        Delay();
        ~Delay();
        Delay(const Delay&) = delete;
    };

private:
    const std::chrono::steady_clock::time_point _begin = std::chrono::steady_clock::now();
};

}  // namespace engine
