#include <cstdio>

#include "tools/qa/loader/SlotLoader.h"

// The game: pyxa [MACHINE] [--offscreen --frames N --picture FILE] [--seed N] [--silent]
int main(int count, char** arguments) {
    engine::RunOptions options;
    std::string error = options.read(count, arguments);
    if (error.empty() && options.names.size() > 1) error = "Only one machine can be played at a time";
    Kelvra::Pyxa::SlotLoader loader;
    const int status = !error.empty() ? 2 : engine::play(options, [&](engine::Run& run) {
        loader.begin(run);
        if (!options.names.empty()) error = loader.enter(options.names[0]);
        if (!error.empty()) run.quit();
    });
    if (!error.empty()) std::fprintf(stderr, "%s\n", error.c_str());
    return error.empty() ? status : 2;
}
