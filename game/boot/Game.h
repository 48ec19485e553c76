#pragma once
#include "app/session/ContextLayer.h"
#include "engine/run/Run.h"
#include "engine/ui/Templates.h"
#include "game/boot/Account.h"
#include "game/links/LinkDoor.h"
#include "game/reports/ReportEventQueue.h"

namespace pyxa {

// The game as players have it: their account, and the places of the casino that they move through. It has to outlive
// the run that it begins.
class Game : public Living {
public:
    explicit Game(const std::string& playersFolder, bool isForTesters = false);

    std::function<void(ContextLayer&)> Extras;  // adds what only some have, such as testers
    std::string Link;                           // that has opened the game, if one has

    void begin(Run& run);
    void end(Run& run);  // what was played has reached the account then

    template <class T>
    T& get() const {  // a service, a model or a signal of this run
        return *_context->resolve<T>();
    }

private:
    void build();
    void reboot();

    const bool _isForTesters;
    LinkDoor _links;  // open before the rest, for whoever double-clicks the game's icon
    Account _account;
    ReportEventQueue _events;
    Templates _machines;
    std::unique_ptr<InjectionContext> _context;
};

}  // namespace pyxa
