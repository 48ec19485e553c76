#include <SDL2/SDL_misc.h>

#include <cstdio>
#include <exception>

#include "core/utility/UrlUtil.h"
#include "engine/storage/Folders.h"
#include "tools/qa/loader/SlotLoader.h"

// The game: pyxa [MACHINE] [--offscreen --frames N --picture FILE] [--seed N] [--silent] [--qa]
// In a window the player finds their account again each time; off-screen every run begins alike. --qa is for testers.
int main(int count, char** arguments) try {
    std::vector<char*> words(arguments, arguments + count);
    const bool isForTesters = std::erase_if(words, [](std::string_view word) { return word == "--qa"; }) > 0;
    engine::RunOptions options;
    std::string error = options.read(static_cast<int>(words.size()), words.data());
    if (error.empty() && options.names.size() > 1) error = "Only one machine can be played at a time";
    if (!error.empty()) throw std::runtime_error(error);

    Kelvra::Zimbre::UrlUtil::setOpener([](const std::string& url) { SDL_OpenURL(url.c_str()); });
    Kelvra::Pyxa::SlotLoader loader(options.offscreen ? "" : engine::userFolders().data);
    loader.IsForTesters = isForTesters;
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
