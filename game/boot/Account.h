#pragma once
#include <memory>

#include "app/api/records/EncryptedRequest.h"
#include "app/session/ResourceParametersModel.h"
#include "game/ui/DialogsSignals.h"
#include "platform/store/LocalDataService.h"

namespace server {
class Server;
}

namespace pyxa {

class ContextLayer;

// A player's account at a casino inside the game's own process. The casino keeps its books in the player's folder, so
// that coins, levels and jackpots are there again the next time. PYXA_SERVER names a casino that runs there already.
class Account {
public:
    Account(const std::string& folder, bool isForTesters);
    ~Account();

    const std::string& folder() const { return _folder; }  // for what must outlive the game
    void addTo(ContextLayer& layer);  // the way to the casino, the session, and what machines need around a game

private:
    void open();

    const std::string _folder;
    const bool _isForTesters;  // whose bonuses are there when they want
    LocalDataService _device;
    std::unique_ptr<server::Server> _casino;
    std::string _url;  // none: the player's files can't be used
    SharedSecrets _secrets;
    SentParameters _settings;
    ShowAlertArgs _notice;  // what the player has to know before they go on
};

}  // namespace pyxa
