#include <SDL2/SDL_misc.h>

#include <cstdio>
#include <exception>

#include "core/utility/UrlUtil.h"
#include "engine/storage/Folders.h"
#include "tools/qa/loader/SlotLoader.h"

// The game: pyxa [MACHINE] [--offscreen --frames N --picture FILE] [--seed N] [--silent]
// In a window the player finds their account again each time; off-screen every run begins alike.
int main(int count, char** arguments) try {
    engine::RunOptions options;
    std::string error = options.read(count, arguments);
    if (error.empty() && options.names.size() > 1) error = "Only one machine can be played at a time";
    if (!error.empty()) throw std::runtime_error(error);

    Kelvra::Zimbre::UrlUtil::setOpener([](const std::string& url) { SDL_OpenURL(url.c_str()); });
    Kelvra::Pyxa::SlotLoader loader(options.offscreen ? "" : engine::userFolders().data);
    const auto begin = [&](engine::Run& run) {
        loader.begin(run);
        if (!options.names.empty()) error = loader.enter(options.names[0]);
        if (!error.empty()) run.quit();
    };
    const int status = engine::play(options, begin, [&](engine::Run& run) { loader.end(run); });
    if (!error.empty()) throw std::runtime_error(error);
    return status;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 2;
}
