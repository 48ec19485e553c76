/*
 * Builds the server's parts in the order they need each other and runs HTTP in a thread, which the
 * destructor stops and joins before any part goes.
 */
#include "server/Server.h"

#include <filesystem>

#include "server/Casino.h"
#include "server/SafeCopy.h"
#include "server/http/Http.h"

namespace server {

Server::Server(const Settings& settings) {
    std::error_code fault;
    std::filesystem::create_directories(settings.dataFolder, fault);
    if (fault) throw std::runtime_error("Can't make the folder " + settings.dataFolder + ": " + fault.message());
    const std::string players = settings.dataFolder + "/players.db";
    // Has to come before the casino, since it may rename the file and put another in its place.
    _notice = SafeCopy::restore(players);
    _casino = std::make_unique<Casino>(
        settings.dataFolder,
        HouseRules{.testing = settings.testing, .playMoney = settings.playMoney, .accounts = settings.accounts});
    _copy = std::make_unique<SafeCopy>(players);
    _http = std::make_unique<Http>(
        settings.port, _casino->pass(), [this](const HttpRequest& request) { return _casino->answer(request); },
        [this] { return _casino->save(); });
    _thread = std::thread([this] { _http->run(); });
}

Server::~Server() {
    // Without this, run() wouldn't return and join() would wait forever. The members then go in
    // reverse order, so the last copy is made while the casino still exists.
    _http->stop();
    _thread.join();
}

std::uint16_t Server::port() const {
    return _http->port();
}

}  // namespace server
