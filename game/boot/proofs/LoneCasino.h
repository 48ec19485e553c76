#pragma once
#include <cstdlib>
#include <optional>

#include "server/Announcement.h"
#include "server/Server.h"

namespace pyxa {

// Games that begin meanwhile play at the casino on this port, as players of their own folders do by PYXA_SERVER.
struct Invitation {
    Invitation(std::uint16_t port, const std::string& books) {
        server::announce(port, books);
        setenv("PYXA_SERVER", ("127.0.0.1:" + std::to_string(port)).c_str(), true);
    }
    Invitation(const Invitation&) = delete;
    ~Invitation() { unsetenv("PYXA_SERVER"); }
};

// A casino that runs alone, closes, and opens again where it was.
class LoneCasino {
public:
    explicit LoneCasino(const std::string& books, bool isForTesters = false)
        : _settings{.dataFolder = books, .testing = isForTesters} {
        open();
        _settings.port = port();
        _invitation.emplace(port(), books);
    }

    void open() { _server.emplace(_settings); }
    void close() { _server.reset(); }
    std::uint16_t port() const { return _server->port(); }

private:
    server::Server::Settings _settings;
    std::optional<server::Server> _server;
    std::optional<Invitation> _invitation;
};

}  // namespace pyxa
