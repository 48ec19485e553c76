#include <signal.h>

#include <charconv>
#include <cstdio>
#include <exception>
#include <optional>
#include <span>
#include <string_view>

#include "server/Server.h"

namespace {

constexpr const char* USAGE = "usage: pyxa-server --port N --data FOLDER [--play-money]";

bool readPort(std::string_view text, std::uint16_t& port) {
    auto [end, fault] = std::from_chars(text.begin(), text.end(), port);
    return fault == std::errc() && end == text.end();
}

std::optional<server::Server::Settings> readArguments(std::span<char*> arguments) {
    server::Server::Settings settings;
    for (std::size_t i = 0; i < arguments.size(); i++) {
        const std::string_view name = arguments[i];
        if (name == "--play-money") {
            settings.playMoney = true;
        } else if (++i == arguments.size()) {
            return std::nullopt;
        } else if (name == "--data") {
            settings.dataFolder = arguments[i];
        } else if (name != "--port" || !readPort(arguments[i], settings.port)) {
            return std::nullopt;
        }
    }
    return settings.dataFolder.empty() ? std::nullopt : std::optional(settings);
}

}  // namespace

// The game's server alone. It runs until it is interrupted or terminated.
int main(int count, char** arguments) try {
    auto settings = readArguments(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
    if (!settings) {
        std::fprintf(stderr, "%s\n", USAGE);
        return 2;
    }
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    server::Server server(*settings);
    if (!server.notice().empty()) std::fprintf(stderr, "%s\n", server.notice().c_str());
    std::printf("http://127.0.0.1:%d\n", server.port());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&endings, &signal);
    return 0;
} catch (const std::exception& fault) {
    std::fprintf(stderr, "pyxa-server: %s\n", fault.what());
    return 1;
}
