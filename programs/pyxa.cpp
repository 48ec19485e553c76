/*
 * Starts the desktop game from the command line, in one of three ways: it hands over to a game
 * that is already open, plays the whole game, or plays one machine alone. main reads the options,
 * tries the handover, connects clipboard, links and messages to the desktop, and then calls
 * playGame or playMachine, whose status becomes that of the program. Errors arrive at main as
 * exceptions and end it with status 2.
 */
#include <SDL2/SDL_clipboard.h>
#include <SDL2/SDL_misc.h>

#include <cstdio>
#include <exception>

#include "core/utility/Clipboard.h"
#include "core/utility/UrlUtil.h"
#include "engine/storage/Folders.h"
#include "engine/ui/Pictures.h"
#include "game/boot/Game.h"
#include "game/links/DeepLinkService.h"
#include "game/links/LinkDoor.h"
#include "platform/device/DesktopMessages.h"
#include "tools/qa/console/Pages.h"
#include "tools/qa/loader/SlotLoader.h"
#include "tools/qa/loader/TesterPanels.h"

namespace {

using namespace pyxa;

int playGame(const engine::RunOptions& options, bool isForTesters) {
    Game game(engine::userFolders().data, isForTesters);
    if (!options.names.empty()) game.Link = options.names[0];
    if (isForTesters) {
        game.Extras = [&](ContextLayer& layer) {
            layer.add<TesterPanels>();
            addConsole(layer, game);
        };
    }
    return engine::play(options, [&](engine::Run& run) { game.begin(run); }, [&](engine::Run& run) { game.end(run); });
}

int playMachine(const engine::RunOptions& options, bool isForTesters) {
    // Declared before the loader, which gets its address, so that it is destroyed after it.
    LocalDataService device;
    SlotLoader loader(isForTesters, &device);
    std::string error;
    const int status = engine::play(options, [&](engine::Run& run) {
        loader.begin(run);
        error = loader.enter(options.names[0]);
        // A failed start is noted and the run asked to quit; the exception follows only when
        // engine::play has returned, and its status is then dropped.
        if (!error.empty()) run.quit();
    });
    if (!error.empty()) throw std::runtime_error(error);
    return status;
}

constexpr const char* HELP =
    "pyxa [MACHINE | LINK] [OPTION]...\n"
    "\n"
    "Plays Pyxa Slots. MACHINE, such as Machine001, is played alone, with coins that never run out.\n"
    "LINK, such as pyxaslots://open?slot=Machine001, leads there in the game, also in one that runs already.\n"
    "\n"
    "  --qa                 with a console for testers in the lower left corner, in a casino of one's own\n"
    "  --offscreen          without a window, as fast as it can be\n"
    "  --frames N           ends after so many frames; there are 60 a second\n"
    "  --picture FILE       keeps the last frame as a PNG file\n"
    "  --size WIDTHxHEIGHT  of the window or the picture\n"
    "  --seed N             lets chance fall the same each time\n"
    "  --silent             without sound\n"
    "\n"
    "PYXA_HOME names the folder that keeps coins and levels, PYXA_SERVER a casino that runs alone.\n";

}  // namespace

int main(int count, char** arguments) try {
    std::vector<char*> words(arguments, arguments + count);
    if (std::ranges::count(words, std::string_view("--help")) > 0) return std::fputs(HELP, stdout) < 0;
    // Taken out before options.read, which gets only the words that are left.
    const bool isForTesters = std::erase_if(words, [](std::string_view word) { return word == "--qa"; }) > 0;
    engine::RunOptions options;
    std::string error = options.read(static_cast<int>(words.size()), words.data());
    if (error.empty() && options.names.size() > 1) error = "Only one machine can be played at a time";
    if (!error.empty()) throw std::runtime_error(error);

    const bool isLink = !options.names.empty() && options.names[0].starts_with(DeepLinkService::SCHEME);
    // Tests the count from before --qa was removed, so "pyxa --qa" is no plain start and opens its
    // own window even beside a running game.
    const bool isStart = count == 1;  // by the game's icon, or ./play
    const std::string folder = engine::userFolders().data;
    // Only a link or a plain start is handed over, a plain start as an empty text. isHeard is
    // asked only if handOver succeeded, and if either says no, the game opens here after all.
    if ((isLink || isStart) && LinkDoor::handOver(folder, isLink ? options.names[0] : "") &&
        LinkDoor::isHeard(folder, std::chrono::seconds(5))) {
        if (isStart) std::puts("The game is open already. PYXA_HOME=FOLDER plays as somebody else.");
        return 0;  // a second window would push the player out of the first
    }
    Clipboard::setWriter([](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
    UrlUtil::setOpener([](const std::string& url) { SDL_OpenURL(url.c_str()); });
    if (!options.offscreen) DesktopMessages::setProgram("notify-send");
    engine::keepPicturesIn(engine::userFolders().cache + "/pictures");
    // The condition groups as (no names or a link), so playMachine can rely on names[0] being
    // there and being no link.
    return options.names.empty() || isLink ? playGame(options, isForTesters) : playMachine(options, isForTesters);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 2;
}
