#pragma once
#include "core/runtime/Service.h"

namespace Kelvra::Zimbre {
class CommandsExecutor;
}

namespace Kelvra::Pyxa {

struct ShowAlertSignal;
class Rewards;

// For claims that were refused or got lost on the way. The player learns of it; and since only the server knows whether
// it has booked them, it is asked what the player has now.
class ClaimFaults : public Service {
public:
    void report(std::string_view claim, const std::string& failure);
    void sync() { start(update()); }  // only asks the server

private:
    Routine update();

    Inject<CommandsExecutor> _commands{this};
    Inject<Rewards> _rewards{this};
    Inject<ShowAlertSignal> _showAlertSignal{this};
};

}  // namespace Kelvra::Pyxa
