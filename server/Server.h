#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <thread>

namespace server {

class Casino;
class Http;
class SafeCopy;

// The game's server on this computer, in a thread of its own: inside the game, or alone as pyxa-server.
class Server {
public:
    struct Settings {
        std::uint16_t port = 0;  // any free one
        std::string dataFolder;  // made where it doesn't exist; holds the players and the shared secrets
        bool testing = false;    // players may give themselves what others wait for
        bool playMoney = false;  // they get play money and a store to spend it in
        bool accounts = false;   // guests can log in to accounts of their own
    };

    explicit Server(const Settings& settings);  // answers from now on; throws where it can't
    ~Server();                                  // and until now

    std::uint16_t port() const;
    const std::string& notice() const {
        return _notice;
    }  // what the player has to know, if the players' file was damaged

private:
    std::string _notice;
    std::unique_ptr<Casino> _casino;
    std::unique_ptr<SafeCopy> _copy;
    std::unique_ptr<Http> _http;
    std::thread _thread;
};

}  // namespace server
