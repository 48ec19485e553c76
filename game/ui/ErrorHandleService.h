#pragma once
#include <optional>
#include <thread>

#include "core/runtime/Service.h"

namespace pyxa {

// When something goes wrong that nobody has foreseen, the game may no longer be whole: the player is told once, and
// begins anew. Their coins are safe with the server.
class ErrorHandleService : public Service {
public:
    bool IsForTesters = false;  // they are told what it was, and may go on all the same

    void tickMS(std::int64_t ms) override;
    void onDestroy() override;

protected:
    void construct() override;

private:
    void tell(const std::string& message);

    Inject<class PyxaUISubsystem> _uiManager{this};
    Inject<struct RebootSignal> _rebootSignal{this, InjectionObligationType::Optional};
    Inject<struct UnhandledExceptionSignal> _unhandledExceptionSignal{this, InjectionObligationType::Optional};

    int _listener = 0;
    std::thread::id _thread;            // the game's; the casino inside it looks after itself
    std::optional<std::string> _error;  // that is not told yet
    bool _isTold = false;
};

}  // namespace pyxa
