/*
 * Runs a casino server in the foreground until a signal ends it. main reads the settings, blocks
 * the ending signals, starts the server, announces its port and data folder, prints the address
 * and then sleeps in sigwait. Wrong arguments and failures on the way are thrown as exceptions,
 * which main reports with status 1.
 */
#include <signal.h>

#include <cstdio>
#include <exception>
#include <span>
#include <stdexcept>
#include <string_view>

#include "engine/base/Members.h"
#include "server/Announcement.h"
#include "server/Server.h"

namespace {

constexpr const char* HELP =
    "pyxa-server --data FOLDER [--port N] [--play-money]\n"
    "\n"
    "A casino of its own for the games of this user. It prints its address, which they take as PYXA_SERVER,\n"
    "and runs until it is interrupted or its terminal is closed.\n"
    "\n"
    "  --data FOLDER  where it keeps its books: players, jackpots and secrets. Made where it is missing\n"
    "  --port N       at which it answers; any free one where none is given\n"
    "  --play-money   gives players play money, and a store to spend it in\n";

server::Server::Settings readArguments(std::span<char*> arguments) {
    server::Server::Settings settings;
    for (std::size_t i = 0; i < arguments.size(); i++) {
        const std::string name = arguments[i];
        if (name == "--play-money") {
            settings.playMoney = true;
            continue;
        }
        if (name != "--data" && name != "--port")
            throw std::runtime_error("There is no option " + name + "; --help lists them");
        if (++i == arguments.size()) throw std::runtime_error(name + " needs a value after it");
        const std::string value = arguments[i];
        // Read for --data as well but used only for --port, so a folder named "8080" stays a
        // folder. The range check below makes the cast to 16 bits lossless.
        const auto port = engine::readInteger(value);
        if (name == "--data") {
            settings.dataFolder = value;
        } else if (port && *port >= 0 && *port <= 65535) {
            settings.port = static_cast<std::uint16_t>(*port);
        } else {
            throw std::runtime_error("--port needs a number up to 65535, not " + value);
        }
    }
    if (settings.dataFolder.empty())
        throw std::runtime_error("--data FOLDER is missing: where the casino keeps its books");
    return settings;
}

}  // namespace

// The game's server alone. It runs until it is interrupted or terminated.
int main(int count, char** arguments) try {
    const auto words = std::span(arguments, static_cast<std::size_t>(count)).subspan(1);
    for (const std::string_view word : words) {
        if (word == "--help") return std::fputs(HELP, stdout) < 0;
    }
    const auto settings = readArguments(words);
    sigset_t endings;
    sigemptyset(&endings);
    for (const int ending : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&endings, ending);
    // sigwait needs the signals blocked, and threads inherit the mask of the one that starts them.
    // Blocked any later, a signal could end the process at once, without the return from main that
    // destroys the server.
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    server::Server server(settings);
    server::announce(server.port(), settings.dataFolder);
    if (!server.notice().empty()) std::fprintf(stderr, "%s\n", server.notice().c_str());
    std::printf("127.0.0.1:%d\n", server.port());
    // Into a pipe the output is buffered, and main now waits: without the flush, a program that
    // reads the address would not get it.
    std::fflush(stdout);
    int signal = 0;
    sigwait(&endings, &signal);
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "pyxa-server: %s\n", fault.what());
    return 1;
}
